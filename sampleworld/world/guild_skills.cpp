// What a guild has learned: one point a level, spent on four skills.
#include <numeric>

#include "sampleworld/world/areas.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/guilds.h"

namespace morva::sample {
namespace {

using enum MemberPacket::GuildAuthority;
using enum GuildError::ERR;

/// More than any guild has for a level that there isn't.
int skillCost(int level) {
  // Each entry is the price of one step, and a level costs the sum of all steps up to it: level 3
  // costs 4 + 3 + 3 = 10, level 10 costs 25, and level 0 nothing.
  constexpr int kSteps[] = {4, 3, 3, 3, 3, 2, 2, 2, 2, 1};
  if (level < 0 || level > int(std::size(kSteps))) return 1'000;
  return std::accumulate(kSteps, kSteps + level, 0);
}

void planSkills(Person& who, const GuildSkillPacket& levels) {
  auto* guild = guildFor(who, PI_GuildSkillUp, FG_SUBMASTER);
  if (!guild) return;
  // The wish holds all four levels as they shall be, not what is added to them. Levels 2, 0, 1 and
  // 3 cost 7 + 0 + 4 + 10 = 21 points, which a guild of level 30 can pay.
  const int cost = skillCost(levels.tactice) + skillCost(levels.gathering) +
                   skillCost(levels.distribute) + skillCost(levels.strage);
  const bool canPay = cost <= guild->state.state.level;
  tellResult(who, PI_GuildSkillUp, canPay ? ERR_Success : ERR_SkillPoint);
  if (!canPay) return;
  // The old plan is replaced as a whole, so a wish with lower levels frees points.
  guild->state.skill = levels;
  tellMembers(who.world(), *guild, guild->state);
}
const auto skillPlanning = answers<planSkills>();

/// Who may not is told nothing.
void forgetGuildSkills(Person& who) {
  auto* guild = guildOf(who);
  // The rank is read directly instead of through guildFor, which would send a refusal.
  if (!guild || guild->find(who.uuid())->rank < FG_SUBMASTER) return;
  guild->state.skill = {};
  tellMembers(who.world(), *guild, guild->state);
}
const auto guildSkillForgetting = answers<forgetGuildSkills>(PI_GuildSkillReset);

void setPortal(Person& who) {
  auto* guild =
      guildFor(who, PI_GuildSetPortal, FG_SUBMASTER, ResGuildExtendAuthorityPacket::SET_PORTAL);
  if (!guild) return;
  tellResult(who, PI_GuildSetPortal);
  // Coordinates lose their fraction here: 12.7 is kept as 12, and usePortal leads there.
  guild->portal = {who.place.area, int32(who.place.x), int32(who.place.z)};
  tellMembers(who.world(), *guild, guild->portal);
}
const auto portalSetting = answers<setPortal>(PI_GuildSetPortal);

void usePortal(Person& who) {
  const auto* guild = guildFor(who, PI_GuildUsePortal, FG_GENERAL);
  if (!guild) return;
  const auto& [area, x, z] = guild->portal;
  // Area 0 means that no portal has been set, so nobody is moved and the answer is ERR_Portal.
  tellResult(who, PI_GuildUsePortal, area ? ERR_Success : ERR_Portal);
  if (area) warp(who, {area, double(x), double(z)});
}
const auto portalUsing = answers<usePortal>(PI_GuildUsePortal);

/// Nobody gets more while this lasts.
void ration(Person& who) {
  constexpr int16 kRationed = 201;
  constexpr int32 kHerb = 1;
  const auto* guild = guildFor(who, PI_GuildDistrubute, FG_GENERAL);
  if (!guild) return;
  // Three herbs for each level of the skill: level 2 gives 6. At level 0 the count is 0, and give
  // isn't called at all.
  const int16 count = int16(3 * guild->state.skill.distribute);
  const bool isGiven =
      count > 0 && give(who, {.id = kHerb, .slotnum = count, .flag = ItemPacket::STACKABLE});
  // A failed give gets the same answer as a skill that hasn't been learned, and leaves neither a
  // gain message nor a buff.
  tellResult(who, PI_GuildDistrubute, isGiven ? ERR_Success : ERR_Distribute);
  if (!isGiven) return;
  tellGain(who, kHerb, count);
  addBuff(who, {.category = kRationed, .remainTime = 600});
}
const auto rationGiving = answers<ration>(PI_GuildDistrubute);

}  // namespace

GuildSkillPacket guildSkillsOf(Person& who) {
  const auto* guild = guildOf(who);
  return guild ? guild->state.skill : GuildSkillPacket{};
}

int32 bonusOfGuild(Person& who, Bonus value) {
  constexpr int32 kLevels = 20;  // to a point
  constexpr Bonus kStrengths[] = {Bonus::bStr, Bonus::bAgi,      Bonus::bDex,
                                  Bonus::bLuk, Bonus::bBasicInt, Bonus::bBasicVit};
  // For values other than these six the search through all guilds is spared.
  const auto* guild = std::ranges::count(kStrengths, value) ? guildOf(who) : nullptr;
  // Whole division: level 19 adds 0, level 20 adds 1, and level 39 still 1.
  return guild ? guild->state.state.level / kLevels : 0;
}

}  // namespace morva::sample
