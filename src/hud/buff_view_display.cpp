// What strengthens or weakens the player for a while, and how full the class's gauges are.
#include "battle/buff.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "engine/ui/layout.h"
#include "engine/ui/opacity_group.h"
#include "foundation/game_colors.h"
#include "foundation/lookup.h"
#include "hud/menu_list_display.h"
#include "hud/shortcuts/shortcut_icon_list.h"
#include "skills/rules/buffs.h"
#include "ui/output.h"

namespace morva {
namespace {

using SkillManager::gauge;

constexpr uint32 kLightRed = 0xFFFFC8C8, kLightBlue = 0xFFB9DCFF;

// A third level in all, skill and boost together, gives 3 * 50 + 50 = 200. It reads the player, so
// one has to exist; BuffViewDisplay::onStep returns early while there is none.
float soulPowerFull() {
  const int32 level = SkillManager::getSkillLvByID(SKILL_SOUL_POWER) +
                      get(Player::Instance()->skillLevelBoost, SKILL_SOUL_POWER);
  return float(level * 50 + 50);
}
// The same gauge value fills less of the bar once the skill is learnt: 75 is three quarters of
// 100, but half of 150.
float bestieTriebFull() {
  constexpr int32 kBruteStruggle = 7485;
  return SkillManager::getSkillLvByID(kBruteStruggle) > 0 ? 150 : 100;
}
// Makes a function of a constant, so that fixed limits fit the same column of kGauges as those
// that depend on skills.
template <int32 value>
float full() {
  return value;
}

// The limits are uneven: 91 is red but 90 still yellow, 60 is green, and so is 30, while 29 is
// light blue.
uint32 comboColor(int32 combo) {
  return combo > 90    ? COLOR_RED
         : combo > 60  ? COLOR_ITEM_YELLOW
         : combo >= 30 ? COLOR_GREEN
                       : kLightBlue;
}
// 100, where the bar is full, is still light blue; red begins at 101.
uint32 realmColor(int32 realm) { return realm < 101 ? kLightBlue : COLOR_RED; }
uint32 leadershipColor(int32 leadership) { return leadership > 0 ? kLightBlue : COLOR_RED; }
uint32 plainColor(int32) { return kLightBlue; }

/// What a class gathers.
constexpr struct GaugeRow {
  int32 category;
  Gauge gauge;
  // Asked anew for each bar, as a skill learnt meanwhile can move the limit.
  float (*full)();
  uint32 (*color)(int32 value) = plainColor;
} kGauges[] = {
    {Buff::CATEGORY_ASHURAAURA, Gauge::AshuraAura, full<100>},
    {Buff::CATEGORY_OVER_CLOCK, Gauge::OverClock, full<100>},
    {Buff::CATEGORY_JUDGEMENT, Gauge::Judgement, full<100>},
    {Buff::CATEGORY_ASURA_REALM, Gauge::AsuraRealm, full<100>, realmColor},
    {Buff::CATEGORY_SOUL_POWER, Gauge::SoulPower, soulPowerFull},
    {Buff::CATEGORY_BESTIE_TRIEB, Gauge::BestieTrieb, bestieTriebFull},
    {Buff::CATEGORY_KNIGHT_WILL, Gauge::KnightWill, full<150>},
    {Buff::CATEGORY_COMBO, Gauge::Combo, full<100>, comboColor},
    {Buff::CATEGORY_RATIONALE_OF_ELEMENT, Gauge::RationaleOfElement, full<100>},
    {Buff::CATEGORY_STAR_ARTS_GAUGE, Gauge::StarArtsGauge, full<100>},
    {Buff::CATEGORY_LEADERSHIP_GAUGE, Gauge::Leadership, full<100>, leadershipColor},
};

// Null means that the buff is no gauge, which the callers use as their test. The row belongs to
// the constant table, so the pointer stays valid.
const GaugeRow* gaugeOf(const Buff& buff) {
  const auto row = std::ranges::find(kGauges, buff.category, &GaugeRow::category);
  return row == std::end(kGauges) ? nullptr : row;
}

/// Soul power shows from the skill's first level on, the others once there is something.
bool isShown(const GaugeRow& row) {
  if (row.gauge == Gauge::SoulPower) return SkillManager::getSkillLvByID(SKILL_SOUL_POWER) > 0;
  // Leadership can fall below zero and shows then, too: -20 passes here, where another gauge would
  // need at least 1.
  return row.gauge == Gauge::Leadership ? gauge(row.gauge) != 0 : gauge(row.gauge) > 0;
}

/// Names whose colour says what they are.
constexpr std::pair<int32, uint32> kNameColors[] = {
    {Buff::CATEGORY_STUN_GUARD, COLOR_BULE},
    {Buff::CATEGORY_RECAST, COLOR_RED},
    {Buff::CATEGORY_STUN_GUARD_RED, COLOR_RED},
    {Buff::CATEGORY_NOT_REVIVE, COLOR_RED},
    {Buff::CATEGORY_MANA_CONVERT_FIRE, COLOR_ELEMENT_FIRE},
    {Buff::CATEGORY_MANA_CONVERT_WATER, COLOR_ELEMENT_WATER},
    {Buff::CATEGORY_MANA_CONVERT_WIND, COLOR_ELEMENT_WIND},
    {Buff::CATEGORY_MANA_CONVERT_EARTH, COLOR_ELEMENT_EARTH},
    {Buff::CATEGORY_INVINCIBLE, COLOR_AQUABLUE},
    {Buff::CATEGORY_CADARUECRECIO, kLightRed},
    {Buff::CATEGORY_SWORDTEMPEST, kLightBlue},
};

// Script buffs carry their colour in skillLv. For a level other than 1 or 2 there is none:
// nameColor then takes white, while valueColor goes on to its other rules.
std::optional<uint32> scriptColor(const Buff& buff) {
  if (!buff.isScriptBuff()) return {};
  return buff.skillLv == 1   ? std::optional<uint32>(COLOR_RED)
         : buff.skillLv == 2 ? std::optional<uint32>(COLOR_LIGHTBLUE)
                             : std::nullopt;
}

// The order decides: a script buff never gets as far as the tables, and a gauge is coloured by its
// value, which stands in remainTime in place of a time.
uint32 nameColor(const Buff& buff) {
  constexpr int32 kFirstSkill = 200;
  if (buff.isScriptBuff()) return scriptColor(buff).value_or(COLOR_WHITE);
  if (const auto* row = gaugeOf(buff)) return row->color(int32(buff.remainTime));
  // Comes before the test of the skill's number, so a listed category keeps its colour even with a
  // skillID below 200.
  for (const auto& [category, color] : kNameColors)
    if (category == buff.category) return color;
  const bool isBad = buff.skillID < kFirstSkill || buff.category == Buff::CATEGORY_REVIVE_FATIGUE;
  return isBad ? COLOR_RED : COLOR_WHITE;
}

uint32 valueColor(const Buff& buff) {
  constexpr int32 kLastSeconds = 8;
  if (const auto color = scriptColor(buff)) return *color;
  if (const auto* row = gaugeOf(buff)) return row->color(int32(buff.remainTime));
  if (buff.category == Buff::CATEGORY_SWORDTEMPEST) return kLightBlue;
  // The last 8 seconds count, 8 itself included. Charges are left out, however little remains of
  // them.
  const bool isEnding = !buff.isCharge() && buff.getRemainTime() <= kLastSeconds;
  return isEnding || buff.category == Buff::CATEGORY_CADARUECRECIO ? kLightRed : COLOR_WHITE;
}

/// 0 for what has no bar.
float barOf(const Buff& buff) {
  constexpr float kTempest = 150;
  if (const auto* row = gaugeOf(buff))
    return std::min(std::abs(float(buff.remainTime)) / row->full(), 1.f);
  const int32 seconds = buff.getRemainTime();
  if (buff.category == Buff::CATEGORY_SWORDTEMPEST)
    return std::min(float(seconds), kTempest) / kTempest;
  // The inner division is between whole numbers, so the bar moves in steps of 12 seconds: 35
  // seconds count as 2, which with a limit of 4 is half a bar.
  if (buff.category == Buff::CATEGORY_CADARUECRECIO)
    return std::min(float(seconds / 12) / float(SkillManager::GetCadaruecrecioLimit()), 1.f);
  return 0;
}

// One row. It belongs to a position and not to a buff: when an earlier buff ends, the next one
// moves up into its row, and the remembered values notice that.
class BuffViewDisplayElement : public Component {
 public:
  void SetBuff(const Buff& buff) {
    // Both questions are asked before the test below. Inside its condition the second would be
    // skipped whenever the first is true, and _seconds would keep an old value.
    const bool isNew = _buff.isNew(buff.category, buff.skillID, buff.skillLv);
    const bool isLater = _seconds.isNew(buff.getRemainTime());
    // How full a gauge is depends on skills, too
    if (!isNew && !isLater && !buff.isGauge()) return;
    const int32 value = buff.getRemainValue();
    if (isNew) _name(buff.getCategoryName());
    // A different buff may have the same value and end, so isNew forces the text as well. It
    // stands last so that _shownValue is brought up to date in either case.
    if (_shownValue.isNew(value, buff.endDate) || isNew) _value(buff.getRemainString(value));
    const float bar = barOf(buff);
    const bool isOverheated = buff.category == Buff::CATEGORY_CADARUECRECIO;
    const uint32 color = nameColor(buff);
    _nameColor(Color::argb(color));
    _valueColor(Color::argb(valueColor(buff)));
    _hasBar(bar > 0);
    _bar(bar);
    _barColor(Color::argb(isOverheated ? uint32(COLOR_RED) : color));
  }

