/*
 * Tells the player how a request went: timeouts and slowness in the log, an answer's words there,
 * too, when marked so, else in a window over the owner or, without one, in a note left behind.
 */
#include "ui/awaited.h"

#include "foundation/localized_text.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {

void detail::tellTimeout(const char* line) { textLog().say(MSG_ERROR, line); }
void detail::tellSlowness() { textLog().say(MSG_INFO, "deed_slow"_text); }

void tellWords(const AnswerWords& words, const Ref<SceneObject>& owner) {
  if (words.text.empty()) return;
  if (words.isLogged) return logWords(words);
  const Wording wording = words.isTyped ? asTyped(words.text) : Wording(words.text);
  owner ? void(tell(wording, owner, words.title)) : leaveNote(wording, words.title);
}

void logWords(const AnswerWords& words) {
  if (words.text.empty()) return;
  textLog().SetLog(words.isGood ? MSG_INFO : MSG_ERROR, getRString(words.text));
}

}  // namespace morva
