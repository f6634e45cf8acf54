/*
 * Turns an island's arrangement into enciphered text and back. The first line holds the island's
 * item, the second the version, and each further line one object. now collects what stands on the
 * island, written makes the text, and read takes it apart again. isKept filters both in now and in
 * read, so a changed setting also affects files written earlier.
 */
#include "island/layout/layout_file.h"

#include "foundation/aes_cipher.h"
#include "foundation/lines.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "island/land/island_area_manager.h"
#include "island/things/island_object_manager.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

constexpr const char* kVersion = "VERSION_2";

std::optional<LayoutFile::Thing> readThing(const std::string& line) {
  const auto fields = splitAt(line, ",");
  // The order in the text is uuid, x, y, z, yaw, mother, child, item, which differs from that of
  // Thing. A negative uuid loses its sign: -12 is read as 12.
  if (fields.size() != 8) return {};
  const auto whole = [&](size_t field) { return parseInt(fields[field]); };
  const auto number = [&](size_t field) { return parseFloat(fields[field]); };
  const auto uuid = whole(0), mother = whole(5), child = whole(6), item = whole(7);
  const auto x = number(1), y = number(2), z = number(3), yaw = number(4);
  if (!uuid || !mother || !child || !item || !x || !y || !z || !yaw) return {};
  return LayoutFile::Thing{std::abs(*uuid), *item, *mother, *child, {*x, *y, *z}, *yaw};
}

}  // namespace

// Planters, houses and pet houses are left out only while the setting is 1; otherwise all types
// are kept.
bool LayoutFile::isKept(int32 type) {
  const bool isWithOwnLife = type == IslandObject::PLANTER || type == IslandObject::HOUSE ||
                             IslandObject::isPetHouse(type);
  return !isWithOwnLife || featureConfig().isUseIslandEditModeShortCutExtension != 1;
}

/// Each line is enciphered by itself.
std::optional<LayoutFile> LayoutFile::read(const std::string& text) {
  const AESCipher cipher;
  std::vector<std::string> lines;
  for (const auto line : linesOf(text))
    if (!line.empty()) lines.push_back(cipher.decrypt(line));
  // Two lines are enough and make a valid layout without objects.
  if (lines.size() < 2 || lines[1] != kVersion) return {};
  const auto island = parseInt(lines[0]);
  if (!island) return {};
  LayoutFile file{*island, {}};
  for (size_t i = 2; i < lines.size(); ++i) {
    const auto thing = readThing(lines[i]);
    if (!thing) return {};
    // An unknown item or a type that isn't kept drops only this object, whereas a line that can't
    // be parsed rejects the whole file.
    const auto kind = FindIslandItemData(thing->item);
    if (kind && isKept(kind->type)) file.things.push_back(*thing);
  }
  return file;
}

std::string LayoutFile::written() const {
  const AESCipher cipher;
  std::string text;
  const auto add = [&](const std::string& line) { text += cipher.encrypt(line) + "\n"; };
  add(std::to_string(island));
  add(kVersion);
  // The names follow the order of Thing's fields, but the output must follow the order that
  // readThing expects.
  for (const auto& [uuid, item, mother, child, place, yaw] : things)
    add(fmt::format("{},{},{},{},{},{},{},{}", uuid, place.x, place.y, place.z, yaw, mother, child,
                    item));
  return text;
}

LayoutFile LayoutFile::now() {
  LayoutFile file{IslandAreaManager::Instance()->getItemID(), {}};
  for (const auto& [uuid, thing] : IslandObjectManager::Instance()->getIslandObjList()) {
    // The position is flat, so its y becomes z in the file, with the height between the two.
    const Vector2 at = thing->pose().at;
    if (isKept(thing->getObjType()))
      file.things.push_back({uuid,
                             thing->item(),
                             thing->mother(),
                             thing->inside(),
                             {at.x, thing->height(), at.y},
                             thing->pose().yaw});
  }
  return file;
}

}  // namespace morva