  MEMBERS(BuffViewDisplayElement, Component, _name, _value, _nameColor, _valueColor, _hasBar, _bar,
          _barColor)

 private:
  Output<std::string> _name, _value;
  Output<Color> _nameColor, _valueColor, _barColor;
  Output<bool> _hasBar;
  Output<float> _bar;
  Seen<int16, int32, int32> _buff;
  Seen<int32, std::string> _shownValue;
  Seen<int32> _seconds;
};

/// Over the field only what matters now. While the list of menus is open there is room for all, and
/// for what was paid for.
class BuffViewDisplay : public Component {
  MEMBERS(BuffViewDisplay, Component, _row, _paidRow)

 protected:
  // The numbers of copies are fixed here, and Rows::show drops what goes beyond them. The grid's
  // place must be read before onStep first moves it, or the way back would be lost.
  void onCreate() override {
    _grid = _row->object().parent()->find<Grid>();
    _rows.fill(_row, 15);
    _paidRows.fill(_paidRow, 6);
    _belowMap = rectOf(*_grid).position();
  }

  void onStep() override {
    if (!Player::Instance()) return;
    // This and the player's choices below are read before any buff is shown, because show() and
    // matters() go by them.
    _showsAll = isMenuListOpen();
    const auto& chosen = options();
    // A negative choice becomes 0 here; cast to size_t it would be a huge limit.
    _most = size_t(std::max(+chosen.ShowBuffViewNum, 0));
    _lastSeconds = chosen.BuffDrawTime;
    _hasSpecial = chosen.SPBuffGameMainDrawFlag == Options::SETTING_ON;
    // Counting starts afresh in each step. In an island scene nothing is added, so end() hides all
    // rows. Special buffs go first and thus get the few rows over the field before ordinary ones.
    _rows.used = _paidRows.used = 0;
    if (NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_GAME)
      for (const bool isSpecial : {true, false}) showKind(isSpecial);
    _rows.end();
    _paidRows.end();
    const bool isOneColumn = _showsAll || chosen.BuffDrawLayout == 0;
    // One column is measured by the rows the player allows, not by those in use, so the grid
    // doesn't jump as buffs come and go.
    const bool isBeside = !_showsAll && !fitsBelowMap(isOneColumn ? _most : kLines);
    constexpr Vector2 kBesideMap{-444, -172};
    rectOf(*_grid).setPosition(isBeside ? kBesideMap : _belowMap);
    const size_t lines = isBeside ? kLinesBeside : isOneColumn ? _rows.all.size() : kLines;
    _grid->columns = int32((_rows.used + lines - 1) / lines);
  }

