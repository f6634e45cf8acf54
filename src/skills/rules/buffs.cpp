/*
 * Files the player's buffs in the Keeper's four lists, counts their time down and tells which
 * ailments hold. addBuff and deleteBuff choose the list through filingOf and flag it where it is
 * to be sorted, which sortBuffList does later. UpdateBuffTime takes off the time that has passed
 * and may end buffs through deleteBuff, which also writes the closing lines and resets what the
 * buff left on the player. An ailment can stand in its list and still not count, because
 * isAbnormalExist may ask isSpared first.
 */
#include "skills/rules/buffs.h"

#include <algorithm>
#include <array>

#include "battle/buff.h"
#include "bridge/connection.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "net/packets/position.h"
#include "skills/player_side.h"
#include "skills/rules/bonus.h"
#include "skills/rules/conditions.h"
#include "skills/rules/end_lines.h"
#include "skills/stage.h"
#include "state/area_rules.h"
#include "state/buff.h"
#include "state/buff_fortune.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "state/settings/feature_config.h"
#include "world/area/area_manager.h"

namespace morva::SkillManager {
namespace {

using enum Buff::Category;

// Outlives the calls of the getters, which return it by reference when there is no Keeper.
const Buffs kNoBuffs;

/// Ailments, in the order in which they are told.
struct Ailment {
  int32 category;
  // The bit that GetAbnormalCondition sets for this ailment.
  PacketUuidPosition::ConditionFlag condition;
  int32 effect = 0;  // comes back every 3 s
};
constexpr Ailment kAilments[] = {
    {ABNORMAL_POISON, PacketUuidPosition::Poison},
    {ABNORMAL_PARALYSIS, PacketUuidPosition::Paralysis, 7006},
    {ABNORMAL_STAN, PacketUuidPosition::Stan},
    {ABNORMAL_DARK, PacketUuidPosition::Dark},
    {ABNORMAL_IGNITION, PacketUuidPosition::Ignition},
    {ABNORMAL_FROZEN, PacketUuidPosition::Frozen},
    {ABNORMAL_ENERVATION, PacketUuidPosition::Enervation, 7033},
    {ABNORMAL_DIZZINESS, PacketUuidPosition::Dizziness, 7133},
    {ABNORMAL_BLEED, PacketUuidPosition::Bleed, 7032},
    {ABNORMAL_TERROR, PacketUuidPosition::Terror, 7031},
};

struct Filing {
  Buffs* list;
  // Null for the two lists that sortBuffList doesn't sort.
  bool* isUpdated = nullptr;
};

/// Where a buff stands. Courses that are shown stand with the others.
Filing filingOf(Keeper& keeper, const Buff& buff) {
  // The order of the tests decides: a buff that is both an ailment and not drawn stands with the
  // ailments.
  if (buff.isAbnormal()) return {&keeper.abnormalList, &keeper.isUpdateAbnormalList};
  if (buff.isNotDraw()) return {&keeper.notdrawbufflist};
  const bool isShown = buff.isSpecial() || buff.isNormal() || buff.isCharge() ||
                       buff.m_isDrawCourseBuff || buff.category == ITEM_BUFF ||
                       buff.category == EVENT_ITEM_BUFF ||
                       buff.category == SCRIPT_STARTRUN_EVENT_BUFF ||
                       buff.category == CATEGORY_SPOT_UP || buff.category == CATEGORY_PARTY_BONUS;
  if (isShown) return {&keeper.buffList, &keeper.isUpdateBuffList};
  return {&keeper.notusebufflist};
}

auto find(const Buffs& buffs, int32 category) {
  return std::ranges::find_if(buffs, [=](auto& buff) { return buff->category == category; });
}

/// Words in the chat earn a buff while an event is held.
void tellChatBuff(const Keeper& keeper, const Buff& buff, bool replaces) {
  // The order has to follow the categories, since the index is the distance from the first: a
  // category 3 above CATEGORY_CHAT_EVENT_HALLOWEEN takes the fourth text.
  constexpr const char* kEvents[] = {
      "announce_chat_buff_event_Halloween"_text, "announce_chat_buff_event_Christmas"_text,
      "announce_chat_buff_event_NewYear"_text,   "announce_chat_buff_event_Setsubun"_text,
      "announce_chat_buff_event_Valentine"_text, "announce_chat_buff_event_Cat"_text,
      "announce_chat_buff_event_WhiteDay"_text};
  const int32 event = buff.category - CATEGORY_CHAT_EVENT_HALLOWEEN;
  if (buff.getSkillID() != SKILL_CHAT_BUFF || event < 0 || event >= int32(std::size(kEvents)))
    return;
  const bool isNew = find(keeper.buffList, buff.category) == keeper.buffList.end();
  // A buff that was there already is told again only when the caller says that it replaces the old
  // one.
  if (isNew || replaces) stage().line(MSG_BLOG, getRString(kEvents[event]), 700);
}

void sortByEnd(Buffs& buffs) {
  // The category settles ties. This sort isn't stable, so buffs that end together could otherwise
  // change places from one sort to the next.
  std::ranges::sort(buffs, {},
                    [](auto& buff) { return std::pair(buff->getRemainTime(), buff->category); });
}

/// Ailments rest on islands. Nor do they bother the player while a script plays, but for a stun in
/// some places.
bool isSpared(int32 category) {
  using namespace NativeConnection;
  constexpr int32 kStartedByPlayer = 1;
  if (islandScene() != ISLAND_SCENE_GAME) return true;
  const auto& script = customer().part<ScriptState>();
  if (!script.isRunning) return false;
  const auto area = AreaManager::Instance();
  const bool isPrivate = area && area->isPrivateField();
  // In a private field any running script spares the player; elsewhere only one with call type 1
  // does.
  if (!isPrivate && script.callType != kStartedByPlayer) return false;
  // Everything but a stun is spared by now. A stun still holds in the areas of enabledStanArea,
  // and is spared in others or when there is no area.
  return category != ABNORMAL_STAN || !area ||
         !areaRules().enabledStanArea.contains(area->getAreaID());
}

void showAgain(const Buff& buff, int32 milliseconds) {
  constexpr int32 kPeriod = 3000;
  const auto* ailment = std::ranges::find(kAilments, int32(buff.category), &Ailment::category);
  // Poison, for one, has 0 as its effect and so nothing to repeat.
  if (ailment == std::end(kAilments) || !ailment->effect) return;
  if (buff.checkRemainTime(kPeriod, milliseconds)) showOnPlayer(ailment->effect);
}

}  // namespace

void addBuff(std::shared_ptr<Buff> buff, bool replaces) {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  // Has to run before the buff is filed. It looks for the category in the list to see whether the
  // buff is new, and would otherwise find this very one.
  tellChatBuff(*keeper, *buff, replaces);
  auto [list, isUpdated] = filingOf(*keeper, *buff);
  if (isUpdated) *isUpdated = true;
  // Keeps one buff of a category in a list: the old one goes before the new one is added. The
  // deletion by category relies on this, as it takes the first it finds.
  if (auto old = find(*list, buff->category); old != list->end()) list->erase(old);
  list->push_back(std::move(buff));
}

void deleteBuff(int32 category) {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  // With the switch on, a negative number goes to deleteBuffChatLog without its sign, -3 as 3, and
  // no list is touched here.
  if (category < 0 && featureConfig().isUseRunResetExChatLog == 1)
    return deleteBuffChatLog(-category);
  if (category == CATEGORY_AllDelete) return deleteBuffChatLog(1);

  Buff ended;
  ended.category = int16(category);
  auto [list, isUpdated] = filingOf(*keeper, ended);
  if (isUpdated) *isUpdated = true;
  const auto found = find(*list, category);
  if (found == list->end()) return;
  const auto buff = *found;  // stays in its list until its line is written
  const int32 skill = buff->getSkillID();
  // Such a buff, unless it is a charge, goes without a word when it is taken away with time left.
  // Then the resets below are skipped as well, but it still leaves its list.
  const bool isSilent =
      !buff->isCharge() && skill == SKILL_TSUBAME_GAESHI && buff->getRemainTime() >= 1;
  if (!isSilent) {
    writeEndLine(*buff);
    if (category == CATEGORY_FORTUNE && Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN &&
        customer().part<Fortune>().state != FortunePacketRes::RESET)
      stage().line(MSG_BLOG, getRString("fortune_end"));
    // These skills share one stone skin on the player, which has to go back to zero with the buff
    // that gave it.
    if (skill == SKILL_STONESKIN || skill == SKILL_MASSIVE_SKIN || skill == SKILL_SHINE_SHIELD ||
        skill == SKILL_SURUBINIASONG_STONE)
      playerSide().setStoneSkin(0, 0);
    if (skill == SKILL_SHINTOUMEKKYAKU) playerSide().setShintoumekkyaku(0);
  }
  // Erased by its pointer and not through `found`, which would no longer be valid if one of the
  // calls above had changed the list.
  std::erase(*list, buff);
}

void sortBuffList() {
  auto keeper = Keeper::Instance();
  if (!keeper) return;
  // The flag is read and lowered in one step, so a list that nobody has changed since isn't sorted
  // again.
  if (std::exchange(keeper->isUpdateAbnormalList, false)) sortByEnd(keeper->abnormalList);
  if (std::exchange(keeper->isUpdateBuffList, false)) {
    auto& buffs = keeper->buffList;
    sortByEnd(buffs);
    const auto special = std::ranges::find_if(buffs, [](auto& buff) { return buff->isSpecial(); });
    // Brings the first special buff to the front and keeps the order of the rest: a, b, S, c
    // becomes S, a, b, c.
    if (special != buffs.end()) std::rotate(buffs.begin(), special, special + 1);
  }
}

void UpdateBuffTime(int32 milliseconds) {
  auto keeper = Keeper::Instance();
  // While a script runs, no time is taken off and nothing ends here.
  if (!keeper || customer().part<ScriptState>().isRunning) return;
  constexpr int32 kGrace = 2000;  // the server may still prolong it
  // Categories are gathered first, because deleteBuff erases from the very lists that the loops
  // below walk through.
  std::vector<int32> over;
  auto expire = [&](Buff& buff) {
    // With the switch off, a buff that has run out is set back to 0 and stays. With it on, its
    // time runs on below zero, and at -2000 ms or less it is marked for deletion.
    if (featureConfig().isUseAbnormalLifeSpan != 1)
      buff.remainTime = 0;
    else if (buff.remainTime <= -kGrace)
      over.push_back(buff.category);
  };
  const bool isSitting = playerSide().isSitting();
  auto countDown = [&](int32 category, int64& left) {
    // This one buff stands still while the player sits.
    if (category != CATEGORY_CADARUECRECIO || !isSitting) left -= milliseconds;
  };

  for (auto& told : customer().part<BuffManager>().bufflist)
    if (told.lRemainTime > 0) countDown(told.category, told.lRemainTime);  // the server ends it
  bool isBerserkOver = false;
  for (const auto& buff : keeper->buffList) {
    countDown(buff->category, buff->remainTime);
    if (buff->remainTime >= 0) continue;
    // Kept away from expire, which would set its time to 0 or delete it. The player's status is
    // worked out anew instead, once after the loop.
    if (buff->isBarsark())
      isBerserkOver = true;  // ends when the server says so
    else
      expire(*buff);
  }
  if (isBerserkOver) playerSide().calculateStatus();
  for (const auto& buff : keeper->abnormalList) {
    countDown(buff->category, buff->remainTime);
    if (buff->getRemainTime() < 0) expire(*buff);
    showAgain(*buff, milliseconds);
  }
  for (const auto& buff : keeper->notdrawbufflist)
    if (buff->getRemainTime() < 0) expire(*buff);

  for (auto category : over) deleteBuff(category);
  // deleteBuff has only raised the flags, so the lists are put in order here at once.
  if (!over.empty()) sortBuffList();
}

const Buffs& getBuffList() {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->buffList : kNoBuffs;
}
const Buffs& getAbnormal() {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->abnormalList : kNoBuffs;
}
const Buffs& getNotDrawBuffList() {
  auto keeper = Keeper::Instance();
  return keeper ? keeper->notdrawbufflist : kNoBuffs;
}
bool CheckFortune() {
  return find(getNotDrawBuffList(), CATEGORY_FORTUNE) != getNotDrawBuffList().end();
}

bool isAbnormalExist(int32 category, bool isIgnoreScript) {
  // isIgnoreScript passes over the whole of isSpared, and so over the rule for islands, too. The
  // answer then depends on the list alone.
  if (!isIgnoreScript && isSpared(category)) return false;
  return find(getAbnormal(), category) != getAbnormal().end();
}

bool isPlayerHavingAnyAbnormal() { return GetAbnormalCondition() != 0; }

int32 GetAbnormalCondition() {
  // Spares the loop below, which may look up scene, script and area for each ailment.
  if (getAbnormal().empty()) return 0;  // as in most frames
  int32 condition = 0;
  // Each ailment has its own flag, so several at once are joined into one number.
  for (const auto& ailment : kAilments)
    if (isAbnormalExist(ailment.category)) condition |= ailment.condition;
  return condition;
}

int32 GetCadarerecioPercentage() {
  const auto buff = findBuff(CATEGORY_CADARUECRECIO);
  if (!buff) return 0;
  const int32 seconds = buff->getRemainTime();
  // 39 seconds give 39 / 12 = 3. Below 12 the division would give 0, which here means that there
  // is no buff, so short times count as 1.
  return seconds >= 13 ? seconds / 12 : 1;
}

// A bonus of 20 raises the limit to 120.
int32 GetCadaruecrecioLimit() { return 100 + getbStatus(Bonus::bMagicalPowerRunawayLimit); }

int32 GetSwordTempestval() {
  const auto buff = findBuff(CATEGORY_SWORDTEMPEST);
  if (!buff) return 0;
  // One more than the time left, up to 150: 0 gives 1, and 149 or more give 150. A buff below zero
  // still gives 1, since 0 stands for no buff.
  return buff->remainTime < 0 ? 1 : std::min(150, buff->getRemainTime() + 1);
}

}  // namespace morva::SkillManager
