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

/// What a run that comes in between must leave as it was.
struct Script::Saved {
  PHASE_SC phase;
  int32 position;
  History::Run run;
  Variables::Call call;
  int32 commands;

  explicit Saved(const Script& script)
      : phase(script.phase),
        position(script.position),
        run(script.history.run),
        call(script.variables.call),
        commands(script._commands) {}
  void restore(Script& script) const {
    script.phase = phase;
    script.position = position;
    script.history.run = run;
    script.variables.call = call;
    script._commands = commands;
  }
};

void Script::loadFieldDB(int32 newField) {
  history.sendServerProcess();
  _back = {};
  field = FieldScripts::load(newField);
}

bool Script::scriptStart(int32 number, int32 callType, int32 calledField) {
  if (!field.hasScript(number)) return false;
  position = field.entries[size_t(number)];
  phase = PHASE_SC_EXE;
  variables.call.type = callType;
  variables.call.field = calledField;
  history.run = {number, callType};
  customer().part<ScriptState>().callType = callType;
  history.clearHistory();
  keyPress = 0;  // what was pressed before turns no page of this one
  stepTime = 0;
  return true;
}

void Script::executeScriptID(int32 number) {
  if (!field.hasScript(number)) return;
  const Saved saved(*this);
  const AtEnd restore([&] { saved.restore(*this); });
  phase = PHASE_SC_EXE;
  position = field.entries[size_t(number)];
  variables.call.type = history.run.callType = CALL_NESTED;
  scriptMain();
}

void Script::runBonus(ByteView program, int32 equipPosition) {
  const Saved saved(*this);
  const AtEnd restore([&] {
    saved.restore(*this);
    beforeEquipPosition = -1;
  });
  _commands = 0;
  variables.call.type = history.run.callType = CALL_NESTED;
  history.run.isBackScript = true;  // nothing that the server has to hear of
  beforeEquipPosition = equipPosition;
  int32 begin = 0;
  runScript(RunSlot::Bonus, program, begin);
}

void Script::SetBackScript(int32 value) {
  _back.isOn = (int16(value) | 2) != 2;
  if (_back.isOn) _back.beginsAnew = true;
}

/// Whatever it waits for lasts one step.
void Script::backScriptWork() {
  if (!_back.isOn || !field.hasScript(0)) return;
  const Saved saved(*this);
  const AtEnd restore([&] { saved.restore(*this); });
  phase = PHASE_SC_EXE;
  variables.call.type = history.run.callType = CALL_NESTED;
  history.run.isBackScript = true;
  position = std::exchange(_back.beginsAnew, false) ? field.entries[0] : _back.position;
  _back.beginsAnew = scriptMain();
  _back.position = position;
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

/// True when a script has begun that ends the way.
bool Script::beginAt(Vector2 point, bool isLast, int32& handled) {
  const int32 x = int32(point.x), y = int32(point.y);
  isUpdatedWithSCCurrentPos = false;
  scCurrentPosition = point;
  if (!field.bitCheck(x, y)) {
    forgetPerson();
    return false;
  }
  const int32 found = findPanel(x, y);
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
  if (!panel.isArea() || !scriptStart(script, CALL_AREA, fieldID)) return false;
  if (scriptMain()) return false;
  setRunning(true);
  if (!player->walk.isScripted) player->cancelBattleAction();
  if (!isUpdatedWithSCCurrentPos) player->UpdatePositionWithHeight(point.x, point.y);
  player->getAutoMoveManager().AutoMoveStop();
  return true;
}

}  // namespace morva
