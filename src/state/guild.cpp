/*
 * Turns the server's guild errors into text keys and its guild colours into ones that can be
 * drawn.
 */
#include "state/guild.h"

#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"

namespace morva {

const char* whyGuildRefuses(int8 error) {
  using enum GuildError::ERR;
  constexpr std::pair<GuildError::ERR, const char*> kReasons[] = {
      {ERR_Authority, "guildhome_authority_error"_text},
      {ERR_NotMember, "guild_no_join"_text},
      {ERR_SameName, "guild_error_same_name"_text},
      {ERR_Member, "guild_error_member"_text},
      {ERR_LostAvatar, "guild_error_away"_text},
      {ERR_FullMember, "guild_error_full"_text},
      {ERR_SkillPoint, "guild_error_points"_text},
      {ERR_GuildLevel, "guild_skill_not_enough_levels"_text},
      {ERR_Portal, "guild_error_portal"_text},
  };
  // Codes that aren't listed, success among them if it were passed, end at the general text.
  for (const auto& [code, reason] : kReasons)
    if (error == code) return reason;
  return "guild_error"_text;
}

uint32 shownGuildColor(uint32 told) {
  // What is told has no alpha, so full opacity is added: 0x00FF00 becomes 0xFF00FF00.
  return featureConfig().isUseGuildRename == 1 ? 0xFF000000 | told : COLOR_WHITE;
}

}  // namespace morva
