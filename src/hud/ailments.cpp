/*
 * Gathers ailments and skill stocks and shows them as a row of icons with numbers. kAilments ties
 * an icon to its bits for monsters and for characters, and kStocks ties a skill to the function
 * that counts it. The list functions turn such state into icon numbers, after conditionOf() has
 * brought a monster's bits into the characters' form. AbnormalIconList::show() then sets one
 * AbnormalIcon for each entry.
 */
#include "hud/ailments.h"

#include "battle/monster_manager.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/game_colors.h"
#include "foundation/lookup.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "ui/icons.h"

namespace morva {
namespace {

using enum PacketUuidPosition::ConditionFlag;

/// Each has one bit in what is told of its time and of monsters, and another one in what is told of
/// characters.
constexpr struct Ailment {
  int32 icon;
  Monster::Ailment ofMonster;
  PacketUuidPosition::ConditionFlag ofCharacter;
} kAilments[] = {
    {1, Monster::POISON, Poison},
    {2, Monster::PARALYSIS, Paralysis},
    {5, Monster::STAN, Stan},
    {3, Monster::DARK, Dark},
    {6, Monster::IGNITION, Ignition},
    {7, Monster::FROZEN, Frozen},
    {8, Monster::ENERVATION, Enervation},
    {9, Monster::DIZZINESS, Dizziness},
    {10, Monster::BLEED, Bleed},
    {11, Monster::TERROR, Terror},
};

int32 secondsLeft(int32 uuid, int32 ailment) {
  // The player's own times come first, then a monster's, then a neighbour's; a uuid found nowhere
  // gives 0.
  const auto player = Player::Instance();
  int32 time = 0;
  if (player && uuid == customer().loginAvatarUuid)
    time = get(player->m_abnormalTime, ailment);
  else if (const auto monster = monsterOf(uuid))
    time = monster->getAbnormalTime(ailment);
  else if (const auto who = neighbourOf(uuid))
    time = get(who->m_abnormalTime, ailment);
  // Cuts off the fraction: 1999 becomes 1.
  return time / 1000;
}

/// The player chooses how early the seconds show.
int32 shownSeconds(int32 uuid, int32 ailment) {
  constexpr int32 kAlways = 4, kMost = 99999;
  const int32 step = options().MonsterAbnormalIconDispTime;
  const int32 left = secondsLeft(uuid, ailment);
  // Each step adds ten seconds: at step 2, 15 left shows 15 and 25 left gives 0, which
  // numberText() leaves blank. Step 0 shows nothing, and kAlways shows any time up to kMost.
  return step == kAlways || left <= 10 * step ? std::min(left, kMost) : 0;
}

/// What skills have in store, by the skill whose icon says so.
struct Stock {
  int32 skill;
  int32 (*count)();
};
// The gauge is a template argument, as is the member below, so that each instance is a plain
// function without parameters and fits into the constexpr table.
template <Gauge gauge>
int32 inGauge() {
  return SkillManager::gauge(gauge);
}
template <int32 ScriptState::* member>
int32 inScript() {
  return customer().part<ScriptState>().*member;
}
constexpr Stock kStocks[] = {
    {7133, inScript<&ScriptState::mOnesDouble>},
    {7072, inScript<&ScriptState::mMannaStock>},
    {7318, inScript<&ScriptState::mdeadlyPoisonBlade>},
    {20011, inGauge<Gauge::Necromance>},
    {7423, inGauge<Gauge::Sacrifice>},
    {7434, inGauge<Gauge::StarArtsStock>},
    {7487, inGauge<Gauge::TacticsCommand>},
    {7507, inGauge<Gauge::KujibunshinCount>},
    {7508, inGauge<Gauge::MoneyArtCount>},
};

int32 stockOf(int32 skill) {
  const auto stock = std::ranges::find(kStocks, skill, &Stock::skill);
  return stock == std::end(kStocks) ? 0 : stock->count();
}

std::string numberText(int32 entry, int32 number) {
  constexpr int32 kClones = 7133, kMany = 3;
  // Zero and less give no text. For kClones, 3 stays plain and 4 turns green.
  if (number <= 0) return "";
  auto text = std::to_string(number);
  return entry == kClones && number > kMany ? AddTextColorTag(text, COLOR_GREEN) : text;
}

}  // namespace

// Empties the list first. The icons follow the table and not their numbers: Stan's 5 comes before
// Dark's 3.
void listAilments(int32 condition, std::vector<int32>& icons) {
  icons.clear();
  for (const auto& ailment : kAilments)
    if (condition & ailment.ofCharacter) icons.push_back(ailment.icon);
}

void listStocks(std::vector<int32>& icons) {
  icons.clear();
  for (const auto& stock : kStocks)
    if (stock.count() >= 1) icons.push_back(stock.skill);
}

int32 conditionOf(const Monster& monster) {
  int32 condition = 0;
  for (const auto& ailment : kAilments)
    if (monster.ailments & ailment.ofMonster) condition |= ailment.ofCharacter;
  return condition;
}

void AbnormalIcon::Set(int32 uuid, int32 entry, bool showsNumber) {
  // Entries mix ailment icons and skills; whatever kAilments doesn't have is taken for a skill.
  const auto ailment = std::ranges::find(kAilments, entry, &Ailment::icon);
  const bool isAilment = ailment != std::end(kAilments);
  const bool isNew = _shownEntry.isNew(entry);
  if (isNew) _icon(isAilment ? ailmentIcon(entry) : skillIcon(entry));

  const bool isPlayer = uuid == customer().loginAvatarUuid;
  int32 number = 0;
  // The monsters' bit is the key to the time left for characters too.
  if (showsNumber && isAilment) number = shownSeconds(uuid, ailment->ofMonster);
  // Stocks are counted for the player alone, so another one's skill icon gets no number.
  if (showsNumber && !isAilment && isPlayer) number = stockOf(entry);
  // The number's own check stands first so that it runs at each call. A new entry needs its text
  // set even at the same number, since the color depends on the entry.
  if (_shownNumber.isNew(number) || isNew) _count(numberText(entry, number));
}

void AbnormalIconList::show(int32 uuid, std::span<const int32> entries,
                            std::span<const int32> always) {
  const bool showsAll = options().AbnormalIconDispFlag == Options::SETTING_ON;
  size_t count = 0;
  for (const int32 entry : showsAll ? entries : always) {
    // Icons are made only when the row outgrows those at hand, and they are kept for later calls:
    // after six entries, a row of four makes none.
    if (count == _icons.size()) _icons.push_back(&instantiate(_icon, _icon->object().parent()));
    _icons[count++]->Set(uuid, entry);
  }
  showFirst(_icons, count, _shown);
}

}  // namespace morva
