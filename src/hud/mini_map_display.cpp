/*
 * Shows the area's map small or big, lays the marks over it and turns a drag on it into a goal to
 * walk to. A new area goes through ResetMiniMap(), which renews picture, names and cell size;
 * changes of menus and log go through UpdateMiniMapDisplay(), which also shrinks the map when room
 * runs out. onLateStep() then moves the marks and the goal in each frame. Places are in cells of
 * the area throughout.
 */
#include "hud/mini_map_display.h"

#include "battle/monster_manager.h"
#include "battle/treasure.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "foundation/numbers.h"
#include "hud/field_only.h"
#include "hud/menu_list_display.h"
#include "hud/text_log_display.h"
#include "state/customer.h"
#include "state/script_marks.h"
#include "state/settings/feature_config.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr Vector2 kFingersWidth{0, 60};  // so that the finger doesn't hide the goal

// At least 1 each way, because ResetMiniMap() divides by both.
Vector2 sizeOfArea() {
  const auto area = AreaManager::Instance();
  return {std::max(area->MiniMapSizeWidth(), 1.f), std::max(area->MiniMapSizeHeight(), 1.f)};
}

// Height doesn't matter on the map: the world's z becomes the map's y.
constexpr Vector2 cellOf(Vector3 place) { return {place.x, place.z}; }

/// One at a border isn't to be seen yet.
void showAll(MapMarks& marks, const PlaceMarks& all) {
  std::vector<Vector2> places;
  std::vector<uint8> kinds;
  // A zero in either coordinate leaves the mark out. Place and kind are added together, so both
  // lists stay equally long, as MapMarks needs.
  for (const auto& [x, z, kind] : all)
    if (x != 0 && z != 0) places.push_back({float(x), float(z)}), kinds.push_back(kind);
  marks.show(places, kinds);
}
void showOne(MapMarks& marks, Vector3 place, bool isShown = true) {
  const Vector2 cell = cellOf(place);
  // The span has length 1 or 0; an empty one removes the mark that was shown before.
  marks.show({&cell, size_t(isShown)});
}

/// What somebody is to the player, by Vicinage::Type: the first that holds.
std::vector<uint32> colorsOfPeople() {
  std::vector<uint32> colors;
  // The type is a set of flags, so each combination gets an entry of its own. Somebody in both
  // party and guild has the party's colour, as it is asked first; a type with none of the three
  // flags is white.
  for (int type = 0; type < 2 * Vicinage::BLACKLIST; ++type)
    colors.push_back(type & Vicinage::PT       ? 0xFF28B4FA
                     : type & Vicinage::GUILD  ? 0xFF28DC6E
                     : type & Vicinage::FRIEND ? 0xFFFFD36B
                                               : 0xFFFFFFFF);
  return colors;
}

}  // namespace

void MiniMapDisplay::onCreate() {
  Singleton::onCreate();
  const auto changed = [this] { UpdateMiniMapDisplay(); };
  onMenusChange(_listening, changed);
  if (auto log = existing<TextLogDisplay>())
    log->OnChangedTextLogModeAction.add(_listening, changed);
  if (auto area = existing<AreaManager>()) {
    area->OnChangedAreaAction.add(_listening, [this] { ResetMiniMap(); });
    area->markers.OnChangeScriptMarker.add(_listening, [this] { readMarkers(); });
  }
  _people->colors = colorsOfPeople();
  const auto& marks = customer().part<ScriptMarks>();
  marks.people.watch(_listening, [this](auto& people) { showAll(*_npcs, people); });
  marks.shops.watch(_listening, [this](auto& shops) { showAll(*_shops, shops); });
}

void MiniMapDisplay::onStart() {
  ResetMiniMap();
  SetMiniMapDisplayMode(Default);
}

void MiniMapDisplay::ResetMiniMap() {
  _isChoosing = false;  // the goal lay in the area before
  const auto area = AreaManager::Instance();
  _picture->texture = area->MiniMapTextrue();
  _serverName(area->getServerName());
  _areaName(getAreaName(area->getAreaID()));
  // In an area 200 cells wide, one cell is 0.005 of the map's width.
  const Vector2 whole = sizeOfArea(), cell{1 / whole.x, 1 / whole.y};
  for (const auto& kind : marks()) kind->cell = cell;
  // Markers are asked for by area, so those of the area before have to give way.
  readMarkers();
}

std::array<Ref<MapMarks>, 9> MiniMapDisplay::marks() const {
  // Cell size and growth reach the marks through this list alone; a kind left out would keep the
  // scale of another area.
  return {_player, _target, _people, _monsters, _fought, _npcs, _shops, _markers, _treasure};
}

void MiniMapDisplay::readMarkers() {
  const auto area = AreaManager::Instance();
  std::vector<Vector2> places;
  std::vector<uint8> colors;
  for (const auto& [map, x, z, color] : area->markers.getScriptMarker(area->getAreaID()))
    places.push_back({float(x), float(z)}), colors.push_back(color);
  _markers->show(places, colors);
}

void MiniMapDisplay::OnSelectMiniMapDefault() {
  // On the big map this does nothing.
  if (_mode == Default) SetMiniMapDisplayMode(Big);
}

void MiniMapDisplay::toggleDetails() {
  OnSelectDetailedInformationButton(options().MapDetailedDispFlag != Options::SETTING_ON);
}

void MiniMapDisplay::OnSelectDetailedInformationButton(bool shown) {
  options().MapDetailedDispFlag = shown ? Options::SETTING_ON : Options::SETTING_OFF;
  UpdateMiniMapDisplay();
}

