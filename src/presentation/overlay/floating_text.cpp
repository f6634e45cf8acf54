/*
 * Queues motion commands in a text and plays them step by step. pass() moves the running step's
 * commands on and has apply() work out offset, size, alpha and visibility, which paint() then
 * uses. Motions count from the saved state, which changes only when one ends.
 */
#include "presentation/overlay/floating_text.h"

#include "engine/base/numbers.h"
#include "engine/object/existing.h"
#include "presentation/overlay/number_display.h"
#include "world/surroundings.h"

namespace morva {
namespace {
constexpr float kTextSize = 36, kUsualSize = 12;
}

CharDisplay::CharDisplay(Vector3 place, std::string_view text, uint32 color, int32 size)
    : _text(text, kTextSize), _place(place), _color(Color::argb(color)) {
  // Both states get the size, since scaling starts from the saved one.
  _now.size = _saved.size = float(size);
}

CharDisplay&& CharDisplay::add(Command::Type type, Vector2 target, int32 wait, int32 time) {
  // The time starts below 0 by the wait: with a wait of 200 and frames of 50, the fifth frame is
  // the first to show an effect.
  _commands.push_back({type, _adding, -wait, time, target});
  return std::move(*this);
}

CharDisplay&& CharDisplay::AddMotionMove(float x, float y, int32 wait, int32 time) {
  return add(Command::Move, {x * 4, -y * 3}, wait, time);
}

CharDisplay&& CharDisplay::AddMotionDistanceMove(float x, float y, int32 wait, int32 time) {
  constexpr float kNear = 5;
  // Measured once, when the command is added. At 20 from the player the divisor is 4, so a y of
  // -10 becomes -2, which is 6 units up; within 5 nothing is taken off.
  const float farther = length(surroundings().player() - _place) / kNear;
  if (farther > 1) x = std::trunc(x / farther), y = std::trunc(y / farther);
  return AddMotionMove(x, y, wait, time);
}

CharDisplay&& CharDisplay::AddMotionScale(float size, int32 wait, int32 time) {
  return add(Command::Scale, {size, 0}, wait, time);
}

CharDisplay&& CharDisplay::AddMotionAlpha(int32 alpha, int32 wait, int32 time) {
  return add(Command::Alpha, {float(alpha), 0}, wait, time);
}

CharDisplay&& CharDisplay::AddMotionShow(bool shown, int32 wait) {
  return add(Command::Show, {float(shown), 0}, wait, 0);
}

CharDisplay&& CharDisplay::Next() {
  ++_adding;
  return std::move(*this);
}

void CharDisplay::apply(const Command& command) {
  // A duration of 0 is complete at once, which also avoids dividing by it.
  const float part =
      command.duration > 0 ? std::min(float(command.time) / float(command.duration), 1.f) : 1;
  const bool ends = command.time >= command.duration;
  switch (command.type) {
    case Command::Move: {
      const Vector2 way = command.target * part;
      _now.offset = _saved.offset + Vector2{std::trunc(way.x), std::trunc(way.y)};
      if (ends) _saved.offset = _now.offset;
      break;
    }
    case Command::Scale:
      _now.size = std::lerp(_saved.size, command.target.x, part);
      if (ends) _saved.size = _now.size;
      break;
    case Command::Alpha:
      _now.alpha = std::clamp(std::lerp(_saved.alpha, command.target.x, part), 0.f, 255.f);
      if (ends) _saved.alpha = _now.alpha;
      break;
    case Command::Show:
      _shown = command.target.x > 0;
  }
}

bool CharDisplay::pass(int32 milliseconds) {
  bool isBusy = false;
  std::erase_if(_commands, [&](Command& command) {
    if (command.step != _running) return false;
    isBusy = true;
    command.time += milliseconds;
    if (command.time <= 0) return false;
    apply(command);
    return command.time >= command.duration;
  });
  // The call in which a step's last command ends still returns here. The next call finds none of
  // that step and only counts on, so a change of step takes one call in which nothing moves.
  if (isBusy) return true;
  if (_commands.empty()) return false;
  ++_running;
  return true;
}

void CharDisplay::paint(const Painter& painter, Vector2 at) {
  _text.paint(painter, at + _now.offset,
              {_color.withAlpha(_now.alpha / 255), {0, 0, 0, 1}, _now.size / kUsualSize});
}

void ShowFloatingText(CharDisplay&& text) {
  if (auto display = existing<NumberDisplay>()) display->add(std::move(text));
}

}  // namespace morva
