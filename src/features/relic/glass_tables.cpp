#include "features/relic/glass_tables.h"

#include <algorithm>
#include <ranges>

#include "engine/base/log.h"
#include "foundation/game_colors.h"
#include "foundation/lifetimes.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/archives/scrambled_lines.h"
#include "state/master/item.h"

namespace morva {
namespace {

constexpr const char* kZip = "relic.zip";

std::vector<std::string> plainLines(const char* entry) {
  // Without the entry there are no lines, and the table made of them stays empty.
  const auto file = NativeUnzip::getZipedFile(kZip, entry);
  std::vector<std::string> lines;
  if (file)
    for (const auto line : linesOf(fileText(*file))) lines.emplace_back(line);
  return lines;
}

/// Their fields, parted by ",", without notes. Lines with fewer than that many are left out; one
/// that makes no sense ends the reading.
template <class Read>
void readFields(const std::vector<std::string>& lines, size_t least, Read read) {
  // The try lies around the whole loop, so a bad line drops itself and what follows, while the
  // rows read before it stay.
  try {
    for (const auto& line : lines) {
      const auto fields = splitAt(splitAt(line, "//")[0], ",");
      if (fields.size() >= least) read(fields);
    }
  } catch (const std::logic_error& error) {  // no number, or one too large
    logWarning("a table of the relic glass ends early: {}", error.what());
  }
}

/// Of several sections for one kind of fighter the first counts.
std::map<int32, GlassTables::Panels> readPanels() {
  std::map<int32, GlassTables::Panels> all;
  std::vector<std::string> section;
  std::optional<int32> type;
  // Files the lines gathered so far under the heading that came before them. Lines ahead of the
  // first heading have no type yet and are dropped. emplace leaves an entry that is already there
  // as it is.
  const auto keep = [&] {
    GlassTables::Panels panels;
    readFields(section, 3, [&](const auto& fields) {
      panels[{valueOf(fields[0]), valueOf(fields[1])}] = valueOf(fields[2]);
    });
    if (type) all.emplace(*type, std::move(panels));
    section.clear();
  };
  for (const auto& line : plainLines("RelicCrystaColorPanel.dat")) {
    const auto content = splitAt(line, "//")[0];
    if (content.find("type") == content.npos) {
      section.push_back(content);
    } else {
      keep();
      type = safeParseInt(content);
    }
  }
  // No heading follows the last section, so it is kept here.
  keep();
  return all;
}

std::string commentOf(const RelicCrystalDB& crystal) {
  constexpr std::pair<const char*, const char*> kChanges[] = {
      {"\u3000", " "}, {"、", "､"}, {"@", "\n"}};
  // A crystal without a comment shows its name instead.
  std::string comment = crystal.comment;
  for (const auto& [old, by] : kChanges) comment = replaced(comment, old, by);
  return comment.empty() ? crystal.name : comment;
}

struct ReadTables : GlassTables {
  ReadTables() {
    if (const auto file = NativeUnzip::getZipedFile(kZip, "RelicCrystaShapeDefinition.dat"))
      shapes = readCrystalShapes(fileText(*file));
    readFields(plainLines("RelicCrystaReleasePoint.dat"), 2,
               [&](const auto& fields) { costs[valueOf(fields[0])] = valueOf(fields[1]); });
    // The bonus stays text here; it is read as a script when the number of matching panels is
    // known.
    readFields(scrambledLines(kZip, "RelicColorMaster.bin"), 2,
               [&](const auto& fields) { bonuses[valueOf(fields[0])] = fields[1]; });
    panels = readPanels();
    readFields(plainLines("RelicCrystaSupportItem.dat"), 3, [&](const auto& fields) {
      const int32 item = safeParseInt(fields[0]);
      // Items that the master data doesn't know are left out. The fourth field may be missing or
      // hold a "-", and then the gain is 0.
      if (GetItemData(item)->isKnown)
        supports[item] = {.chance = safeParseInt(fields[1]),
                          .gain = fields.size() > 3 && fields[3].find('-') == std::string::npos
                                      ? safeParseInt(fields[3])
                                      : 0,
                          .comment = std::string(trimmed(fields[2]))};
    });
    crystals = GetRelicCrystalAll();
    // Only the comments in this struct's own map are changed.
    for (auto& [id, crystal] : crystals) crystal.comment = commentOf(crystal);
  }
};
PerDownload<ReadTables> readTables;

}  // namespace

const GlassTables& glassTables() { return *readTables; }

/// The table's last size is one below the number of its rows.
std::optional<int32> GlassTables::nextCost(int32 size) const {
  // With 10 rows, size 8 asks for the cost in row 9, and size 9 gets none.
  const int32 next = size + 1;
  if (next >= int32(costs.size())) return {};
  return get(costs, next);
}

RelicCrystalDB GlassTables::crystal(int32 id) const {
  const auto found = crystals.find(id);
  if (found != crystals.end()) return found->second;
  const auto unknown = getRString("relic_crysta_unknown"_text);
  // The name starts with a square like those of the master data, because crystalName cuts off the
  // first character.
  return {.itemID = id, .name = fmt::format("■{} iD{}", unknown, id), .comment = unknown};
}

bool GlassTables::mayRepeat(int32 id) const {
  const auto found = crystals.find(id);
  // An `overlap` of 0 allows several. An unknown crystal may not repeat.
  return found != crystals.end() && found->second.overlap == 0;
}

const CrystalShape* GlassTables::shape(int32 type) const {
  const auto found = shapes.find(type);
  return found == shapes.end() ? nullptr : &found->second;
}

bool GlassTables::isSound(const RelicCrystalPacket& crystal) const {
  // GlassBoard::set drops what fails here, so placed crystals have a shape and a colour from 0 to
  // 5.
  return shape(crystal.type) && crystal.color >= 0 && crystal.color < kGlassColors;
}

/// The first character of a crystal's own name is a plain square.
std::string crystalName(const RelicCrystalPacket& crystal) {
  constexpr uint32 kColors[] = {COLOR_RED,    COLOR_AQUABLUE, COLOR_GREEN,
                                COLOR_YELLOW, COLOR_WHITE,    COLOR_DARK_GRAY};
  const auto name = glassTables().crystal(crystal.crystId).name;
  // As size_t a negative colour becomes a huge number, so one comparison covers both ends. Such
  // crystals get a white square.
  const bool isKnown = size_t(crystal.color) < std::size(kColors);
  return AddTextColorTag("■", isKnown ? kColors[crystal.color] : COLOR_WHITE) +
         (name.empty() ? "" : substring(name, 1));
}

/// The first "getRelic CRYSTAL,SHAPE,COLOUR" names the words that stand for shape and colour, and
/// each "genRandom WORD,VALUE/CHANCE,..." tells what they can be.
SealedCrystal readSealedCrystal(std::string_view script) {
  // "getRelic 501,KIND,TINT;genRandom KIND,1/50,2/50;genRandom TINT,0/100" gives crystal 501,
  // shapes 1 and 2 and colour 0. The first pass must be over before the second, since it finds the
  // words that the second looks for.
  SealedCrystal sealed;
  std::vector<std::string> words;
  const auto statements = splitAt(script, ";");
  for (const auto& statement : statements) {
    if (statement.find("getRelic ") == statement.npos) continue;
    const auto fields = splitAt(statement, ",");
    // Without a digit the field names no crystal by number, and nothing is added.
    if (fields[0].find_first_of("0123456789") != std::string::npos)
      sealed.crystals.push_back(safeParseInt(fields[0]));
    if (words.empty()) words = fields;
  }
  // The loop below takes words 1 and 2, which must exist even if there was no getRelic or it had
  // fewer fields.
  words.resize(3);
  for (const auto& statement : statements) {
    if (statement.find("genRandom ") == statement.npos) continue;
    std::vector<int32> values;
    for (const auto& field : splitAt(statement, ",") | std::views::drop(1))
      if (const auto parts = splitAt(field, "/"); parts.size() > 1)
        values.push_back(valueOf(parts[0]));
    for (auto [word, list] : {std::pair(&words[1], &sealed.shapes), {&words[2], &sealed.colors}})
      if (statement.find(*word) != statement.npos)
        list->insert(list->end(), values.begin(), values.end());
  }
  return sealed;
}

}  // namespace morva
