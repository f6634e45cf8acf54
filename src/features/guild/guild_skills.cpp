/*
 * Holds the table of guild skills and works out what their levels cost. A skill with a level
 * pointer reads its level from the packet; one without goes by the guild's own level, and needs
 * says from which level it has an effect. statusAt turns a level into what players read,
 * guildSkillCost prices the next step, and guildSkillPoints adds up the steps already taken.
 */
#include "features/guild/guild_skills.h"

#include <numeric>

#include "foundation/game_colors.h"
#include "foundation/localized_text.h"

namespace morva {
namespace {

// Entry i is the price of going from level i to i + 1; the ten add up to 25.
constexpr int32 kCosts[GuildSkill::MAX_LEVEL] = {4, 3, 3, 3, 3, 2, 2, 2, 2, 1};

// Level 3 gives 4 + 3 + 3 = 10. The clamp keeps the sum within the array whatever level comes in.
int32 pointsOf(int32 level) {
  return std::accumulate(kCosts, kCosts + std::clamp(level, 0, int32(std::size(kCosts))), 0);
}

constexpr const char* kTooLow = "guild_skill_not_enough_levels"_text;

}  // namespace

const GuildSkill GuildSkill::PORTAL{
    .name = "guild_skill_portal"_text,
    .details = {"guild_skill_portal_text_top"_text, "guild_skill_portal_text_bottom"_text},
    .needs = 10,
    .effective = "guild_skill_available"_text,
    .missing = kTooLow};
const GuildSkill GuildSkill::RATIONING{
    .name = "guild_skill_rationing"_text,
    .details = {"guild_skill_rationing_text_top"_text, "guild_skill_rationing_text_bottom"_text},
    .level = &GuildSkillPacket::distribute};
const GuildSkill GuildSkill::STORAGE{
    .name = "guild_skill_storage"_text,
    .details = {"guild_skill_storage_text_top1"_text, "guild_skill_storage_text_top2"_text},
    .level = &GuildSkillPacket::strage,
    .needs = 0};
const GuildSkill GuildSkill::LINK{
    .name = "guild_skill_link"_text,
    .details = {"guild_skill_link_text_top"_text, "guild_skill_link_text_bottom"_text},
    .needs = 20,
    .effective = "guild_skill_activated"_text,
    .missing = kTooLow};
const GuildSkill GuildSkill::TACTICS{
    .name = "guild_skill_tactics"_text,
    .details = {"guild_skill_tactics_text_top1"_text, "guild_skill_tactics_text_top2"_text},
    .level = &GuildSkillPacket::tactice};
const GuildSkill GuildSkill::GATHERING{
    .name = "guild_skill_gathering"_text,
    .details = {"guild_skill_gathering_text_top1"_text, "guild_skill_gathering_text_top2"_text},
    .level = &GuildSkillPacket::gathering};

std::string GuildSkill::statusAt(int32 at) const {
  if (!worksAt(at)) return AddTextColorTag(getRString(missing), COLOR_RED);
  return effective ? getRString(effective) : getRString("guild_skill_level") + std::to_string(at);
}

// Level 0 gives 4, level 9 gives 1. The 0 for level 10 means that there is no next step, not a
// free one, so callers must test for the maximum themselves.
int32 guildSkillCost(int32 level) {
  return level >= 0 && level < int32(std::size(kCosts)) ? kCosts[level] : 0;
}

int32 guildSkillPoints(const GuildSkillPacket& levels) {
  return pointsOf(levels.tactice) + pointsOf(levels.gathering) + pointsOf(levels.distribute) +
         pointsOf(levels.strage);
}

}  // namespace morva
