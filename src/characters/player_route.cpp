// The player's character goes by itself: to a point of the map, or after somebody.
#include "battle/types.h"
#include "characters/player.h"
#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "net/packets/skill.h"
#include "net/requests/skill.h"
#include "skills/rules/bonus.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "ui/log/text_log.h"
#include "ui/ui_hierarchy_manager.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

/// Of all that keeps a character from being led, players see the rest.
void tellIfHeldByEmotion(const Morva_Avatar& avatar) {
  if (avatar.hasEmotion()) textLog().say(MSG_ERROR, "cant_use_auto_move_while_emotion"_text);
}

}  // namespace

// Gives the route manager functions instead of values, so each call sees where somebody is now.
// Height is left out, as routes run over x and z, and somebody who is no longer a neighbour has no
// place.
AutoMoveManager::World Player::routeWorld() {
  return {.whereIs = [](int32 uuid) -> std::optional<Vector2> {
            const auto who = neighbourOf(uuid);
            if (!who) return {};
            return Vector2{who->m_position.x, who->m_position.z};
          },
          .bonusSpeed =
              [] {
                return float(getbStatus(Bonus::bMoveSpeed) + getbStatus(Bonus::bBattleMoveSpped));
              }};
}

// Tells whether a route may lead the character at this moment. It is asked before a route starts,
// after a point's search has ended, and on each update while one is running.
bool Player::CheckCanAutoMove() const {
  constexpr float kLeast = 1e-10f;
  constexpr int32 kSpin = 26;
  // The product is the squared length, so the limit of 1e-10 stands for a stick pushed by 0.00001.
  // Any touch of the stick beyond that takes the lead from the route.
  if (dot(walk.touchInput, walk.touchInput) >= kLeast || !isAlive() || _avatar->isAttackMotion() ||
      SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN) || surroundings().isScriptRunning())
    return false;
  const int32 shown = _avatar->GetCurrentEmotionID();
  // An emotion that allows walking passes unless the character is casting, and emotion 26 passes
  // even then. Any other must be listed in usableOnRoutes.
  if (_avatar->CheckIsCanMoveWhileEmotion())
    return _avatar->m_animIndex != action::CAST || shown == kSpin;
  return std::ranges::find(emotion.usableOnRoutes, shown) != emotion.usableOnRoutes.end();
}

// The name is taken by value because the search is awaited, and the caller's string may be gone by
// the time it is used.
Task<> Player::StartAutoMove(std::string name) {
  auto area = AreaManager::Instance();
  if (!area) co_return;
  const Vector2 from{m_position.x, m_position.z};
  const auto failure = co_await _autoMove->runAutoMovePoint(from, area->getAutoMoveTargetPos());
  // Standing at the goal already is no failure to the player, so it isn't reported.
  if (failure != RouteFailure::NONE && failure != RouteFailure::START_AND_GOAL_TOGETHER)
    textLog().say(MSG_ERROR, "route_search_failed"_text);
  // Both checks follow the wait: by now the route may have ended or given way to a chase, and the
  // character may have begun something that holds it.
  if (!_autoMove->isAutoMovePoint()) co_return;
  if (!CheckCanAutoMove()) co_return tellIfHeldByEmotion(*_avatar);
  name.empty() ? textLog().say(MSG_SYSTEM, "route_search_start"_text)
               : textLog().say(MSG_SYSTEM, "walk_up_to"_text, name);
}

// Stops short of the place by the given distance, on the near side. From (10, 0) to (0, 0) with
// distance 3 the factor is 3/10 and the goal (3, 0). From (2, 0) the factor is 3/3, so whoever is
// near enough already gets its own position as the goal.
void Player::walkUpTo(Vector2 place, float distance, const std::string& name) {
  if (!CheckCanAutoMove()) return tellIfHeldByEmotion(*_avatar);
  const Vector2 way = Vector2{m_position.x, m_position.z} - place;
  const Vector2 goal = place + way * (distance / std::max(length(way), distance));
  AreaManager::Instance()->setAutoMovePos(goal.x, goal.y);
  StartAutoMove(name);
}

void Player::onStart() {
  const auto menus = UIHierarchyManager::Instance();
  if (!menus) return;
  menus->OnChangedMenuHierarchyCountAction.add(_listening, [this, menus] {
    // An opened menu ends a chase only; a route to a point goes on beneath it.
    if (!_autoMove->isAutoChase() || menus->GetMenuHierarchyCount() == 0) return;
    _autoMove->AutoMoveStop();
    setMoveValue(0, 0);
  });
}

Task<> Player::follow(int32 uuid, std::string name) {
  auto area = AreaManager::Instance();
  // A second wish to follow is ignored while a route is still being searched.
  if (!area || area->isSearchingRoute()) co_return;
  if (CheckCanAutoMove()) {
    const auto failure = co_await _autoMove->runAutoChase({m_position.x, m_position.z}, uuid);
    if (failure != RouteFailure::NONE) textLog().say(MSG_ERROR, "route_search_failed"_text);
    if (_autoMove->isAutoChase()) textLog().say(MSG_SYSTEM, "route_follow"_text, name);
  } else {
    tellIfHeldByEmotion(*_avatar);
  }
}

// Steers the character along its route by setting walk.way, which Move then follows. Whether a
// search is on is noted before the manager is updated, and that earlier answer is used at the end.
void Player::UpdateAutoMove() {
  auto area = AreaManager::Instance();
  const bool isSearching = area && area->isSearchingRoute();
  if (_autoMove->getAutoMoveType() != AutoMoveManager::NONE) {
    if (!CheckCanAutoMove()) {
      // Of all the reasons to give up a route, only an attack is announced.
      if (_avatar->isAttackMotion()) textLog().say(MSG_SYSTEM, "route_given_up"_text);
      return _autoMove->AutoMoveStop();
    }
    if (_autoMove->isHeldUp()) {
      textLog().say(MSG_ERROR, "route_search_failed"_text);
      _autoMove->AutoMoveStop();
    }
    _autoMove->Update();
    const auto next = _autoMove->getRoutePoint({m_position.x, m_position.z});
    if (next) {
      // Written directly instead of through setMoveValue. That would record it as stick input, on
      // which CheckCanAutoMove ends the route, and would also drop the target.
      walk.way = {next->x - m_position.x, next->z - m_position.z};
      // The next point may lie on another floor, and heights have to be read from that floor's
      // map.
      if (area) area->ground.changeHeightMap(next->floor);
    } else {
      setMoveValue(0, 0);
    }
  }
  // While a route to a point is being searched the character waits. A chase keeps its direction
  // meanwhile, so it doesn't falter when the way is sought anew.
  if (isSearching && !_autoMove->isAutoChase()) setMoveValue(0, 0);
}

void Player::useDash() {
  constexpr int32 kDash = 8503, kDelay = 1000;
  // Takes a tenth of the full MP at least: with a maximum of 2000, 199 is too little and 200 is
  // enough.
  if (status.bMP < status.maxMP / 10) return textLog().say(MSG_ERROR, "low_mp"_text);
  if (cast.delay.left > 0) return say("skill_cant_use"_text);
  // Started before sending, so a second press is refused until the delay has run out.
  cast.delay.start(kDelay);  // and what it casts goes on
  SendSkillUse({kDash, 1, customer().loginAvatarUuid, SkillUsePacket::TK_Player});
}

}  // namespace morva
