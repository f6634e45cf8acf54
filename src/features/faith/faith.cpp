/*
 * Tells the player what faith was gained and gives the gods' names. UpdateFaithLevel() empties the
 * waiting gains of the customer's Faith and puts each into the log, with effects on the character
 * if there is one. The names come from one table, which the faith's number indexes.
 */
#include "features/faith/faith.h"

#include "characters/player.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/numbers.h"
#include "state/customer.h"
#include "state/faith.h"
#include "ui/log/text_log.h"

namespace morva::NativeConnection {
namespace {

/// By the faiths' numbers.
constexpr struct {
  // The order is the numbering: a row moved or put in between would rename the gods after it.
  const char *shortName, *longName;
} kGods[] = {
    {"god_name_short_none"_text, "god_name_long_none"_text},
    {"god_name_short_fire"_text, "god_name_long_fire"_text},
    {"god_name_short_water"_text, "god_name_long_water"_text},
    {"god_name_short_wind"_text, "god_name_long_wind"_text},
    {"god_name_short_earth"_text, "god_name_long_earth"_text},
    {"god_name_short_knowledge"_text, "god_name_long_knowledge"_text},
    {"god_name_short_kindness"_text, "god_name_long_kindness"_text},
    {"god_name_short_investigate"_text, "god_name_long_investigate"_text},
    {"god_name_short_obligation"_text, "god_name_long_obligation"_text},
    {"god_name_short_seed"_text, "god_name_long_seed"_text},
    {"god_name_short_war"_text, "god_name_long_war"_text},
    {"god_name_short_dark"_text, "god_name_long_dark"_text},
    {"god_name_short_heaven"_text, "god_name_long_heaven"_text},
};
// With thirteen rows 0 to 12 pass, and 0 is the row for no faith. The names need this check before
// they index the table.
bool isGod(int32 faith) { return faith >= 0 && size_t(faith) < std::size(kGods); }

void tell(const FaithLevelInfoPacket& gain) {
  const auto player = Player::Instance();
  const auto god = GetGodNameShort(gain.faithId);
  // Experience and levels are told separately, so one gain may bring both lines, or neither.
  if (gain.addExp > 0) {
    textLog().say(MSG_FAITH, "faith_add_exp", god, gain.addExp);
    if (player) AddNumberExp(player->m_position, gain.addExp, true, 0, COLOR_FAITH);
  }
  if (gain.addLevel > 0) {
    textLog().say(MSG_SYSTEM, "faith_add_level", god, gain.level);
    if (player) player->LevelUpEffectSE();
  }
}

}  // namespace

std::string GetGodNameShort(int32 faith) {
  return isGod(faith) ? getRString(kGods[faith].shortName) : "";
}
std::string GetGodNameLong(int32 faith) {
  return isGod(faith) ? getRString(kGods[faith].longName) : "";
}

void UpdateFaithLevel() {
  // The gains are taken out before they are told, so a second call doesn't repeat them.
  for (const auto& gain : std::exchange(customer().part<Faith>().gains, {})) tell(gain);
}

}  // namespace morva::NativeConnection
