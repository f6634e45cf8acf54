/*
 * Turns a character's number into a short text and back. The first letter names a range, the rest
 * is the distance from its base in 16 digits, lowest first. Both directions need the same
 * alphabet. The name functions put this text behind a name when the options and the number allow
 * it.
 */
#include "bridge/chara_id.h"

#include "bridge/options.h"
#include "engine/settings/settings.h"
#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"
#include "text/game_master_name.h"

namespace morva::ConvertCharaID {
namespace {

struct Range {
  char letter;
  int32 base;
};
// Highest base first, since getID takes the first range whose base lies below the number.
constexpr Range kRanges[] = {{'z', 500'000'000}, {'y', 300'000'000}, {'x', 100'000'000}, {'w', 0}};

/// The same for all clients of a world: 16 different characters.
std::string digits() {
  const std::string own = settings().text("CHARA_ID_DIGITS");
  return own.size() == 16 ? own : "0123456789abcdef";
}

}  // namespace

std::string getID(int32 uuid) {
  // The comparison is strict: 100'000'000 itself still belongs to 'w', and 0 or less finds no
  // range.
  const auto range = std::ranges::find_if(kRanges, [&](auto& r) { return uuid > r.base; });
  if (range == std::end(kRanges)) return "w";
  std::string text(1, range->letter);
  const std::string alphabet = digits();
  // With the default digits 300 becomes "wc21": 12, then 2, then 1.
  for (int32 rest = uuid - range->base; rest > 0; rest /= 16) text += alphabet[size_t(rest % 16)];
  return text;
}

int32 getUuid(std::string_view charaID) {
  const auto range =
      charaID.empty() ? std::end(kRanges) : std::ranges::find(kRanges, charaID[0], &Range::letter);
  if (range == std::end(kRanges)) return -1;
  const std::string alphabet = digits();
  uint32 value = 0;
  // The shift starts again after eight digits, because shifting 32 bits by 32 or more is
  // undefined.
  for (size_t i = 1; i < charaID.size(); ++i)
    if (const size_t digit = alphabet.find(charaID[i]); digit != alphabet.npos)
      value += uint32(digit) << 4 * ((i - 1) % 8);
  // Added up unsigned, where overflow is defined; a result that is negative as int32 becomes -1.
  return std::max(int32(uint32(range->base) + value), -1);
}

std::string getNameIdDisplayFormat(int32 uuid) {
  return getRString("chara_id_format_add_space"_text, getID(uuid));
}

std::string getNameAlwaysCharaID(const std::string& name, int32 uuid) {
  return name.empty() || uuid < 1 ? name : name + getNameIdDisplayFormat(uuid);
}

std::string getName(const std::string& name, int32 uuid) {
  return isGameMasterName(name) || !options().showsCharaId() ? name
                                                             : getNameAlwaysCharaID(name, uuid);
}

std::string getDistinctName(const std::string& name, int32 uuid) {
  return featureConfig().isUseShowCharaID == 1 ? getNameAlwaysCharaID(name, uuid) : name;
}

FileOwner fileOwner(const std::string& name, int32 uuid) {
  return {name, uuid < 1 ? "" : getNameIdDisplayFormat(uuid)};
}

}  // namespace morva::ConvertCharaID
