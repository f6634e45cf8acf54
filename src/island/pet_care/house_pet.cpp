/*
 * Decides once a frame what a pet in its house does, moves it over the floor and plays the fitting
 * animation. live() picks the behaviour, which changes _deed and _at, and then carries _at over to
 * the figure's position in the world. Longer ways are set by go() and used up by hasArrived(), a
 * frame's step at a time, while strolling moves _at directly.
 */
#include "island/pet_care/house_pet.h"

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/task/waits.h"
#include "foundation/ground_plane.h"
#include "foundation/local_time.h"
#include "presentation/overlay/floating_text.h"

namespace morva {
namespace {

constexpr float kSpeed = 3;  // cells a second

// The hours since midnight decide: 05:59 is hour 5 and still night, 21:59 is hour 21 and still
// day.
bool isNight() {
  const auto now = localNow();
  const auto hour = floor<std::chrono::hours>(now) - floor<std::chrono::days>(now);
  return hour < std::chrono::hours(6) || hour >= std::chrono::hours(22);
}

/// Black ones over white ones, which show as their edges.
constexpr struct Snore {
  uint32 color;
  int32 size;
  Vector2 offset;
} kSnores[] = {
    {0xFFFFFFFF, 11, {-10, -41}}, {0xFF000000, 10, {-10, -40}}, {0xFFFFFFFF, 14, {-18, -54}},
    {0xFF000000, 14, {-18, -53}}, {0xFFFFFFFF, 19, {-26, -73}}, {0xFF000000, 18, {-25, -72}},
};

}  // namespace

void HousePet::moveIn(const PetBaseStatusPacket& pet, std::shared_ptr<const PetHouseFloor> floor,
                      Vector2 at) {
  about = pet;
  _floor = std::move(floor);
  _at = at;
  showFigure(object().parent());
}

std::optional<size_t> HousePet::tool() const {
  return _deed == TRAIN ? std::optional(_tool) : std::nullopt;
}

void HousePet::live(bool isInTraining) {
  if (_deed == OBEY)
    hasArrived();
  else if (isNight())
    sleep();
  else if (isInTraining && !_floor->tools.empty())
    train();
  else
    stroll();
  // Over a cell that counts as wall it keeps the height it had, rather than jump on top of it. The
  // y of a place on the floor is the z of the world.
  if (_floor->isFree(_at)) m_position.y = kHouse.y + _floor->height(_at);
  m_position.x = kHouse.x + _at.x, m_position.z = kHouse.z + _at.y;
  if (_deed == SLEEP)
    m_animeSpeed = 0, update();
  else
    passFrame();
}

// On its way

void HousePet::go(Vector2 to, Deed deed) {
  // Where no way leads, the way is empty, and hasArrived() then says at once that it is there.
  _way = _floor->way(_at, to);
  _deed = deed;
}

// Moves it by one frame along the way. What is left of the step at a corner goes into the next
// stretch: with a step of .15 and a corner .05 away, .1 remains for what follows. On the very spot
// of a corner there is no direction, so it keeps its yaw.
bool HousePet::hasArrived() {
  float step = kSpeed * clock().frameSeconds();
  while (!_way.empty()) {
    const Vector2 left = _way.front() - _at;
    m_rotation.y = left == Vector2{} ? m_rotation.y : yawOf(left);
    if (length(left) > step) {
      _at += left * (step / length(left));
      play(WALK);
      return false;
    }
    step -= length(left);
    _at = _way.front();
    _way.erase(_way.begin());
  }
  play(STOP);
  return true;
}

Task<> HousePet::walk(Vector2 to, CancelToken token) {
  go(to, OBEY);
  // live() does the walking, so this ends only while frames go on. It watches the way itself: a
  // second walk() replaces it, and the first then ends with the second.
  co_await until([self = Ref(this)] { return !self || self->_way.empty(); }, token);
}

// What it does by itself

void HousePet::sleep() {
  // Sets out once; in later frames the deed is already GO_TO_BED or SLEEP, and a new way would
  // only be sought again.
  if (_deed != GO_TO_BED && _deed != SLEEP) go(_floor->bed, GO_TO_BED);
  if (_deed == GO_TO_BED && !hasArrived()) return;
  _deed = SLEEP;
  play(STOP);
  m_rotation.y = 180;
  snore();
}

void HousePet::snore() {
  constexpr int32 kBreath = 500;  // milliseconds
  _untilBreath -= clock().frameSeconds();
  if (_untilBreath > 0) return;
  _untilBreath = float(kBreath) / 1000;
  for (const auto& [color, size, offset] : kSnores)
    ShowFloatingText(CharDisplay(m_position, "Z", color, size)
                         .AddMotionMove(offset.x, offset.y, 0, 0)
                         .AddMotionShow(true, 0)
                         .Next()
                         .AddMotionMove(0, -10, 0, kBreath));
}

void HousePet::train() {
  constexpr float kInterval = 6, kPause = .31f;
  _untilChoice -= clock().frameSeconds();
  const bool isAtTool = _deed == GO_TO_TOOL || _deed == TRAIN;
  if (_untilChoice <= 0) {
    _untilChoice = kInterval;
    const auto tool = size_t(randomBetween(0, int32(_floor->tools.size())));
    // Until the next choice it strolls. Otherwise it sets out for the drawn tool, unless that is
    // the one it is already at or on its way to. The six seconds include the way there.
    if (randomFraction() < kPause)
      _deed = STROLL;
    else if (!isAtTool || tool != _tool)
      _tool = tool, go(_floor->tools[tool].at, GO_TO_TOOL);
  }
  if (_deed == TRAIN || (_deed == GO_TO_TOOL && hasArrived())) {
    using Tool = PetHouseFloor::Tool;
    const auto& [kind, at, yaw] = _floor->tools[_tool];
    _deed = TRAIN;
    m_rotation.y = yaw;
    play(kind == Tool::RUN ? WALK : kind == Tool::ATTACK ? ATTACK : STOP);
  } else if (_deed != GO_TO_TOOL) {
    stroll();
  }
}

void HousePet::stroll() {
  constexpr float kRest = .36f, kShort = 1 / 3.f;
  _deed = STROLL;
  auto& [yaw, left] = _stroll;
  const auto at = [this](float direction, float distance) {
    const Vector3 way = wayOf(direction) * distance;
    return _at + Vector2{way.x, way.z};
  };
  left -= clock().frameSeconds();
  if (left <= 0) {
    // Standing still is among the choices, so the list is never empty, even when walls are all
    // around.
    std::vector<std::optional<float>> free{std::nullopt};
    for (float direction = 0; direction < 360; direction += 45)
      if (_floor->isFree(at(direction, 1))) free.emplace_back(direction);
    yaw = randomFraction() < kRest ? std::nullopt
                                   : free[size_t(randomBetween(0, int32(free.size())))];
    // At 3 cells a second these times make one cell or two, which is why a direction is tested one
    // cell ahead above.
    left = randomBetween(0, 3) < 2 ? kShort : 2 * kShort;
  }
  // The second cell wasn't tested when the direction was chosen. Before a wall it stands until the
  // time is up.
  if (yaw && !_floor->isFree(at(*yaw, kSpeed * clock().frameSeconds()))) yaw.reset();
  if (yaw) _at = at(*yaw, kSpeed * clock().frameSeconds()), m_rotation.y = *yaw;
  play(yaw ? WALK : STOP);
}

}  // namespace morva
