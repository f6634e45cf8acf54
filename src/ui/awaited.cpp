#include "ui/awaited.h"

#include "foundation/localized_text.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva::detail {

void tellTimeout(const char* line) { textLog().say(MSG_ERROR, line); }
void tellSlowness() { textLog().say(MSG_INFO, "deed_slow"_text); }

void tell(const AnswerWords& words, const Ref<SceneObject>& owner) {
  if (words.text.empty()) return;
  if (words.isLogged) return log(words);
  const Wording wording = words.isTyped ? asTyped(words.text) : Wording(words.text);
  owner ? void(morva::tell(wording, owner, words.title)) : leaveNote(wording, words.title);
}

void log(const AnswerWords& words) {
  if (words.text.empty()) return;
  textLog().SetLog(words.isGood ? MSG_INFO : MSG_ERROR, getRString(words.text));
}

}  // namespace morva::detail