 private:
  static constexpr size_t kLines = 3, kLinesBeside = 4;

  struct Rows {
    std::vector<Ref<BuffViewDisplayElement>> all;
    size_t used = 0;
    Seen<size_t> shown;

    // The copies become siblings of the original, which isn't itself among them.
    void fill(const Ref<BuffViewDisplayElement>& original, int count) {
      while (count--) all.push_back(&instantiate(original, original->object().parent()));
    }
    void show(const Buff& buff) {
      if (used < all.size()) all[used++]->SetBuff(buff);
    }
    void end() { showFirst(all, used, shown); }
  };

  /// Large shortcuts come near to the map.
  bool fitsBelowMap(size_t lines) const {
    // A height of 720 with the grid at -200 and 3 lines of 40 leaves 400, which has to be at least
    // the height of the shortcuts.
    const float line = _grid->cell->y + _grid->spacing->y;
    return rectOf(*this).size().y + _belowMap.y - line * float(lines) >= ShortCutIconList::height();
  }

  void showKind(bool isSpecial) {
    for (const auto& buff : SkillManager::getBuffList())
      if (buff->isSpecial() == isSpecial) show(*buff);
    // Gauges come only with the special pass, after the special buffs and before the ordinary
    // ones.
    if (!isSpecial) return;
    for (const auto& row : kGauges)
      if (isShown(row)) show(Buff::ofGauge(row.category, gauge(row.gauge)));
  }

  void show(const Buff& buff) {
    // Charges have rows of their own, so they take none from the others and don't count towards
    // _most.
    if (buff.isCharge()) {
      if (_showsAll) _paidRows.show(buff);
    } else if (_showsAll || matters(buff)) {
      _rows.show(buff);
    }
  }

  bool matters(const Buff& buff) const {
    // Counts the rows of both passes: with a limit of 3 and two taken in the first, one ordinary
    // buff still fits.
    if (_rows.used >= _most) return false;
    return buff.isSpecial() ? _hasSpecial : buff.getRemainTime() < _lastSeconds;
  }

  Ref<BuffViewDisplayElement> _row, _paidRow;  // copied
  Ref<Grid> _grid;                             // in which the rows stand
  Vector2 _belowMap;                           // its usual place
  Rows _rows, _paidRows;
  bool _showsAll = false;

  // The player's choice
  size_t _most = 0;        // rows over the field
  int32 _lastSeconds = 0;  // of a buff that is shown there
  bool _hasSpecial = true;
};

}  // namespace
}  // namespace morva