void MiniMapDisplay::SetMiniMapDisplayMode(eMiniMapDisplayMode mode) {
  constexpr float kGrowth = 2;  // of the marks with the map
  // Only a real change of mode scales the marks, or repeated calls would let them grow on. A size
  // of 12 becomes 24 on the big map and 12 again on the small one.
  if (std::exchange(_mode, mode) != mode)
    for (const auto& kind : marks())
      kind->size = *kind->size * (mode == Big ? kGrowth : 1 / kGrowth);
  _isChoosing = false;  // whatever took the map away has the player's attention
  // Keeps its local placement, so the same content takes its place relative to the new parent.
  _content->object().setParent(&(mode == Big ? _bigPlace : _smallPlace)->object(), Keep::Local);
  UpdateMiniMapDisplay();
}

void MiniMapDisplay::UpdateMiniMapDisplay() {
  const auto menus = existing<UIHierarchyManager>();
  const auto log = existing<TextLogDisplay>();
  const bool hasRoom = isMenuListOpen() && (!menus || menus->GetAllHierarchyCount() == 0) &&
                       (!log || !log->IsDisplayLogLineLimit());
  // The call comes back here, but by then the mode is Default, so it doesn't go round again.
  if (_mode == Big && !hasRoom) return SetMiniMapDisplayMode(Default);
  _smallGroup->touchable = isMenuListOpen() && _mode == Default;
  _bigGroup->show(_mode == Big);
  // The alpha is also what onLateStep() asks, so hidden details aren't updated.
  _details->alpha = options().MapDetailedDispFlag == Options::SETTING_ON ? 1 : 0;
}

void MiniMapDisplay::onLateStep() {
  if (!Player::Instance()) return;
  showPlayer();
  if (_details->alpha > 0) showOthers();
  if (!_markers->empty()) blink();
  followFinger();
}

void MiniMapDisplay::showPlayer() {
  const Vector3 place = Player::Instance()->m_position;
  showOne(*_player, place);
  // A camera rotation of 0 turns the mark by 180 degrees, one of 180 leaves it upright.
  _player->turned = 180 - fieldCamera().getRotation().y;  // at 0 one looks down the map
  const auto x = toWhole<int32>(place.x), z = toWhole<int32>(place.z);
  // The text is made anew only when a whole coordinate changes, not in each frame.
  if (_shownPosition.isNew(x, z)) _position(fmt::format("x:{} , y:{}", x, z));

  showOne(*_target, target().position, target().isShown);

  const auto treasures = existing<TreasureObjManager>();
  const bool isMapped = treasures && featureConfig().isTreasure_flg == 1;
  const auto treasure = isMapped ? treasures->treasure() : nullptr;
  // Without a treasure the zero place is a mere filler, for the false beside it clears the mark.
  showOne(*_treasure, treasure ? treasure->m_position : Vector3{}, bool(treasure));
}

void MiniMapDisplay::showOthers() {
  const auto& people = VicinageManager::Instance()->onMap();
  _people->show(people.places, people.types);
  const auto monsters = MonsterManager::Instance();
  _monsters->show(monsters->places());
  _fought->show(monsters->foughtPlaces());
}

void MiniMapDisplay::blink() {
  constexpr int32 kHidden = 0, kBlinks = 2;
  const int32 type = options().MissionMarkerDispType;
  // Falls from 1 to 0 and rises again over 2 units of the clock: 1 at 0, 0.5 at 0.5, 0 at 1, 0.5
  // at 1.5.
  const float wave = std::abs(float(std::fmod(clock().frameTime(), 2.)) - 1);
  _markers->setAlpha(type == kHidden ? 0 : type == kBlinks ? wave : 1);
}

/// Where the goal lies; none off the map.
std::optional<Vector2> MiniMapDisplay::chosenCell() const {
  const Rect area = rectOf(*_finger).area();
  const Vector2 goal = _goal->rect().position(), whole = sizeOfArea();
  // The goal's position counts from the map's middle, hence the half. On a map 200 wide with 100
  // cells, x = 50 gives (0.25 + 0.5) * 100 = cell 75. For y the sign turns, since cells count
  // downwards.
  const Vector2 cell{std::trunc((goal.x / area.width + .5f) * whole.x),
                     std::trunc((.5f - goal.y / area.height) * whole.y)};
  // Cell 0 counts as off the map, so with 100 cells 1 to 99 can be chosen.
  const bool isOnMap = cell.x >= 1 && cell.y >= 1 && cell.x < whole.x && cell.y < whole.y;
  return isOnMap ? std::optional(cell) : std::nullopt;
}

void MiniMapDisplay::placeGoal() {
  const auto& map = rectOf(*_finger);
  const Vector2 middle{map.area().x + map.size().x / 2, map.area().y + map.size().y / 2};
  // Taking the middle away turns the finger's place into an offset from it, which chosenCell()
  // expects.
  _goal->rect().setPosition(map.toLocal(_finger->DragCurrentPosition) - middle + kFingersWidth);
}

void MiniMapDisplay::followFinger() {
  if (_isChoosing) placeGoal();
  // Off the map the goal is only hidden; the choice goes on, and it shows again once the finger
  // returns.
  _goal->object().setActive(_isChoosing && chosenCell());
}

void MiniMapDisplay::OnAutoMoveDragEnd() {
  // A new area or a call that sets the mode ends the choice early, and letting go then starts no
  // walk.
  if (!std::exchange(_isChoosing, false)) return;
  placeGoal();  // a quick finger is gone before the next frame
  const auto cell = chosenCell();
  if (!cell) return;
  // The goal is set before the walk begins.
  AreaManager::Instance()->setAutoMovePos(cell->x, cell->y);
  Player::Instance()->StartAutoMove();
}

}  // namespace morva
