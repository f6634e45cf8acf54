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
#include "ui/ui_hierarchy_manager.h"
#include "world/area/area_manager.h"
#include "world/camera/morva_camera.h"
#include "world/target.h"

namespace morva {
namespace {

constexpr Vector2 kFingersWidth{0, 60};  // so that the finger doesn't hide the goal
constexpr double kLookTime = .1;  // seconds: on so small a map nobody else is seen to move sooner

Vector2 sizeOfArea() {
  const auto area = AreaManager::Instance();
  return {std::max(area->MiniMapSizeWidth(), 1.f), std::max(area->MiniMapSizeHeight(), 1.f)};
}
constexpr Vector2 cellOf(Vector3 place) { return {place.x, place.z}; }

/// What somebody is to the player; the first that holds.
uint32 colorOf(const Vicinage& who) {
  return who.m_type & Vicinage::PT       ? 0xFF28B4FA
         : who.m_type & Vicinage::GUILD  ? 0xFF28DC6E
         : who.m_type & Vicinage::FRIEND ? 0xFFFFD36B
                                         : 0xFFFFFFFF;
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
}

void MiniMapDisplay::onStart() {
  ResetMiniMap();
  SetMiniMapDisplayMode(Default);
}

void MiniMapDisplay::ResetMiniMap() {
  const auto area = AreaManager::Instance();
  _picture->texture = area->MiniMapTextrue();
  _serverName(area->getServerName());
  _areaName(getAreaName(area->getAreaID()));
  readMarkers();
}

void MiniMapDisplay::readMarkers() {
  const auto area = AreaManager::Instance();
  _marked = area->markers.getScriptMarker(area->getAreaID());
  _nextLook = 0;
}

void MiniMapDisplay::OnSelectMiniMapDefault() {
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
  _mode = mode;
  _content->object().setParent(&(mode == Big ? _bigPlace : _smallPlace)->object(), Keep::Local);
  UpdateMiniMapDisplay();
}

void MiniMapDisplay::UpdateMiniMapDisplay() {
  const auto menus = existing<UIHierarchyManager>();
  const auto log = existing<TextLogDisplay>();
  const bool hasRoom = isMenuListOpen() && (!menus || menus->GetAllHierarchyCount() == 0) &&
                       (!log || !log->IsDisplayLogLineLimit());
  if (_mode == Big && !hasRoom) return SetMiniMapDisplayMode(Default);
  _smallGroup->touchable = isMenuListOpen() && _mode == Default;
  _bigGroup->show(_mode == Big);
  _details->alpha = options().MapDetailedDispFlag == Options::SETTING_ON ? 1 : 0;
  _nextLook = 0;  // their places on the map are others now
}

void MiniMapDisplay::onLateStep() {
  if (!Player::Instance()) return;
  const auto show = [area = sizeOfArea()](std::initializer_list<Ref<MapMarks>> all, auto places) {
    for (const auto& marks : all) marks->begin(area);
    places();
    for (const auto& marks : all) marks->end();
  };
  show({_player, _target, _treasure}, [this] { showPlaces(); });
  if (const double now = clock().frameTime(); now >= _nextLook) {
    _nextLook = now + kLookTime;
    show({_people, _monsters, _fought, _npcs, _shops, _markers},
         [this] { showPeople(), showMonsters(), showMarkers(); });
  }
  if (!_marked.empty()) blink();
  followFinger();
}

void MiniMapDisplay::showPlaces() {
  const Vector3 place = Player::Instance()->m_position;
  _player->add({cellOf(place)});
  _player->turned = 180 - fieldCamera().getRotation().y;  // at 0 one looks down the map
  const auto x = toWhole<int32>(place.x), z = toWhole<int32>(place.z);
  if (_shownPosition.isNew(x, z)) _position(fmt::format("x:{} , y:{}", x, z));

  if (target().isShown) _target->add({cellOf(target().position)});

  const auto treasures = existing<TreasureObjManager>();
  const auto treasure = treasures ? treasures->treasure() : nullptr;
  if (treasure) _treasure->add({cellOf(treasure->m_position)});
}

void MiniMapDisplay::showPeople() {
  MapMarks& marks = *_people;
  for (const auto& [uuid, entry] : VicinageManager::Instance()->getVicinageArray()) {
    const Vicinage& who = *entry;
    if (!who.IsSummonedMonster() && !VicinageManager::isHiddenByBlock(who))
      marks.add({cellOf(who.m_position), colorOf(who)});
  }
}

void MiniMapDisplay::showMonsters() {
  const auto monsters = MonsterManager::Instance();
  MapMarks &all = *_monsters, &fought = *_fought;
  for (const auto& [uuid, monster] : monsters->getMonstarList())
    all.add({cellOf(monster->m_position)});
  for (const auto& monster : monsters->getMonopolyList())
    if (monster) fought.add({cellOf(monster->m_position)});
}

void MiniMapDisplay::showMarkers() {
  const auto showAll = [](MapMarks& marks, const PlaceMarks& places) {
    for (const auto& [x, z, kind] : places)
      if (x != 0 && z != 0) marks.add({{float(x), float(z)}, 0xFFFFFFFF, kind});
  };
  const auto& marks = customer().part<ScriptMarks>();
  showAll(*_npcs, marks.people);
  showAll(*_shops, marks.shops);

  for (const auto& marker : _marked)
    _markers->add({{float(marker.m_x), float(marker.m_y)}, 0xFFFFFFFF, marker.m_color});
}

void MiniMapDisplay::blink() {
  constexpr int32 kHidden = 0, kBlinks = 2;
  const int32 type = options().MissionMarkerDispType;
  const float wave = std::abs(float(std::fmod(clock().frameTime(), 2.)) - 1);
  _markers->setAlpha(type == kHidden ? 0 : type == kBlinks ? wave : 1);
}

/// Where the goal lies; none off the map.
std::optional<Vector2> MiniMapDisplay::chosenCell() const {
  const Rect area = rectOf(*_finger).area();
  const Vector2 goal = _goal->rect().position(), whole = sizeOfArea();
  const Vector2 cell{std::trunc((goal.x / area.width + .5f) * whole.x),
                     std::trunc((.5f - goal.y / area.height) * whole.y)};
  const bool isOnMap = cell.x >= 1 && cell.y >= 1 && cell.x < whole.x && cell.y < whole.y;
  return isOnMap ? std::optional(cell) : std::nullopt;
}

void MiniMapDisplay::followFinger() {
  if (_isChoosing && _finger->IsDragging) {
    const auto& map = rectOf(*_finger);
    const Vector2 middle{map.area().x + map.size().x / 2, map.area().y + map.size().y / 2};
    _goal->rect().setPosition(map.toLocal(_finger->DragCurrentPosition) - middle + kFingersWidth);
  }
  _goal->object().setActive(_isChoosing && chosenCell());
}

void MiniMapDisplay::OnAutoMoveDragEnd() {
  _isChoosing = false;
  const auto cell = chosenCell();
  if (!cell) return;
  AreaManager::Instance()->setAutoMovePos(cell->x, cell->y);
  Player::Instance()->StartAutoMove();
}

}  // namespace morva
