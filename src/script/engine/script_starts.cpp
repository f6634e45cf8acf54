// How scripts begin: where the player walks or taps, with the field, and by the server's wish.
#include "battle/buff.h"
#include "battle/monster_manager.h"
#include "characters/player.h"
#include "engine/base/at_end.h"
#include "net/requests/position.h"
#include "script/engine/interpreter.h"
#include "script/engine/script.h"
#include "skills/rules/buffs.h"
#include "state/area_rules.h"
#include "state/customer.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/event_bulletin_board.h"
#include "world/target.h"

namespace morva {

void Script::loadFieldDB(int32 newField) {
  cutOff();
  for (auto* left : {&stage, &_ofField, &_back.run.stage}) left->clear();
  _back = {};
  _isOnWay = false;
  _begunAt.reset();
  _closedWay = -1;
  field = FieldScripts::load(newField);
}

bool Script::scriptStart(int32 number, int32 callType, int32 calledField) {
  if (!field.hasScript(number)) return false;
  cutOff();
  begin(field.entries[size_t(number)], {number, callType, calledField});
  if (const auto player = Player::Instance())
    _begunAt = {player->m_position.x, player->m_position.z};
  customer().part<ScriptState>().callType = callType;
  stepTime = 0;
  return true;
}

/// The one that was in front goes on as if nothing had happened.
template <class Act>
void Script::putInFront(ScriptRun& other, const Act& act) {
  ScriptRun& front = *this;
  variables.exchange(answers);
  ScriptRun kept = std::move(front);  // two swaps would move half as much again
  front = std::move(other);
  variables.exchange(answers);
  isInBetween = true;
  const AtEnd back([&] {
    variables.exchange(answers);
    other = std::move(front);
    front = std::move(kept);
    variables.exchange(answers);
  });
  act();
}

void Script::executeScriptID(int32 number, int32 callType) {
  if (!field.hasScript(number)) return;
  ScriptRun run;
  run.begin(field.entries[size_t(number)], {number, callType, fieldID});
  putInFront(run, [this] {
    if (!scriptMain()) history.sendServerProcess();
  });
  const bool leads = run.isFollowed || run.phase == PHASE_SC_WARP;  // its things go along
  _isOnWay |= run.phase == PHASE_SC_WARP;
  if (leads || run.phase == PHASE_SC_END)
    (leads ? stage : _ofField).take(run.stage);
  else
    run.stage.clear();  // it waits for something, and isn't resumed
  const auto player = Player::Instance();
  if (callType != CALL_NESTED && !_isRunning && player) player->reSetScriptMove();
}

void Script::runBonus(ByteView program, int32 position) {
  ScriptRun run;
  run.history.run = {0, CALL_NESTED, fieldID};
  run.equipPosition = position;
  putInFront(run, [&] { runScript(program); });
}

void Script::SetBackScript(int32 value) {
  _back.isOn = (int16(value) | 2) != 2;
  if (_back.isOn) _back.beginsAnew = true;
}

/// Whatever it waits for lasts one step.
void Script::backScriptWork() {
  if (!_back.isOn || !field.hasScript(0)) return;
  if (std::exchange(_back.beginsAnew, false))
    _back.run.begin(field.entries[0], {0, CALL_NESTED, fieldID});
  putInFront(_back.run, [this] {
    phase = PHASE_SC_EXE;
    _back.beginsAnew = scriptMain();
  });
}

/// -1 when there is nobody, or nobody who could be heard.
int32 Script::findPanel(int32 x, int32 y) const {
  if (SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN) &&
      areaRules().dontExecuteScriptWhileStunned.contains(AreaManager::Instance()->getAreaID()))
    return -1;
  const auto board = findAny<EventBulletinBoard>();
  if (featureConfig().isUseEventBulletinBoard == 1 && board && board->isTarget()) return -1;
  return field.findPanel(x, y);
}

