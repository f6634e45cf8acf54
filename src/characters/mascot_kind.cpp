/*
 * Puts together what a mascot is, how it is named and described, and what it says. mascotKind()
 * asks a store by id and gives it readMascotKind() for what isn't there yet. That takes the name
 * and comment from one table for all mascots, then passes each line of the mascot's own file to
 * learnToSay(), which sorts it into remarks or answers.
 */
#include "characters/mascot_kind.h"

#include "engine/base/log.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/scrambled_lines.h"
#include "presentation/overlay/speech_bubble.h"
#include "state/master/remembered.h"

namespace morva {

// The index is the place's number, which fits() also uses as a bit of positions and isWorn()
// compares with kWorn. So the order matters, and the worn places must stay in front.
constexpr std::array<MascotPlace, MascotPlace::kPlaces> kMascotPlaces{{
    {"mascot_set_position_shoulder_left"_text, {0, 0, -.2f}, 3, 4, {90, 0, 90}},
    {"mascot_set_position_shoulder_right"_text, {0, 0, -.2f}, 3, 10, {90, 0, -90}},
    {"mascot_set_position_head"_text, {0, 0, -.4f}, 6, 13, {90, 180, 0}},
    {"mascot_set_position_back_left"_text, {-2, 0, 2}, 0},
    {"mascot_set_position_back_right"_text, {-2, 0, -2}, 0},
    {"mascot_set_position_back"_text, {-3, 0, 0}, 0},
    {"mascot_set_position_up_left"_text, {-1, 2, 2}, 9},
    {"mascot_set_position_up_right"_text, {-1, 2, -2}, 9},
    {"mascot_set_position_back_bigger"_text, {-5, 0, 0}, 0},
}};

namespace {

constexpr auto kMascotArchive = "mascot/mascot_setting.zip";

struct Texts {
  Texts() {
    for (const auto& line : scrambledLines(kMascotArchive, "mascot_comment.bin")) {
      const auto comma = line.find(',');
      const auto id = parseInt(std::string_view(line).substr(0, comma));
      // Only the first comma divides, so the text may have more: "12,Cat@@Quick, quiet" gives 12
      // and all the rest. Lines without a comma or number are passed over, and of two with the
      // same id the first stays.
      if (comma != line.npos && id) byMascot.emplace(*id, line.substr(comma + 1));
    }
  }
  std::map<int32, std::string> byMascot;  // names, and what they are
};
PerDownload<Texts> texts;
PerDownload<master::Remembered<int32, std::shared_ptr<const MascotKind>>> theMascotKinds;

/// Icons stand as "<3>" or "<03>" in the files, and as a letter each in bubbles; 0 is none.
MascotKind::Lines linesToSay(const std::string& text) {
  auto lines = splitAt(text, "@@");
  for (auto& line : lines) {
    // From 10 on both spellings are the same, and the second finds nothing more.
    for (int32 icon = 0; icon <= MessagePlate::kIcons; ++icon)
      for (const auto& tag : {fmt::format("<{}>", icon), fmt::format("<{:02}>", icon)})
        line = replaced(line, tag, icon ? MessagePlate::wordOf(icon) : "");
    // Measured after the icons are exchanged, so a line that is just one icon gets the space too,
    // as does an empty one.
    if (textLength(line) <= 1) line = "　" + line;
  }
  return lines;
}

/// ID, state, words, and what they answer, if they do.
void learnToSay(MascotKind& kind, const std::string& line) {
  const auto parts = splitAt(line, ",");
  if (parts.size() < 3 || parseInt(parts[0]) != kind.id) return;
  const int32 state = valueOf(parts[1]);
  const auto words = linesToSay(parts[2]);
  // Three parts make a remark. "7,3,Hello!,hi,hey" has five and the state KEYWORD, so mascot 7
  // says Hello! to "hi" and to "hey".
  if (parts.size() == 3) kind.remarks[state].push_back(words);
  if (state != MascotKind::KEYWORD) return;
  for (size_t i = 3; i < parts.size(); ++i) kind.answers[parts[i]].push_back(words);
}

std::shared_ptr<const MascotKind> readMascotKind(int32 id) {
  auto kind = std::make_shared<MascotKind>(MascotKind{GetMascotData(id)});
  // The first piece is the name, the others become lines of the comment.
  auto lines = splitAt(get(texts->byMascot, id), "@@");
  kind->name = lines[0];
  lines.erase(lines.begin());
  kind->comment = fmt::format("{}", fmt::join(lines, "\n"));
  // The try is inside the loop, so a line with a bad value is logged and the ones behind it are
  // still read.
  for (const auto& line : scrambledLines(kMascotArchive, fmt::format("mascot_{}.bin", id))) try {
      learnToSay(*kind, line);
    } catch (const std::invalid_argument&) {
      logWarning("mascot {} can't say this: {}", id, line);
    }
  return kind;
}

}  // namespace

std::shared_ptr<const MascotKind> mascotKind(int32 id) {
  return theMascotKinds->get(id, [=] { return readMascotKind(id); });
}

}  // namespace morva
