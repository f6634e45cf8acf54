/*
 * Decides whether a skill can be used as things stand, and writes the reason to the text log when
 * it can't. Tables of Check rows tie a skill's id to a condition and to the wording of its
 * refusal; passes walks a table and stops at the first row of that skill that fails. The tables
 * belong to stages: kAlways before anything else, kMixtures with kAimed once a monster is chosen,
 * kMixtures with kInReach once the target is in reach. A skill without a row in a table passes it.
 * tellRefusal stands apart from these tables and finds its wording in ranges of skill ids.
 */
#include "characters/skill_checks.h"

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/rules/buffs.h"
#include "skills/rules/conditions.h"
#include "skills/rules/costs.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/people.h"
#include "world/target.h"

namespace morva {
namespace {

using namespace SkillManager;

/// A skill that the player is about to use.
struct Wish {
  // A reference, so a Wish must not outlive the player it was made for; the functions below build
  // one for a single call.
  const Player& player;
  int32 skill, level;
  // Filled in by isSkillAvailable alone and 0 at the other stages, so a condition that reads it
  // belongs in kInReach.
  int32 distance = 0;  // squared

  const AvatarStatus& status() const { return player.status; }
};

/// How the words of a refusal are put together.
enum class Say {
  Plain,
  ErrorsOnly,  // unless the player doesn't want to read of small mistakes
  Buff,        // "because of ..."
  Item,        // "there isn't enough ..."
  Amount,      // the check's own number
  Named,       // the skill's name; as ErrorsOnly
  Nothing,     // somebody has said it already
};

// One condition of one skill. The condition is a plain function pointer, so the lambdas in the
// tables can't capture anything: what they need comes through the Wish, from global state or from
// template arguments. The key may be left out with Say::Nothing, and the amount counts for
// Say::Amount alone.
struct Check {
  int32 skill;
  bool (*passes)(const Wish& wish);
  Say say;
  const char* key = "";
  int32 amount = 0;
};

// Fetches the text of the key, then lets the manner replace it, wrap it in another sentence or
// drop it. Named and ErrorsOnly return before the log is reached when the player has small
// mistakes switched off. The amount is read for Amount alone, the skill for Named alone.
void tell(const Player& player, Say how, const char* key, int32 amount = 0, int32 skill = 0) {
  std::string text = getRString(key);
  switch (how) {
    case Say::Nothing:
      return;
    case Say::Named:
      if (!player.battle.showsErrors) return;
      // A skill that the database doesn't know keeps the text fetched above, without a name filled
      // in.
      if (const auto named = getDBSkill(skill)) text = getRString(key, named->m_skillName());
      break;
    case Say::ErrorsOnly:
      if (!player.battle.showsErrors) return;
      break;
    case Say::Buff:
      // The text of the key is only the reason and becomes the argument of the outer sentence: the
      // words of buff_tired are put into those of skill_do_not_use_skill. Say::Item below does the
      // same with another sentence.
      text = getRString("skill_do_not_use_skill"_text, text);
      break;
    case Say::Item:
      text = getRString("skill_cannot_use_cause_not_enough_item"_text, text);
      break;
    case Say::Amount:
      // Fetched once more with the number to fill in; the row of 7323, for one, passes 25.
      text = getRString(key, amount);
      break;
    case Say::Plain:
      break;
  }
  textLog().SetLog(MSG_ERROR, text);
}

/// Rows of one skill stand in the order in which they are asked; the first that fails speaks.
template <size_t count>
bool passes(const Check (&checks)[count], const Wish& wish) {
  // A row that passes doesn't end the search, so all rows of a skill must hold. Skill 7492 has
  // four of them, and if the second fails, the third and fourth aren't asked and one refusal is
  // written.
  for (const auto& check : checks) {
    // The id is compared first, so conditions of other skills don't run. That matters because some
    // have effects of their own: hasItem writes to the log when it fails.
    if (check.skill != wish.skill || check.passes(wish)) continue;
    tell(wish.player, check.say, check.key, check.amount, check.skill);
    return false;
  }
  return true;
}

// ---- What the checks are made of
using Passes = bool (*)(const Wish&);

// Gauge and threshold are template arguments, so that each pair yields a function of its own that
// fits into a Check. The threshold itself suffices: has<Gauge::SoulPower, 25> passes at 25 and
// fails at 24.
template <Gauge which, int32 least>
bool has(const Wish&) {
  return gauge(which) >= least;
}
// Gives a question without parameters the signature that a Check wants. The row passes while the
// answer is yes.
template <bool (*isSo)()>
bool when(const Wish&) {
  return isSo();
}
// The counterpart of when, for states that stand in a skill's way: the row passes while the answer
// is no.
template <bool (*isSo)()>
bool unless(const Wish&) {
  return !isSo();
}

// Counts none when there is no vicinage manager. hasFamiliar then refuses, while hasNoFamiliar
// lets the skill through.
int32 ownFamiliars() {
  auto near = VicinageManager::Instance();
  return near ? near->GetSummonedMonsterNum(customer().loginAvatarUuid) : 0;
}
bool hasFamiliar(const Wish&) { return ownFamiliars() > 0; }
bool hasNoFamiliar(const Wish& wish) { return !hasFamiliar(wish); }
bool mayCallAnother(const Wish& wish) { return ownFamiliars() < wish.player.getSummonedMax(); }
// Null when there is no vicinage manager or none of the player's familiars has that number.
// Numbers start at 0.
Ref<Vicinage> ownFamiliar(int32 number) {
  auto near = VicinageManager::Instance();
  return near ? near->GetSelectedUUIDSummonedMonster(customer().loginAvatarUuid, number) : nullptr;
}
// For these skills the level picks the familiar instead of telling a strength: level 1 asks for
// number 0, level 2 for number 1.
bool hasFamiliarOfThatNumber(const Wish& wish) { return bool(ownFamiliar(wish.level - 1)); }

// The share of the maximum is rounded down and must be exceeded, not just met: with a maximum of
// 1003 and a divisor of 4 the bound is 250, so 251 HP pass and 250 don't.
template <int32 divisor>
bool hasMoreHpThan(const Wish& wish) {
  return wish.status().bHP > wish.status().maxHP / divisor;
}
template <int32 least>
bool hasSwordTempest(const Wish&) {
  return GetSwordTempestval() >= least;
}

// Asks for one piece, or with perLevel for as many as the skill's level, so level 7 needs seven.
// While the feature setting is 1, one piece is enough at any level. On failure it writes the
// refusal itself, because the item's name has to go into it; its rows therefore carry
// Say::Nothing, or the player would read two messages.
template <int32 item, bool perLevel = false>
bool hasItem(const Wish& wish) {
  const bool isCheap = featureConfig().isUseAlchemistSkillAdjustment201707 == 1;
  const int32 needed = perLevel && !isCheap ? wish.level : 1;
  if (customer().part<ItemBag>().getItemAllSlotNum(item) >= needed) return true;
  // Without known item data there is no name to show. A game master then reads the item's id,
  // while for others the skill fails without a message.
  if (const auto known = GetItemData(item); known->isKnown)
    textLog().say(MSG_ERROR, "skill_cannot_use_cause_not_enough_item"_text, known->name);
  else if (isGameMaster())
    textLog().SetLog(MSG_ERROR, fmt::format("アイテムデータ取得エラー： {}", item));
  return false;
}

// One match in the list is enough, so a row can allow several kinds of weapon, as that of 7377
// does with sword and claw.
bool hasWeapon(const Wish& wish, std::initializer_list<int32> types) {
  return std::ranges::find(types, wish.player.getWeaponType()) != types.end();
}

// Fails while the effect manager still finds a position for this same skill under the player's own
// id. Without an effect manager nothing can be found, and the skill passes.
bool isGroundFree(const Wish& wish) {
  auto effects = EffectManager::Instance();
  return !effects || !effects->GetPositionBuffPosition(customer().loginAvatarUuid, wish.skill, 0);
}
// Passes when there is no area manager, whereas isOpenArea and isExtractionArea refuse in that
// case. Mind the difference before using one in place of another.
bool isWild(const Wish&) {
  auto area = AreaManager::Instance();
  return !area || !area->IsInNoncombatArea();
}
bool isOpenArea(const Wish&) {
  auto area = AreaManager::Instance();
  return area && (area->isNormalField() || area->isPartyOnlyArea());
}
// Wider than isOpenArea: private fields count too, and from level 2 on party fields as well. In a
// party field level 1 is therefore refused and level 2 passes.
bool isExtractionArea(const Wish& wish) {
  auto area = AreaManager::Instance();
  return area && (area->isNormalField() || area->isPrivateField() || area->isPartyOnlyArea() ||
                  (wish.level >= 2 && area->isPartyField()));
}

// The player's own id is compared separately, so that aiming at oneself passes whether or not
// people() counts the player as a party member.
bool isAimedAtParty(const Wish&) {
  return target().id == customer().loginAvatarUuid || people().isPartyMember(target().id);
}
// isManaConvert stands in the way only when the player is the target; with another target the row
// passes whatever it says.
bool mayConvertMana(const Wish&) {
  return target().id != customer().loginAvatarUuid || !isManaConvert();
}

// Looks for one familiar that meets three conditions: its index is below the number the player may
// have, its HP exceed half the maximum, and it is really there. Half is rounded up: with a maximum
// of 101 the bound is 51, so 52 HP are needed. With an empty list the answer is no.
bool hasHealthyFamiliar(const Wish& wish) {
  for (const auto& [index, info] : wish.player.familiarInfoList)
    if (index < wish.player.getSummonedMax() && info.nowHp > (info.maxHp + 1) / 2 &&
        ownFamiliar(index))
      return true;
  return false;
}
// The price for each familiar falls by 5 with every level: at level 2 it is 20, so three familiars
// need 60. Without familiars the price is 0 and the check passes, which is why the row with
// hasFamiliar stands before it for 7489.
bool hasTactics(const Wish& wish) {
  return gauge(Gauge::TacticsCommand) >= ownFamiliars() * (30 - 5 * wish.level);
}

// One of these skills learned at level 1 or higher is enough; which one makes no difference.
bool knowsBlessing(const Wish&) {
  constexpr int32 kBlessings[] = {9008, 5006, 7033, 7054, 7076, 7055, 7200, 7052};
  return std::ranges::any_of(kBlessings, [](int32 id) { return getSkillLvByID(id) > 0; });
}

// The price is a hundredth of the maximum HP, rounded down, plus the character's level for each
// song buff. With 5000 maximum HP, level 100 and three songs it is 50 + 300 = 350. HP must exceed
// it, so 351 pass and 350 don't.
bool canPaySongs(const Wish& wish) {
  const auto& status = wish.status();
  return status.bHP > int32(float(status.maxHP) * .01f) + getSongBuffNum() * status.bLevel;
}

// ---- Before a skill is asked for
const Check kAlways[] = {
    {5006, unless<CheckNotRevive>, Say::Buff, "buff_category_not_revive"_text},
    {7099, when<CheckIsHasSongBuff>, Say::Plain, "lack_song_buff"_text},
    {7453, when<CheckIsHasSongBuff>, Say::Plain, "lack_song_buff"_text},
    {7323, has<Gauge::SoulPower, 25>, Say::Amount, "skill_summon_required_soul_power"_text, 25},
    {7323, hasNoFamiliar, Say::Plain, "skill_summoned_monster_already"_text},
    {7328, has<Gauge::SoulPower, 50>, Say::Amount, "skill_summon_required_soul_power"_text, 50},
    {7328, hasNoFamiliar, Say::Plain, "skill_summoned_monster_already"_text},
    {7330, has<Gauge::SoulPower, 100>, Say::Amount, "skill_summon_required_soul_power"_text, 100},
    {7330, hasNoFamiliar, Say::Plain, "skill_summoned_monster_already"_text},
    {7326, hasFamiliar, Say::Plain, "skill_no_summoned_monster"_text},
    {7327, hasMoreHpThan<4>, Say::Plain, "skill_not_enough_hp"_text},
    {7327, hasFamiliar, Say::Plain, "skill_no_summoned_monster"_text},
    {7332, isGroundFree, Say::ErrorsOnly, "skill_cant_use"_text},
    {7332, isWild, Say::ErrorsOnly, "skill_cant_use"_text},
    {7384, isGroundFree, Say::Named, "skill_not_multiple"_text},
    {7385, knowsBlessing, Say::ErrorsOnly, "skill_cant_use"_text},
    {7385, [](const Wish&) { return !InCombat(); }, Say::ErrorsOnly,
     "skill_cant_use_in_combat"_text},
    {7385, isOpenArea, Say::ErrorsOnly, "crysta_extract_cannot"_text},
    {7398, mayCallAnother, Say::Plain, "can_not_summond"_text},
    {7399, mayCallAnother, Say::Plain, "can_not_summond"_text},
    {7400, mayCallAnother, Say::Plain, "can_not_summond"_text},
    {7476, mayCallAnother, Say::Plain, "can_not_summond"_text},
    {7402, hasFamiliarOfThatNumber, Say::Plain, "not_exist_target_familiar"_text},
    {7404, hasFamiliarOfThatNumber, Say::Plain, "not_exist_target_familiar"_text},
    {7405, hasFamiliarOfThatNumber, Say::Plain, "not_exist_target_familiar"_text},
    {7406, hasFamiliarOfThatNumber, Say::Plain, "not_exist_target_familiar"_text},
    {7472, hasFamiliarOfThatNumber, Say::Plain, "not_exist_target_familiar"_text},
    {7407, hasFamiliar, Say::Plain, "skill_cant_exercise"_text},
    {7416, hasFamiliar, Say::Plain, "skill_cant_exercise"_text},
    {7415, [](const Wish&) { return customer().part<ScriptState>().mdeadlyPoisonBlade > 4; },
     Say::Plain, "lack_deadly_poison_blade"_text},
    {7418, when<isForce>, Say::Plain, "skill_cant_exercise"_text},
    {7418, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7418, unless<CheckBuffPowerUp>, Say::Buff, "skill_power_up"_text},
    {7419, unless<isExcessRunaway>, Say::Plain, "skill_cant_exercise"_text},
    {7420, isAimedAtParty, Say::Nothing},
    {7420, mayConvertMana, Say::Plain, "skill_cant_exercise"_text},
    {7458, isAimedAtParty, Say::Nothing},
    {7458, mayConvertMana, Say::Plain, "skill_cant_exercise"_text},
    {7424, [](const Wish& wish) { return hasFamiliar(wish) || isGoma(); }, Say::Plain,
     "skill_summoned_monster_absent"_text},
    {7425, has<Gauge::Necromance, 1>, Say::Plain, "skill_necromance_insufficient"_text},
    {7429, [](const Wish& wish) { return wish.status().maxMP > 999; }, Say::Plain,
     "skill_do_not_use_skill_mp"_text},
    {7434, [](const Wish& wish) { return wish.status().maxMP > 999; }, Say::Plain,
     "skill_do_not_use_skill_mp"_text},
    {7430, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7438, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7433, has<Gauge::StarArtsStock, 10>, Say::Plain, "lack_star_arts"_text},
    {7435, when<CheckIsHasSongBuff>, Say::Plain, "lack_song_buff"_text},
    {7435, canPaySongs, Say::Plain, "lack_hp"_text},
    {7441, when<CheckIsHasSongBuff>, Say::Plain, "lack_song_buff"_text},
    {7441, canPaySongs, Say::Plain, "lack_hp"_text},
    {7436, when<CheckIsHasSongBuff>, Say::Plain, "lack_song_buff"_text},
    {7436, [](const Wish& wish) { return wish.status().bHP > wish.status().bLevel; }, Say::Plain,
     "lack_hp"_text},
    {7465, has<Gauge::SoulPower, 50>, Say::Amount, "skill_summon_required_soul_power"_text, 50},
    {7465, hasFamiliar, Say::Plain, "skill_summoned_monster_absent"_text},
    {7466, has<Gauge::SoulPower, 100>, Say::Amount, "skill_summon_required_soul_power"_text, 100},
    {7469, when<isDependence>, Say::Plain, "skill_error_not_dependence"_text},
    {7474, has<Gauge::Leadership, 50>, Say::Plain, "lack_leadership"_text},
    {7478, unless<CheckBuffTired>, Say::Buff, "buff_tired"_text},
    {7480, unless<CheckTwilightRaid>, Say::Buff, "buff_category_twilightraid"_text},
    {7483, when<CheckFaith>, Say::Plain, "skill_do_not_use_faith"_text},
    {7486, has<Gauge::BestieTrieb, 50>, Say::Plain, "lack_bestie_trieb"_text},
    {7488, hasHealthyFamiliar, Say::Plain, "skill_summoned_monster_absent_consume_hp"_text},
    {7489, hasFamiliar, Say::Plain, "skill_summoned_monster_absent"_text},
    {7489, hasTactics, Say::Plain, "skill_do_not_use_tactics_command"_text},
    {7492, unless<isGoma>, Say::Plain, "skill_error_goma"_text},
    {7492, when<isDependence>, Say::Plain, "skill_error_not_dependence"_text},
    {7492, has<Gauge::Sacrifice, 1>, Say::Plain, "skill_sacrifice_insufficient"_text},
    {7492, has<Gauge::Necromance, 1>, Say::Plain, "skill_necromance_insufficient"_text},
    {7493, when<CheckFaith>, Say::Plain, "skill_do_not_use_faith"_text},
    {7493, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7506, has<Gauge::AsuraRealm, 50>, Say::Amount, "skill_do_not_use_asurarealm_value"_text, 50},
    {7506, unless<CheckOukaranman>, Say::Buff, "buff_category_ouka_ranman"_text},
    {7506, [](const Wish& wish) { return hasWeapon(wish, {ItemDB::TYPE_SWORD}); }, Say::Plain,
     "def_weapon"_text},
    {7510, hasItem<18009>, Say::Nothing},
    {7515, [](const Wish&) { return customer().part<PlayerStatus>().status.bMoney > 99; },
     Say::Plain, "zeninage_no_rezuv"_text},
};

// ---- Both once a monster is chosen and once the target is in reach
const Check kMixtures[] = {
    {7308, hasItem<18004>, Say::Nothing},       {7309, hasItem<18005>, Say::Nothing},
    {7310, hasItem<18001, true>, Say::Nothing}, {7311, hasItem<18006>, Say::Nothing},
    {7312, hasItem<18002>, Say::Nothing},       {7313, hasItem<18003, true>, Say::Nothing},
};

// ---- Once a monster is chosen
const Check kAimed[] = {
    {7198, [](const Wish&) { return customer().part<ScriptState>().mOnesDouble > 0; }, Say::Plain,
     "format_skill_no_bunshin"_text},
    {7198, [](const Wish&) { return !isAbnormalExist(Buff::ABNORMAL_DARK); }, Say::Plain,
     "format_skill_cannot_use_because_of_darkness"_text},
    {7245, [](const Wish& wish) { return wish.player.cast.last == 7135; }, Say::Plain,
     "skill_cant_sintendouti"_text},
    {7259, [](const Wish&) { return customer().part<ScriptState>().mOnesDouble > 0; }, Say::Plain,
     "format_skill_no_bunshin"_text},
    {7356, hasItem<18007, true>, Say::Nothing},
    {7428, hasItem<18008>, Say::Nothing},
};

// ---- Once the target is in reach
bool isOwnFamiliar(const Wish&) {
  // Without a vicinage manager no familiar can be recognised as the player's own, and the skill is
  // refused.
  auto near = VicinageManager::Instance();
  return near && near->CheckIsPlayersSummonedMonster(target().id);
}
// The id itself carries a flag bit for familiars, so no lookup is needed. The rows of 7401 ask
// this before isOwnFamiliar, so that a target which is no familiar gets another message than a
// familiar of somebody else.
bool isFamiliar(const Wish&) { return target().id & Vicinage::FAMILIAR_FLAG; }

// The one table whose conditions may read the distance. It is squared: 7413 wants more than 35, so
// a target 5 away (25) is too close and one 6 away (36) isn't, unless isVertToxicBlade says yes.
const Check kInReach[] = {
    {7072,
     [](const Wish& wish) {
       // The stock must be below the limit for the wished level; once it has reached the limit the
       // skill is refused.
       return customer().part<ScriptState>().mMannaStock < CheckMannaStockLimit(wish.level);
     },
     Say::Plain, "format_skill_bunshin_cannot_use"_text},
    {7083, when<CheckBuffCrossFire>, Say::ErrorsOnly, "skill_cant_use"_text},
    {7083, [](const Wish& wish) { return wish.player.itemDelay.left == 0; }, Say::Plain,
     "skill_cantuse_in_itemdelay"_text},
    {7087, unless<CheckBuffTired>, Say::ErrorsOnly, "skill_cant_use"_text},
    {7096, unless<CheckShintoumekkyaku>, Say::ErrorsOnly, "skill_cant_use"_text},
    {7096, unless<CheckShippujinrai>, Say::ErrorsOnly, "skill_cant_use"_text},
    {7133, when<CheckCastBunshin>, Say::Nothing},
    {7208, [](const Wish& wish) { return wish.player.isEquipShield(); }, Say::ErrorsOnly,
     "skill_cant_use"_text},
    {7211, [](const Wish& wish) { return !InCombatPlayer() && wish.player.battle.target == -1; },
     Say::Plain, "cant_use_inbattle"_text},
    {7214, isExtractionArea, Say::Plain, "crysta_extract_cannot"_text},
    {7260, when<CheckIsHasSongBuff>, Say::Plain, "skill_cant_exercise"_text},
    {7269, [](const Wish&) { return isAnyMonsterThere(); }, Say::Plain,
     "skill_cant_use_no_monster_nearby"_text},
    {7315, hasSwordTempest<85>, Say::Item, "skill_buff_swordtempest"_text},
    {7315, unless<CheckBuffTired>, Say::Buff, "buff_tired"_text},
    {7317, unless<isUnderBuffLimitBreak>, Say::Plain, "skill_cant_exercise"_text},
    {7317, [](const Wish&) { return GetCadarerecioPercentage() > 14; }, Say::Plain,
     "skill_cant_exercise"_text},
    {7320, when<CheckShintoumekkyaku>, Say::Plain, "skill_cant_exercise"_text},
    {7372, unless<CheckBuffTired>, Say::Buff, "buff_tired"_text},
    {7372, unless<CheckBuffMinisterium>, Say::Buff, "buff_category_ministerium"_text},
    {7373, hasSwordTempest<85>, Say::Item, "skill_buff_swordtempest"_text},
    {7374, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7414, unless<CheckBuffReCast>, Say::Buff, "buff_category_recast"_text},
    {7375, hasSwordTempest<80>, Say::Item, "skill_buff_swordtempest"_text},
    {7377,
     [](const Wish& wish) { return hasWeapon(wish, {ItemDB::TYPE_SWORD, ItemDB::TYPE_CLAW}); },
     Say::Plain, "def_weapon"_text},
    {7379, has<Gauge::BestieTrieb, 50>, Say::Plain, "lack_bestie_trieb"_text},
    {7380, has<Gauge::BestieTrieb, 15>, Say::Plain, "lack_bestie_trieb"_text},
    {7381, has<Gauge::KnightWill, 30>, Say::Plain, "skill_cant_exercise"_text},
    {7381, unless<CheckBuffStunGuard>, Say::Buff, "skill_faint_protect"_text},
    {7462, has<Gauge::KnightWill, 30>, Say::Plain, "skill_cant_exercise"_text},
    {7462, unless<CheckBuffStunGuard>, Say::Buff, "skill_faint_protect"_text},
    {7383, has<Gauge::KnightWill, 30>, Say::Plain, "skill_cant_exercise"_text},
    {7389, has<Gauge::Combo, 16>, Say::Item, "buff_category_combo"_text},
    {7401, isFamiliar, Say::Plain, "skill_cant_exercise"_text},
    {7401, isOwnFamiliar, Say::Plain, "error_others_familiar"_text},
    {7411, hasNoFamiliar, Say::Plain, "skill_summoned_monster_already"_text},
    {7411, hasMoreHpThan<4>, Say::Plain, "skill_not_enough_hp"_text},
    {7413, [](const Wish& wish) { return wish.distance > 35 || isVertToxicBlade(); }, Say::Plain,
     "skill_use_too_close"_text},
    {7426, hasFamiliar, Say::Plain, "skill_summoned_monster_absent"_text},
    {7426, has<Gauge::Sacrifice, 1>, Say::Plain, "skill_sacrifice_insufficient"_text},
    {7426, unless<isDependence>, Say::Plain, "skill_error_dependence"_text},
    {7496, has<Gauge::KnightWill, 50>, Say::Plain, "skill_cant_exercise"_text},
    {7498, when<CheckBuffCrossFire>, Say::ErrorsOnly, "skill_cant_use"_text},
    {7498, when<CheckAssault>, Say::ErrorsOnly, "skill_cant_use"_text},
};

/// Skills of which the player reads when HP or power don't suffice. Others fail in silence.
struct Refusal {
  // Both ends belong to the range, so a single skill is written with the same id twice.
  int32 first, last;
  bool isSmall = true;  // for those alone who read of small mistakes
  // When false, the row speaks only once the target is in reach; before that the failure stays
  // silent.
  bool outOfReach = true;
};
// The ranges don't overlap, so their order has no effect. tellRefusal takes the first row that
// fits, and a new range that overlaps another would make the order count.
constexpr Refusal kRefusals[] = {
    {7063, 7063},
    {7081, 7081},
    {7087, 7087, true, false},
    {7096, 7096, true, false},
    {7099, 7099, true, false},
    {7105, 7105, false},
    {7192, 7197},
    {7199, 7199},
    {7200, 7200, false},
    {7202, 7203, true, false},
    {7208, 7208, true, false},
    {7224, 7224},
    {7227, 7227},
    {7260, 7260, false, false},
    {7261, 7262, true, false},
    {7317, 7317, false, false},
    {7320, 7320, false, false},
    {7442, 7446},
    {7447, 7448, true, false},
    {7449, 7450},
    {7451, 7453, true, false},
};

}  // namespace

// Reach plays no part at this stage: the distance stays 0, and no condition in kAlways reads it.
bool CheckIsSkillUseableAndDisplayMessage(const Player& player, int32 skill, int32 level) {
  return passes(kAlways, {player, skill, level});
}

// The second table is asked only if the first one passes, so at most one refusal is written for a
// try.
bool mayAimAtMonster(const Player& player, int32 skill, int32 level) {
  const Wish wish{player, skill, level};
  return passes(kMixtures, wish) && passes(kAimed, wish);
}

// Asks kMixtures again, although mayAimAtMonster may have done so already, so the bag is looked at
// as it is when the target is reached. The distance must come in squared, as the bound in kInReach
// is.
bool isSkillAvailable(const Player& player, int32 skill, int32 level, int32 squaredDistance) {
  const Wish wish{player, skill, level, squaredDistance};
  return passes(kMixtures, wish) && passes(kInReach, wish);
}

// Ends at the first row that fits, and says nothing when there is none. Skill 7447 is silent while
// the target is out of reach; in reach, players who read of small mistakes get skill_cant_use.
// Skill 7105 gives skill_cant_exercise to everybody, in reach or not.
void tellRefusal(const Player& player, int32 skill, bool isInReach) {
  for (const auto& [first, last, isSmall, outOfReach] : kRefusals)
    if (skill >= first && skill <= last && (isInReach || outOfReach))
      return isSmall ? tell(player, Say::ErrorsOnly, "skill_cant_use"_text)
                     : tell(player, Say::Plain, "skill_cant_exercise"_text);
}

}  // namespace morva
