/*
 * Loads a placed thing from its packet, keeps its pose and plays its animation. _pose is where it
 * is now, while _accepted is what packet() reports, so a thing can be carried about without
 * altering the layout. Changes of the pose go through place(), which works out the position on the
 * ground; update() then slides towards a goal, advances the animation and draws. What a touch
 * does, and how the animation goes on, depends on the ThingType found for its kind.
 */
#include "island/things/island_object.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/task/waits.h"
#include "foundation/ground_plane.h"
#include "gfx/archives/native_unzip.h"
#include "island/farm/growing_plant.h"
#include "state/island_settings.h"
#include "world/area/area_manager.h"
#include "world/camera_heading.h"

namespace morva {
namespace {

constexpr float kHighest = 25.4f, kHighestFitting = 4, kFloating = .2f;

// A type that isn't listed gets kOrdinary. The search takes the first match, so a second row for a
// type would have no effect.
constexpr ThingType kTypes[] = {
    {13, ThingType::ALWAYS},
    {IslandObject::BILLBOARD, ThingType::ALWAYS},
    {16, ThingType::ONCE, ThingType::NEAR},
    {17, ThingType::ALWAYS},
    {IslandObject::CELESTIAL_SPHERE, ThingType::ALWAYS, ThingType::HIDDEN, true},
    {IslandObject::CHEST, ThingType::OPENS, ThingType::NEAR},
    {IslandObject::SELLER, ThingType::ONCE, ThingType::NEAR},
    {IslandObject::PLANTER, ThingType::STILL, ThingType::HIDDEN, true},
    {IslandObject::HOUSE, ThingType::STILL, ThingType::NEAR, true},
    {IslandObject::PET_HOUSE, ThingType::ALWAYS, ThingType::NEAR, true},
    {IslandObject::TRAINING_HOUSE, ThingType::STILL, ThingType::NEAR, true},
    {IslandObject::MONEY_BOX, ThingType::STILL, ThingType::NEAR},
    {IslandObject::WALL, ThingType::STILL, ThingType::HIDDEN, false, .94f},
    {IslandObject::PILLAR, ThingType::STILL, ThingType::HIDDEN, false, .959f},
    {IslandObject::DOOR, ThingType::OPENS, ThingType::NEAR, false, .94f},
    {200, ThingType::LOOP, ThingType::NEAR},
    {201, ThingType::STEPS, ThingType::NEAR},
};
constexpr ThingType kOrdinary{0};

bool isWall(Vector2 at) {
  // Without an area there are no walls, and groundAt() gives 0.
  const auto area = AreaManager::Instance();
  return area && area->ground.getHeight(at) >= kWallHeight;
}
/// Whatever is in the way there.
float groundAt(Vector2 at) {
  const auto area = AreaManager::Instance();
  return area ? area->ground.getFileHeight(at.x, at.y) : 0;
}

}  // namespace

const ThingType& ThingType::of(int32 type) {
  const auto found = std::ranges::find(kTypes, type, &ThingType::type);
  return found == std::end(kTypes) ? kOrdinary : *found;
}

bool ThingType::mayStand(const ItemDB& kind, bool isIndoors) {
  // Indoors the table decides, outdoors the kind itself: parts of a house can't stand there.
  return isIndoors ? !of(kind.type).isOutdoors : !IslandObject::isHousePart(kind.type);
}

// False when the kind or its model is missing; the thing is then not set up and must not be used.
// The sides have to be known before place(), and the pose must be placed before it is accepted and
// drawn.
bool IslandObject::load(const ArangeObjectPacket& packet) {
  _packet = packet;
  _kind = FindIslandItemData(packet.itemID);
  if (!_kind || _kind->model < 0) return false;
  _habits = &ThingType::of(getObjType());
  // One number holds three bytes: 0x020103 means width 2, height type 1 and depth 3. A side of 0
  // becomes 1, so that the thing covers at least one cell.
  _width = std::max(_kind->attack >> 16 & 0xFF, 1), _depth = std::max(_kind->attack & 0xFF, 1);
  _heightType = _kind->attack >> 8 & 0xFF;

  const int32 pack = _kind->level & 0xFFFF;
  const auto zipPath = fmt::format("land/pack_{}.zip", pack);
  const auto name = [&](int32 number) {
    return fmt::format("pack_{}/{}_{}", pack, isHousePart() ? "part" : "obj", number);
  };
  const auto scene = name(_kind->model) + ".d4d", figure = name(_kind->model) + ".mbac",
             motion = name(_kind->model) + ".mtra";
  // A scene comes as one file. Otherwise figure and texture are loaded apart, and just a door gets
  // a motion file.
  const bool isWhole = NativeUnzip::checkZipedFile(zipPath, scene);
  const int32 frames =
      isWhole ? loadD4DMBACZip(zipPath, scene, 0, 0, object().parent())
              : loadMbackBmpMtraZip(zipPath, figure, name(_kind->texture) + ".bmp",
                                    getObjType() == DOOR ? motion : "", object().parent());
  if (!McModel && !m3GModel) {
    logError("there is no model of island thing {} in {}", packet.itemID, zipPath);
    return false;
  }
  constexpr int32 kUnits = 15;
  // Time runs in 15 units a frame, counted from 0: 11 frames end at 150.
  m_maxFrame = frames == kSceneFrames ? 0 : (frames - 1) * kUnits;  // a scene moves by itself
  m_repeatFlag = _habits->motion == ThingType::ALWAYS ? REPEAT : ONCE;
  if (m3GModel) SetAutoAnim(true);
  if (_habits->motion == ThingType::ALWAYS) _animation = PLAY;
  SetRenderType(islandSettings().drawsLater(item()) ? RenderType::ISLAND_DRAWLATER_OBJECT
                                                    : RenderType::ISLAND_OBJECT);
  m_scale.y = _habits->tallness;
  readHeights();

  // The packet has the height in tenths, so 12 is 1.2. What floats is lifted to at least .2.
  const float least = islandSettings().floats(item()) ? kFloating : 0;
  _pose = {{float(packet.x), float(packet.z)},
           std::max(float(packet.y) / 10, least),
           float(packet.angle)};
  place();
  accept();
  update();
  if (getObjType() == PLANTER) object().add<GrowingPlant>();
  return true;
}

/// Its sides replace those that the master data tell.
void IslandObject::readHeights() {
  const int32 pack = _kind->level & 0xFFFF;
  const auto zipPath = fmt::format("land/pack_{}.zip", pack);
  const auto read = [&](const std::string& end) {
    const auto name = fmt::format("pack_{}/map_{}{}.bin", pack, _kind->model, end);
    if (!NativeUnzip::checkZipedFile(zipPath, name)) return false;
    const auto file = NativeUnzip::getZipedFile(zipPath, name);
    if (!file || file->empty()) return false;
    _heights.push_back(ScriptHeight::read(*file));
    return true;
  };
  try {
    if (!read("")) return;
    _width = _heights[0].m_width, _depth = _heights[0].m_height;
    _heightType = ONESELF;
    for (int32 layer = 0; read(fmt::format("_{}", layer));) ++layer;
  } catch (const DataError& error) {
    logError("the heights of island thing {}: {}", item(), error.what());
  }
}

ArangeObjectPacket IslandObject::packet() const {
  auto packet = _packet;
  packet.x = int16(_accepted.at.x), packet.z = int16(_accepted.at.y);
  // Back to tenths. Rounding matters, as a float such as 1.2 times 10 may lie just below 12 and
  // would be cut to 11.
  packet.y = int16(std::lround(_accepted.raised * 10));
  packet.angle = int16(_accepted.yaw);
  if (const auto* planter = planterOf(*this)) packet.childUuid = planter->seed;
  return packet;
}

// Where it is

void IslandObject::setPose(const Pose& pose) {
  _pose = pose;
  // An old goal would make update() slide the thing away from its new pose.
  _goal.reset();
  place();
}

void IslandObject::resize(int32 width, int32 depth) {
  _width = width, _depth = depth;
  place();
}

/// Whenever anything of it changed: most things never move.
void IslandObject::place() {
  const auto cells = footprint();
  // An odd side has its middle half a cell further: a width of 3 at cell 5 covers 4 to 6, with its
  // middle at 5.5. A width of 2 covers 4 and 5, with its middle at 5.
  const Vector2 middle{cells.width % 2 ? .5f : 0, cells.depth % 2 ? .5f : 0};
  const Vector2 foot = _pose.at + _stroll.offset, at = foot + middle;
  const float ground = groundAt(foot);
  // For a fitting, high ground is the wall on which it hangs, so its height counts from 0 there.
  _place = {at.x, _pose.raised + (isFitting() && ground > kHighestGround ? 0 : ground), at.y};
  m_rotation.y = _pose.yaw;
}

IslandObject::Cells IslandObject::footprint() const {
  // At 90 and 270 degrees the sides change places; at 0 and 180 they don't.
  const bool isAside = int32(_pose.yaw) / 90 % 2 != 0;
  const int32 width = isAside ? _depth : _width, depth = isAside ? _width : _depth;
  const Vector2 cell = cellOf(_pose.at);
  return {int32(cell.x) - width / 2, int32(cell.y) - depth / 2, width, depth};
}

std::vector<ScriptHeight> IslandObject::ownHeights() const {
  // Turned as a copy, so that _heights stays as read and turns don't add up.
  auto heights = _heights;
  const Vector2 cell = cellOf(_pose.at);
  for (auto& layer : heights) {
    layer.rotate(360 - int32(_pose.yaw));  // yaws run the other way
    layer.m_centerX = int32(cell.x), layer.m_centerY = int32(cell.y);
  }
  return heights;
}

// Being placed

void IslandObject::push(Vector2 step) {
  _goal.reset();
  const Vector2 to = _pose.at + step;
  // If the whole step ends in a wall, each direction is tried alone, so the thing slides along the
  // wall. If these are blocked too, it stays.
  for (const Vector2 next : {to, Vector2{_pose.at.x, to.y}, Vector2{to.x, _pose.at.y}})
    if (!isWall(cellOf(next))) {
      _pose.at = next;
      return place();
    }
}

void IslandObject::settle() {
  // Called in each frame without input; the goal found first holds until a push or a new pose
  // clears it.
  if (_goal) return;
  _goal = cellOf(_pose.at);
  if (isFitting()) return;
  constexpr Vector2 kSides[] = {{1, 0}, {-1, 0}, {0, 1},  {0, -1},
                                {1, 1}, {1, -1}, {-1, 1}, {-1, -1}};
  // As long as the goal lies in a wall, the next spot around is tried, near ones first. If none is
  // free, the last one tried remains.
  for (float distance : {.5f, 1.f, 1.5f, 3.f})
    for (const Vector2 side : kSides)
      if (isWall(*_goal)) _goal = cellOf(_pose.at + side * distance);
}

void IslandObject::turn(float degrees) {
  // Adding 360 keeps the result from being negative: 0 turned by -90 gives 270.
  _pose.yaw = std::fmod(_pose.yaw + degrees + 360, 360.f);
  place();
}

void IslandObject::raise(float by) {
  const float least = islandSettings().floats(item()) ? kFloating : 0;
  _pose.raised = std::clamp(_pose.raised + by, least, isFitting() ? kHighestFitting : kHighest);
  place();
}

// By itself

void IslandObject::wander(int32 milliseconds) {
  // Entry 0 stands for resting and isn't read as a way; 1 to 8 are the directions drawn below.
  constexpr float kDirections[] = {0, 180, 0, 270, 90, 225, 315, 135, 45};
  constexpr float kSteps[] = {.06f, .01f, .03f, .06f};  // by bits 1 and 2 of its mode
  const uint32 mode = _kind->flag & 0x7FFFFFFF;
  if (mode == 0) return;
  auto& [offset, direction, left] = _stroll;
  if (left > 0) {
    left -= milliseconds;
  } else {
    direction = randomFraction() < .3f ? 0 : 1 + int32(randomFraction() * 8);
    left = int32(randomFraction() * (direction ? 3000 : 2000));
  }
  if (direction == 0) return;
  // Mode 5 is 101 in binary, its bits 1 and 2 give 2, and the step is .03. It is taken once a
  // call, whatever the time passed.
  const Vector3 way = wayOf(kDirections[direction]) * kSteps[mode >> 1 & 3];
  const Vector2 next = offset + Vector2{way.x, way.z};
  // The stroll has its own offset, so _pose and the layout don't change with it.
  if (!isWall(_pose.at + next)) offset = next;
  place();
  // Has to follow place(), which sets the rotation to the yaw of the pose.
  m_rotation.y = kDirections[direction];
}

void IslandObject::update() {
  constexpr float kSlide = .1f;  // of a cell, at most, in each frame
  if (_goal) {
    const Vector2 way = *_goal - _pose.at;
    // From .25 away it takes three frames: .1, .1 and the rest. Short ways end exactly at the
    // goal, which also avoids dividing by 0. The goal isn't cleared, so settle() doesn't look for
    // another.
    _pose.at = length(way) <= kSlide ? *_goal : _pose.at + way * (kSlide / length(way));
    place();
  }
  m_position = _place + aside;
  if (getObjType() == BILLBOARD) m_rotation.y = cameraYaw() - 180;
  if (_animation != REST && _animation != OPEN) {
    animate(clock().frameMilliseconds());
    Objectmbac::islupdate();
  }
  Object3D::push();
}

/// A tenth of a second for each frame of its action.
void IslandObject::animate(int32 milliseconds) {
  // 100 milliseconds make 15 units, one frame, so 150 units last a second. When closing, the step
  // is negative and the end is at 0.
  const float step = float(milliseconds) * 15 / 100;
  const bool isAtEnd = m_animeTime >= float(m_maxFrame);
  m_animeSpeed = _animation == CLOSING ? -step : step;
  if (_animation == PLAY && isAtEnd && _habits->motion == ThingType::LOOP) m_animeTime = 0;
  if (_animation == PLAY && isAtEnd && _habits->motion == ThingType::STEPS) {
    // Odd actions lead from one state to the next: 1 goes on to 2, and 3 back to 0. Even ones
    // repeat until touch() starts the following odd one.
    if (getAnimIndex() % 2) setAnimIndex((getAnimIndex() + 1) % 4);
    m_animeTime = 0;
  }
  if ((_animation == PLAY && isAtEnd && _habits->motion == ThingType::ONCE) ||
      (_animation == LAST_ROUND && isAtEnd) || (_animation == CLOSING && m_animeTime <= 0))
    _animation = REST;
  if (_animation == OPENING && isAtEnd) _animation = OPEN;
}

Task<> IslandObject::appear() {
  constexpr float kSeconds = .6f;
  // Kept because m_scale may not be 1 in each direction. The loop stops short of the full size, so
  // it is set once more at the end.
  const Vector3 whole = m_scale;
  for (float time = 0; time < kSeconds; time += clock().frameSeconds()) {
    m_scale = whole * (time / kSeconds);
    co_await nextFrame(whileAlive());
  }
  m_scale = whole;
}

Task<> IslandObject::vanish() {
  constexpr float kSeconds = .3f;
  const Vector3 whole = m_scale;
  for (float time = 0; time < kSeconds; time += clock().frameSeconds()) {
    m_scale = whole * (1 - time / kSeconds);
    // Draws here itself, without relying on update(), until the thing is destroyed.
    Object3D::push();
    co_await nextFrame(whileAlive());
  }
  destroy(Ref<SceneObject>(object()));
}

void IslandObject::touch() {
  const bool rests = _animation == REST;
  switch (_habits->motion) {
    case ThingType::ONCE:
      if (rests) m_animeTime = 0, _animation = PLAY;
      break;
    case ThingType::LOOP:
      // A second touch doesn't stop the loop at once; the round is played to its end.
      _animation = rests ? PLAY : LAST_ROUND;
      break;
    case ThingType::STEPS:
      if (getAnimIndex() % 2) break;
      setAnimIndex(getAnimIndex() + 1);
      m_repeatFlag = ONCE;  // a figure without a fourth action has lost it
      m_animeTime = 0, _animation = PLAY;
      break;
    case ThingType::OPENS:
      // While it is still opening or closing, a touch does nothing.
      if (rests || isOpen()) _animation = rests ? OPENING : CLOSING;
      break;
    default:
      break;
  }
}

void IslandObject::hurry() {
  // Moves just the time; the next animate() sees the end reached and changes the state to OPEN or
  // REST.
  if (_animation == OPENING) m_animeTime = float(m_maxFrame);
  if (_animation == CLOSING) m_animeTime = 0;
}

}  // namespace morva
