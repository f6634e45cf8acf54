/*
 * Keeps the numbers, words and texts that float over a scene, lets them age by the frame's time in
 * onStep, and paints them when the layer asks. The free functions at the end look up the scene's
 * display, hand it a unit, and do nothing where there is none. Painting leaves the clocks alone:
 * it asks NumberMotion where a part stands at the unit's present time.
 */
#include "presentation/overlay/number_display.h"

#include "bridge/options.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/object/scene.h"
#include "foundation/text.h"

namespace morva {
namespace {

const auto placedNumberDisplay = inScenes<NumberDisplay>("Game", "Island", "EffectStage");

// The option is a plain integer, so a value that is no known range, such as 3, counts as
// DRAWRANGE_NON.
uint8 chosenRange() {
  const int32 chosen = options().OthersPlayerDamageDispType;
  const bool isKnown =
      chosen == DRAWRANGE_Player || chosen == DRAWRANGE_Party || chosen == DRAWRANGE_Other;
  return isKnown ? uint8(chosen) : uint8(DRAWRANGE_NON);
}

/// What is dark itself stands out by a light edge.
Color outlineOf(Color color) {
  // Green weighs most and blue least. Pure blue, as in COLOR_MPRECOVER, comes to .11 and gets a
  // white edge; pure red comes to .3 and gets a black one.
  const float light = .3f * color.r + .59f * color.g + .11f * color.b;
  return light < .2f ? Color{1, 1, 1} : Color{0, 0, 0};
}

}  // namespace

void NumberDisplay::onCreate() {
  Singleton::onCreate();
  _layer = OverlayLayer::create(object(), OverlayLayer::NUMBERS,
                                [this](auto& painter, auto& view) { paint(painter, view); });
}

// A range given by SetDrawFlag wins for good; until then the option is read anew at each call, so
// a change takes effect at once.
uint8 NumberDisplay::GetDrawFlag() const { return _range ? *_range : chosenRange(); }

NumberDisplay::Shown NumberDisplay::shownNow() {
  Ref<NumberDisplay> display;
  return TryGetInstance(display, true) ? display->shown : Shown{};
}

void NumberDisplay::SetTreasureObj(std::optional<Vector3> place) {
  _treasure = place;
  // Needed when the mark is taken away: with nothing else afloat onStep returns early, and the old
  // mark would stay in the picture.
  _layer->changed();
}

void NumberDisplay::add(const FloatingNumber& number) {
  // Ranges grow with distance from the player. With DRAWRANGE_Party (2) chosen, a number of range
  // 1 passes and one of range 15 is dropped here for good.
  if (number.range > GetDrawFlag()) return;
  Unit unit{.kind = number.word.empty() ? NumberKind::Digits : NumberKind::Word,
            .at = number.at,
            .color = number.color,
            .pulse = number.pulse,
            .pulseTime = number.pulseTime,
            .time = number.delay + NumberMotion::START_TIME,
            .drift = NumberDrift::random(number.shakes)};
  if (number.word.empty())
    unit.digits = std::to_string(number.number);
  else
    unit.lines.emplace_back(number.word, float(NumberMotion::kFontSize));
  // Counts characters, the minus too, because isOver() grants 100 ms for each. "-12" has length 3
  // and is removed once its clock is below -300.
  unit.length = number.word.empty() ? int32(unit.digits.size()) : textLength(number.word);
  _units.push_back(std::move(unit));
}

// Unlike add(), this asks for no range. "Lv MAX" over "EXP 50" has length 2 + 6 + 6 = 14, so the
// lines stay until the clock is below -1400.
void NumberDisplay::addExperience(Vector3 at, std::vector<std::string> lines, int32 delay,
                                  uint32 color) {
  Unit unit{.kind = NumberKind::Experience,
            .at = at,
            .color = color,
            .time = delay + NumberMotion::START_TIME,
            .length = 2 * (int32(lines.size()) - 1)};  // between two lines stand two characters
  for (auto& line : lines) {
    unit.length += textLength(line);
    unit.lines.emplace_back(line, float(NumberMotion::kExperienceSize));
  }
  _units.push_back(std::move(unit));
}

void NumberDisplay::onStep() {
  // Counted before anything is erased, so the step that removes the last unit still asks for a
  // repaint, and the unit vanishes.
  if (!count() && !_treasure) return;
  _layer->changed();
  const int32 passed = clock().frameMilliseconds();
  std::erase_if(_texts, [&](CharDisplay& text) { return !text.pass(passed); });
  // The condition also moves the clock, which works because erase_if calls it exactly once for
  // each unit.
  std::erase_if(_units, [&](Unit& unit) {
    unit.time -= passed;
    return NumberMotion::isOver(unit.time, unit.length);
  });
}

// Made at first use and then shared by all numbers, which is why colour and place are given only
// when painting. Takes nothing but '0' to '9' and '-'.
PrintedText& NumberDisplay::digit(char character) {
  auto& printed = character == '-' ? _digits.back() : _digits[size_t(character - '0')];
  if (!printed)
    printed = std::make_unique<PrintedText>(std::string_view(&character, 1),
                                            float(NumberMotion::kFontSize));
  return *printed;
}

void NumberDisplay::paint(const Painter& painter, const OverlayView& view) {
  if (!shown.all) return;
  if (auto over = _treasure ? view.at(*_treasure) : std::nullopt) {
    constexpr Color kGold{1, .82f, .25f};
    constexpr Vector2 kAbove{0, 90};
    if (!_treasureMark) _treasureMark = std::make_unique<PrintedText>("▼", 64);
    _treasureMark->paint(painter, *over + kAbove, {kGold});
  }
  for (auto& unit : _units) {
    const auto over = view.at(unit.at);
    if (!over) continue;
    const Color color = unit.pulse
                            ? NumberMotion::pulse(unit.color, unit.pulse, unit.time, unit.pulseTime)
                            : Color::argb(unit.color);
    const int32 parts = int32(unit.digits.empty() ? unit.lines.size() : unit.digits.size());
    for (int32 i = 0; i < parts; ++i) {
      const auto place = NumberMotion::placeOf(unit.kind, unit.time, unit.length, i, unit.drift);
      // Digits begin one after the other, so a hidden part says nothing about the rest.
      if (!place) continue;
      auto& text = unit.digits.empty() ? unit.lines[size_t(i)] : digit(unit.digits[size_t(i)]);
      text.paint(painter, *over + *place, {color, outlineOf(color)});
    }
  }
  for (auto& text : _texts)
    if (auto over = text.isShown() ? view.at(text.place()) : std::nullopt)
      text.paint(painter, *over);
}

void SetNumber(const FloatingNumber& number) {
  if (auto display = existing<NumberDisplay>()) display->add(number);
}

void SetNumber_BattleDamage(const DamageNumber& damage) {
  // A critical hit outranks a clean one in colour; a hit that is both swings between the two
  // colours.
  const bool isBoth = damage.isCritical && damage.isCleanHit;
  SetNumber({.at = damage.at,
             .number = damage.number,
             .color = damage.isCritical   ? COLOR_DMG_CRITICAL
                      : damage.isCleanHit ? COLOR_DMG_CLEANHIT
                                          : COLOR_DMG_NORMAL,
             .delay = damage.delay,
             .range = damage.range,
             .shakes = damage.shakes,
             .pulse = isBoth ? uint32(COLOR_DMG_CLEANHIT) : 0});
}

void AddNumberExp(Vector3 at, int32 value, bool isGainEXP, int32 delay, uint32 color) {
  auto display = existing<NumberDisplay>();
  if (!display) return;
  std::vector<std::string> lines{fmt::format("EXP {}", value)};
  // The first line stands highest, as placeOf() lowers each line by its index.
  if (!isGainEXP) lines.insert(lines.begin(), "Lv MAX");
  display->addExperience(at, std::move(lines), delay, color);
}

}  // namespace morva