void Script::forgetPerson() {
  constexpr int32 kAreaWithCounter = 2800;  // whose scripts count who stands before somebody
  if (person.panel == -1) return;
  person = {};
  if (fieldID == kAreaWithCounter) customer().part<ScriptState>().SetScriptParam(5, 0);
}

void Script::placeOnWay() {
  const auto player = Player::Instance();
  if (scCurrentPosition && !isUpdatedWithSCCurrentPos)
    player->UpdatePositionWithHeight(scCurrentPosition->x, scCurrentPosition->y);
  isUpdatedWithSCCurrentPos = true;
  player->battle.target = -1;
  player->walk.passed.clear();
}

void Script::SetPlayerDefaultAnimationAndMovement() {
  const auto player = Player::Instance();
  player->battle.target = -1;
  player->reSetScriptMove();
  player->walk.goal.reset();
  player->setMoveValue(0, 0);
  target().unset();
  if (player->getAvatar().GetCurrentEmotionID() != -1) return;
  SendLoopEmotion(0);
  player->setMtraAnime(1, 0);
}

/// What lies on the way that the player has gone since the last step.
void Script::walkPath() {
  const auto player = Player::Instance();
  const auto way = std::exchange(player->walk.passed, {});
  const Vector2 here{player->m_position.x, player->m_position.z};
  int32 handled = -1;
  const auto begins = [&](Vector2 point) { return beginAt(point, /*isLast=*/false, handled); };
  if (std::ranges::none_of(way, begins)) beginAt(here, /*isLast=*/true, handled);
  scCurrentPosition.reset();
  isUpdatedWithSCCurrentPos = false;
}

/// Nothing led the player away. Where the way begins it would only try again and again; and who was
/// led through the door already would stand behind it.
void Script::turnBack() {
  stage.clear();
  const auto player = Player::Instance();
  if (const auto door = std::exchange(_begunAt, {}))
    next = {}, player->UpdatePositionWithHeight(door->x, door->y);
  const Vector3 place = player->m_position;
  _closedWay = field.findPanel(int32(place.x), int32(place.z));
}

/// True when a script has begun that ends the way.
bool Script::beginAt(Vector2 point, bool isLast, int32& handled) {
  const int32 x = int32(point.x), y = int32(point.y);
  isUpdatedWithSCCurrentPos = false;
  scCurrentPosition = point;
  if (!field.bitCheck(x, y)) {
    forgetPerson();
    _closedWay = -1;
    return false;
  }
  const int32 found = findPanel(x, y);
  if (found != _closedWay) _closedWay = -1;
  if (const int32 link = field.findLink(x, y); link >= 0)
    AreaManager::Instance()->ground.changeHeightMap(field.links[size_t(link)].floor);
  if (found == -1) {
    if (person.panel != -1) person = {};
    return false;
  }
  if (found == handled) return false;
  handled = found;
  const auto& panel = field.panels[size_t(found)];
  if (found != person.panel) {
    person.panel = found;
    keyPress &= ~KEY_SELECT;  // that was for somebody else
    if (!panel.name.empty()) person.name = panel.person();
  }

  const auto player = Player::Instance();
  const int32 script = panel.script;
  if (isLast && keyPress & KEY_SELECT && panel.isTouched()) {
    keyPress &= ~KEY_SELECT;  // who can't answer now doesn't speak up later
    if (InCombat())
      textLog().say(MSG_ERROR, "cant_logout_when_fight"_text);
    else if (!player->IsCasting())
      setRunning(scriptStart(script, CALL_TOUCH, fieldID));
    return false;
  }
  if (!panel.isArea() || found == _closedWay || !scriptStart(script, CALL_AREA, fieldID))
    return false;
  _begunAt = point;
  if (scriptMain()) return isUpdatedWithSCCurrentPos;  // it has put the player elsewhere
  setRunning(true);
  if (!player->walk.isScripted) player->cancelBattleAction();
  if (!isUpdatedWithSCCurrentPos) player->UpdatePositionWithHeight(point.x, point.y);
  player->getAutoMoveManager().AutoMoveStop();
  return true;
}

}  // namespace morva
