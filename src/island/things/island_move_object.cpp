/*
 * Runs the panel with which a held thing is carried, turned, raised and put down. hold() creates
 * the panel and take() sets it up; onStep() then feeds the pad's input to the thing in every frame
 * and lets follow() bring along what hangs on it. put() and PushReturn() end this, either by
 * accepting the new pose or by going back to the accepted one. While a question is open, _isAsking
 * keeps the thing still and further presses without effect.
 */
#include "island/things/island_move_object.h"

#include "characters/player.h"
#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "hud/player_move_controller.h"
#include "hud/shortcuts/shortcut_icon_list.h"
#include "island/house/house_walls.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_object_manager.h"
#include "island/things/island_tools.h"
#include "state/island_settings.h"
#include "ui/ui_resources_loader.h"
#include "ui/windows/ask.h"
#include "world/camera/morva_camera.h"
#include "world/surroundings.h"

namespace morva {
namespace {

// Indexed by Mode, so the order must stay that of the enum.
constexpr const char* kExplanations[] = {"please_set_place"_text, "please_set_direct"_text,
                                         "please_set_height"_text};
constexpr float kQuarter = 90;

IslandObjectManager& things() { return *IslandObjectManager::Instance(); }

/// The controls take their place.
void showTools(bool shown) {
  if (auto tools = findAny<ShortCutIconList>(true)) tools->object().setActive(shown);
}

/// A thumb that is on it counts no more.
void showPad(bool shown) {
  if (!shown) Player::Instance()->setMoveForcedStop();
  if (auto pad = findAny<PlayerMoveController>(true)) pad->sibling<OpacityGroup>()->show(shown);
}

/// Planters and pets' houses are placed one by one.
bool comesAlone(int32 type) {
  return type == IslandObject::PLANTER || IslandObject::isPetHouse(type);
}

}  // namespace

// There is one panel at a time: while something is held, a further call does nothing. A look
// around ends first, since its PushReturn() would otherwise reset the view and the buttons later.
void IslandMoveObject::hold(Ref<IslandObject> thing, bool isNew) {
  if (!thing || findAny<IslandMoveObject>()) return;
  IslandLook::end();
  const auto panel = UIResourcesLoader::create(TemplateName);
  if (panel) panel->find<IslandMoveObject>()->take(std::move(thing), isNew);
}

Ref<IslandObject> IslandMoveObject::newInHand() {
  const auto hands = findAny<IslandMoveObject>();
  const bool isNew = hands && hands->_isNew && hands->_thing;
  return isNew ? things().getNowObj(hands->_thing->uuid()) : nullptr;  // unless it is packed
}

void IslandMoveObject::onCreate() {
  _holding.emplace(object());
  showTools(false);
  // The callback outlives this component but not its meaning: once the component is gone, the
  // reference is empty and the answer is false.
  surroundings().hasHandsFull = [self = Ref(this)] { return bool(self); };
  constexpr Color kLines{1, 235.f / 255, 4.f / 255, 1};
  _grid = &MorvaGrid::Create({.w = 30, .h = 30, .weight = .05f, .color = kLines});
}

void IslandMoveObject::onDestroy() {
  showTools(true);
  showPad(true);
  if (_grid) destroy(Ref<SceneObject>(_grid->object()));
  if (auto things = IslandObjectManager::Instance())
    things->lookAt(nullptr), things->SearchNearObject();
  IslandTools::showButtons(true);
}

void IslandMoveObject::take(Ref<IslandObject> thing, bool isNew) {
  _thing = std::move(thing);
  _isNew = isNew;
  _taken = _thing->pose();
  _hung.clear();  // nothing hangs on a new one, even where it begins beside another's windows
  if (!isNew) _hung = HouseWalls::hungOn(*_thing);
  things().setNearObj(_thing);
  // A new thing was never put down, so there is nothing to lift.
  if (!isNew) things().lift(*_thing);
  Player::Instance()->setMoveForcedStop();
  things().lookAt(_thing);
  // Parts of a house stand on the floor, except for fittings, which may be raised.
  const bool isFree = !_thing->isHousePart() || _thing->isFitting();
  _modes[DIRECTION]->SetInteractable(_thing->getObjType() != IslandObject::BILLBOARD &&
                                     islandSettings().turns(_thing->item()));
  _modes[HEIGHT]->SetInteractable(isFree && islandSettings().rises(_thing->item()));
  // The mode chosen before is kept when the next thing of the same kind is taken.
  PushSelectButton(_mode);
}

void IslandMoveObject::PushSelectButton(int32 mode) {
  if (!_modes[size_t(mode)]->interactable) return;
  _mode = Mode(mode);
  _explanation(getRString(kExplanations[mode]));
  _turns(_mode == DIRECTION);
  showPad(_mode != DIRECTION);
  for (size_t i = 0; i < _modes.size(); ++i)
    _modes[i]->SetTextColor(i == size_t(mode)         ? Color{1, .92f, .5f, 1}
                            : _modes[i]->interactable ? Color{1, 1, 1, 1}
                                                      : Color{.5f, .5f, .5f, 1});
}

void IslandMoveObject::PushTurn(int32 quarters) {
  if (!_thing || _isAsking) return;
  if (_thing->isFitting() && HouseWalls::holds(*_thing)) return;  // the wall says how it hangs
  _thing->turn(kQuarter * float(quarters));
  follow();
}

/// Each from where it hung, so that whole cells stay whole.
void IslandMoveObject::follow() {
  const auto& now = _thing->pose();
  // Turns are quarters, so rounding makes sine and cosine exactly 0, 1 or -1. After a turn by 90,
  // sine is 1 and cosine 0: what hung at (2, 0) from the thing is now at (0, -2) from it.
  const float turned = radians(now.yaw - _taken.yaw);
  const float sine = std::round(std::sin(turned)), cosine = std::round(std::cos(turned));
  for (auto& thing : _hung) {
    if (!thing) continue;
    auto pose = thing->accepted();
    const Vector2 way = pose.at - _taken.at;
    pose.at = now.at + Vector2{way.x * cosine + way.y * sine, way.y * cosine - way.x * sine};
    thing->setPose(pose);
    thing->turn(now.yaw - _taken.yaw);
  }
}

void IslandMoveObject::carry(Vector2 stick, int32 milliseconds) {
  // With the stick fully out this is 6 units a second along the ground and 2 upwards.
  constexpr float kSpeed = .006f, kRise = .002f;  // units a millisecond
  if (_mode == HEIGHT) return _thing->raise(stick.y * kRise * float(milliseconds));
  if (_mode != POSITION) return;
  if (stick == Vector2{}) return _thing->settle();
  // The smaller part of the way is dropped: (.8, .3) becomes (.8, 0). When both are equal, y
  // stays.
  Vector2 way = fieldCamera().GetForword2() * stick.y + fieldCamera().GetRight2() * stick.x;
  (std::abs(way.x) > std::abs(way.y) ? way.y : way.x) = 0;  // along one side at a time
  _thing->push(way * (kSpeed * float(milliseconds)));
}

void IslandMoveObject::onStep() {
  if (!_thing) return destroy(Ref<SceneObject>(object()));
  IslandTools::showButtons(false);
  const auto before = _thing->pose();
  if (!_isAsking) carry(Player::Instance()->walk.touchInput, clock().frameMilliseconds());
  if (_thing->isFitting()) HouseWalls::face(*_thing, before.at);
  // Needed in each frame, because the thing also moves without the stick, while it slides to its
  // goal.
  follow();
  constexpr float kAbove = .1f;
  const Vector3 at = _thing->m_position;
  // Without the height at which the thing hangs, so the grid stays on the ground while it rises.
  const float ground = at.y - _thing->pose().raised;
  _grid->EnableGrid({-std::trunc(at.x), ground + kAbove, std::trunc(at.z)});
  const int32 left = things().getMyIslandItemMax(_thing->item());
  // The one in hand is added: with 2 more to place, the player reads 3.
  _left(getRString("stall_num"_text, left + 1));
  _another->SetInteractable(hasAnother());
}

bool IslandMoveObject::hasAnother() const {
  return !comesAlone(_thing->getObjType()) && things().getMyIslandItemMax(_thing->item()) > 0 &&
         things().getObjnum() < things().getIslandSetAbleMax();
}

/// Where it stands, or doesn't when something is in the way.
Task<bool> IslandMoveObject::mayStay() {
  if (!things().CheckHeight(*_thing) || !HouseWalls::holds(*_thing)) {
    co_await tell("island_not_seting_obj"_text, object());
    co_return false;
  }
  co_return !things().existEqualPositionObject(*_thing) ||
      co_await agrees(getRString("island_obj_put_check"_text), object(), "island");
}

Task<> IslandMoveObject::put(bool another) {
  if (!_thing || _isAsking || (another && !hasAnother())) co_return;
  _isAsking = true;
  // Clears the flag at whichever co_return ends this, unless the component is gone by then.
  const AtEnd free([self = Ref(this)] {
    if (self) self->_isAsking = false;
  });
  auto pose = _thing->pose();
  // The thing may still be between two cells. It goes to a whole one before the checks, and the
  // wall and the hung things must follow, as this is the pose that gets accepted.
  pose.at = IslandObject::cellOf(pose.at);
  _thing->setPose(pose);
  if (_thing->isFitting()) HouseWalls::face(*_thing, pose.at);
  follow();
  // The player may have been asked for a while, so the thing is looked at again after the wait.
  if (!co_await mayStay() || !_thing) co_return;
  _thing->accept();
  for (auto& thing : _hung)
    if (thing) thing->accept();
  things().putDown(*_thing);
  things().rescue();
  // Must come before changed(): newInHand() would still report the thing, and the layout would
  // leave it out. accept() comes earlier for a like reason, as packet() writes the accepted pose.
  _isNew = false;
  IslandLayout::changed();
  if (_thing->isTracked()) IslandLayout::save();
  // The next one starts in the same cell with the same turn and height, and the panel stays open
  // for it.
  const auto next = another ? things().CreateObj(_thing->item(), pose.at) : nullptr;
  if (!next) co_return destroy(Ref<SceneObject>(object()));
  next->setPose(pose);
  take(next, /*isNew=*/true);
}

Task<> IslandMoveObject::PushReturn() {
  if (!_thing || _isAsking) co_return;
  if (_isNew) {
    if (co_await things().pack(_thing) == IslandObjectManager::Packed::BAG_IS_FULL)
      co_return co_await tell("island_not_pick_obj"_text, object());
  } else {
    // The accepted poses are those that the layout already has, so changed() isn't called here.
    _thing->setPose(_thing->accepted());
    for (auto& thing : _hung)
      if (thing) thing->setPose(thing->accepted());
    things().putDown(*_thing);
    things().rescue();
  }
  destroy(Ref<SceneObject>(object()));
}

}  // namespace morva
