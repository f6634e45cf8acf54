/*
 * Holds the sixty phrases of one character in memory, mirrors them in a settings file, and speaks
 * one on demand. A phrase comes in through set, which strips it of separators, writes the whole
 * file and only then replaces what is in memory; ReadFile brings the same format back.
 * UseFixedPhrase has the macros run first, says what they leave, and starts a pause during which
 * it refuses further calls. Whoever shows phrases follows changed.
 */
#include "features/phrase/fixed_phrases.h"

#include "bridge/chara_id.h"
#include "engine/object/scene.h"
#include "engine/task/waits.h"
#include "features/chat/speech.h"
#include "features/phrase/chat_macros.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "ui/log/text_log.h"
#include "ui/ui_utility.h"

namespace morva {
namespace {

constexpr auto kFolder = "FixedPhrase";
const auto placedFixedPhrases = inScenes<FixedPhrases>("Game", "Island");

FileOwner owner() {
  const auto& figure = *customer().part<MorvaAvatar>().figure;
  return ConvertCharaID::fileOwner(figure.name, customer().loginAvatarUuid);
}

/// One line of the file, and nothing in it that would part its fields.
std::string storable(std::string_view typed) {
  // ReadFile parts a line at every comma, so "Hi, all" is kept with the wide one; an ordinary
  // comma would make four fields, and the line would be skipped.
  const auto text = replaced(replaced(typed, "\n", ""), ",", "，");
  return UIUtility::ConvertSpaceToNoBreakSpace(text);
}

std::string inShort(const std::string& text, int32 length) {
  if (text.empty()) return getRString("no_fixed_phrase");
  return textLength(text) > length ? shortened(text, length) + getRString("three_dot") : text;
}

std::string withoutQuotes(std::string_view field) {
  // Takes one quote from each end and no more, so a title typed with quotes of its own comes back
  // whole.
  if (field.starts_with('"')) field.remove_prefix(1);
  if (field.ends_with('"')) field.remove_suffix(1);
  return std::string(field);
}

}  // namespace

std::string FixedPhrase::shortTitle() const { return inShort(title, 5); }
std::string FixedPhrase::shortText() const { return inShort(text, 14); }

const FixedPhrase* FixedPhrases::find(int32 number) const {
  return number >= 0 && number < FIXED_PHRASE_MAX ? &_phrases[size_t(number)] : nullptr;
}

void FixedPhrases::set(int32 number, const FixedPhrase& phrase) {
  // The phrase may be one of _phrases itself, as when the menu pastes; both new strings are made
  // before anything there is replaced.
  auto all = _phrases;
  all.at(size_t(number)) = {storable(phrase.title), storable(phrase.text)};
  write(all);
  _phrases = std::move(all);
  changed();
}

/// Each line is NUMBER,"TITLE","TEXT".
void FixedPhrases::ReadFile() {
  for (const auto& line : readMySettingFile(kFolder, owner())) {
    const auto fields = splitAt(line, ",");
    const auto number = fields.size() == 3 ? parseInt(fields[0]) : std::nullopt;
    // find serves as the range check: 1 to 60 pass, 0 and 61 don't.
    if (number && find(*number - 1))
      _phrases[size_t(*number - 1)] = {withoutQuotes(fields[1]), withoutQuotes(fields[2])};
  }
  changed();
}

void FixedPhrases::write(const Phrases& all) {
  std::vector<std::string> lines;
  for (size_t i = 0; i < all.size(); ++i)
    if (const auto& [title, text] = all[i]; !all[i].isEmpty())
      lines.push_back(fmt::format(R"({},"{}","{}")", i + 1, title, text));
  writeMySettingFile(kFolder, lines, owner());
}

bool FixedPhrases::UseFixedPhrase(int32 number) {
  const auto* phrase = find(number);
  if (_isWaiting || !phrase || phrase->text.empty()) return false;
  const auto& aloud = *chatChannel(MSG_SAY);
  const std::string rest = useMacro(phrase->text);
  // Others hear what the player's own log hides.
  if (const char* why = rest.empty() ? nullptr : aloud.refusal()) textLog().say(MSG_ERROR, why);
  sayInPieces(aloud, rest);
  wait();
  return true;
}

Task<> FixedPhrases::wait() {
  constexpr double kPause = 2;
  _isWaiting = true;
  changed();
  co_await morva::seconds(kPause, whileAlive());
  _isWaiting = false;
  changed();
}

}  // namespace morva
