// Figures and effects that scripts place into the field, by the numbers that they give them.
#include <cmath>

#include "battle/monster_manager.h"
#include "foundation/numbers.h"
#include "script/commands/objects.h"
#include "script/engine/interpreter.h"
#include "state/area_rules.h"
#include "state/master/monster.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "world/area/area_manager.h"
#include "world/surroundings.h"

namespace morva {
namespace {

// Places figures and effects in the field and then turns, scales, moves, raises, animates and
// fades them by slot number. setObject picks a model file and fills a slot of ScriptEffectManager;
// later commands find it again with objectOf and do nothing if the slot gives no object, so
// placing has to come first. Scale animations live apart in run.script.scales, which makeScales
// must size before animateScale has any effect. The last commands deal with monsters: one hangs an
// effect on them, one releases the dead, one waits.
constexpr const char* kEffects = "effect.zip";

/// Old areas are drawn half a cell aside.
bool isDrawnAside() {
  return !areaRules().adjustsMapDrawPosition(AreaManager::Instance()->getAreaID());
}
// The setting chooses between two ways of shifting, and since it holds one value they are not both
// applied. With 0 the half cell is added while coordinates are worked out; with 1 it is added to
// the finished position.
bool addsHalfACell(int32 fix) {
  return isDrawnAside() && featureConfig().isUseFixSetObjectPosition == fix;
}

struct Model {
  std::string zip, file;
};

/// Negative numbers are effects, which are remembered.
std::optional<Model> modelOf(Run& run, int32 model) {
  auto& known = run.script.field.models;
  // A number of -12 becomes effect_12.d4d and is appended even if it is already known. Once the
  // list is full, negative numbers fall through to the lookups below.
  if (model < 0 && known.size() < size_t(kMostObjects)) {
    known.push_back(fmt::format("effect_{}.d4d", -model));
    return Model{kEffects, known.back()};
  }
  const int32 area = AreaManager::Instance()->getAreaID();
  // The figures of the current area go before the remembered effect files, so the same number can
  // mean different models in different areas.
  if (const auto figure = FindScriptObjectData(model, area))
    return Model{AreaData::getFieldZipName(area), fmt::format("mob_{}.d4d", figure->model)};
  const auto file = run.script.field.modelFile(model);
  return file.empty() ? std::nullopt : std::optional(Model{kEffects, file});
}

// Turns a script argument into a position on one axis. -1 is the player's, anything above
// -kMostObjects is the coordinate itself, and from -kMostObjects downwards the negated number
// names a variable that holds it. Only the variable gets the half cell here.
float coordinate(const Run& run, int32 given, float player) {
  if (given == -1) return player;
  if (given > -kMostObjects) return float(given);
  return float(run.value(-given)) + (addsHalfACell(0) ? .5f : 0);
}

/// -1 stands for the player's place, in both for one that it takes along.
void setObject(Run& run, int32 givenX, int32 givenZ, int32 setNo, int32 number, int32 yaw,
               int32 digits) {
  const auto effects = ScriptEffectManager::Instance();
  setNo = run.resolved(setNo);
  const auto model = modelOf(run, number);
  // modelOf has already run, so a negative number with both coordinates 0 just enters the effect
  // in field.models and places nothing. Moving this test above that call would lose the entry.
  if (!effects || !model || (number < 0 && givenX == 0 && givenZ == 0)) return;
  const Vector3 player = surroundings().player();
  float x = coordinate(run, givenX, player.x), z = coordinate(run, givenZ, player.z);
  // The current number of effects serves as the slot; it still has to pass the range check further
  // down.
  if (setNo == -1) setNo = effects->getNumberOfEffect();
  // Digits say how many decimal places the whole numbers carry: 1234 with 2 digits is 12.34.
  // Negative digits divide by 1 and so only add the half cell.
  if (digits != 0) {
    const float unit = std::pow(10.f, float(std::max(digits, 0)));
    const float half = addsHalfACell(0) ? .5f : 0;
    x = x / unit + half, z = z / unit + half;
  }
  constexpr float kOnBareGround = 1000;
  // A coordinate of 1000 or more on either axis asks for the height from getFileHeight, and the
  // 1000 is then taken off: 1050 means 50. The test must stay before the subtractions, which
  // remove the mark.
  const bool isBare = x >= kOnBareGround || z >= kOnBareGround;
  if (x >= kOnBareGround) x -= kOnBareGround;
  if (z >= kOnBareGround) z -= kOnBareGround;
  const auto& ground = AreaManager::Instance()->ground;
  const float height = isBare ? ground.getFileHeight(x, z) : ground.getHeight(x, z);
  // This comes after the height was read, so the height belongs to the unshifted spot. An axis
  // taken from the player is not shifted.
  if (addsHalfACell(1)) x += givenX == -1 ? 0 : .5f, z += givenZ == -1 ? 0 : .5f;
  if (setNo < 0 || setNo >= kMostObjects) return;
  // Only when both are -1 does the object go along with the player, and then the computed x,
  // height and z are not used. A single -1 just borrows that one coordinate for a fixed place.
  if (givenX == -1 && givenZ == -1)
    effects->addEffectSynchroPlayer(model->zip, model->file, player, float(yaw), setNo);
  else
    effects->addEffect(model->zip, model->file, {x, height, z}, float(yaw), setNo);
  run.refreshesDrawing = true;
}
const auto places = command<setObject>(155);

void breakObject(Run& run, int32 setNo) {
  setNo = run.resolved(setNo);
  if (objectOf(setNo)) ScriptEffectManager::Instance()->deleteEffect(setNo);
}
const auto objectBreaks = command<breakObject>(156);

void turnObject(int32 setNo, int32 yaw) {
  // Takes whole units and sets the other two axes to 0, whereas turnObjectOn takes thousandths and
  // changes y alone.
  if (auto* object = objectOf(setNo)) object->getEffect().m_rotation = {0, float(yaw), 0};
}
const auto turns = command<turnObject>(158);

/// And lets it turn by itself from now on.
void turnObjectOn(int32 setNo, int32 yaw, int32 mode) {
  auto* object = objectOf(setNo);
  if (!object) return;
  object->getEffect().m_rotation.y = float(yaw) / 1000;
  // Modes 1, 2 and 3 become the flags 8, 16 and 32; other modes leave the movement flags as they
  // are.
  if (mode >= 1 && mode <= 3) object->changeEffectMoveFlag(uint8(4 << mode));
}
const auto turnsOn = command<turnObjectOn>(190);

void scaleObject(int32 setNo, int32 x, int32 y, int32 z) {
  // Scales come in thousandths, so 1500 is one and a half times the size.
  if (auto* object = objectOf(setNo))
    object->getEffect().m_scale = Vector3{float(x), float(y), float(z)} / 1000;
}
const auto scales = command<scaleObject>(170);

/// -1 is where the player is.
void moveObject(Run& run, int32 setNo, int32 time, int32 toX, int32 toZ, uint8 flags) {
  constexpr uint8 kHundredths = 0x40;
  auto* object = objectOf(setNo);
  if (!object) return;
  const Vector3 player = surroundings().player();
  const auto& own = run.script.scCurrentPosition;
  const float unit = flags & kHundredths ? 100 : 1;
  float x = float(toX) / unit, z = float(toZ) / unit;
  // Compared after the division, so with the hundredths flag it is -100 that means the current
  // place. The script's own position goes before the player's, and its y holds the field's z.
  if (x == -1) x = own ? own->x : player.x;
  if (z == -1) z = own ? own->y : player.z;
  if (addsHalfACell(1)) x += .5f, z += .5f;
  // Time is given in tenths: 25 is passed on as 2.5.
  object->setEffectMove(x, z, float(time) / 10, flags);
}
const auto moves = command<moveObject>(168);

// Heights are in thousandths, and the flags choose what they are measured from. With height 2000,
// AT_ONCE alone sets y to 2.5, and AT_ONCE with FROM_NOW lifts an object at 4 to 6. Without
// AT_ONCE and with time 0 it ends 1.5 above the ground.
void raiseObject(Run& run, int32 setNo, int32 height, uint8 flags, int32 time) {
  enum { AT_ONCE = 1, FROM_NOW = 2 };
  auto* object = objectOf(run.resolved(setNo));
  if (!object) return;
  const float h = float(height) / 1000;
  // With a time and no AT_ONCE the object itself is told the height and the duration; its position
  // is not touched here.
  if (!(flags & AT_ONCE) && time != 0) return object->setObjectHight(h, time * 100);
  Vector3& place = object->getEffect().m_position;
  if (flags & AT_ONCE)
    place.y = h + (flags & FROM_NOW ? place.y : .5f);
  else
    place.y = h + AreaManager::Instance()->ground.getHeight(place.x, place.z) - .5f;
  object->setObjectHight(0, 0);
}
const auto raises = command<raiseObject>(169);

void limitMotion(uint8 setNo, int16 time) {
  if (auto* object = objectOf(setNo)) object->setObjectMaxFrame(time * 100);
}
const auto limits = command<limitMotion>(195);

// ---- Motions. Frames have 15 units of their time

constexpr int32 kMotionFrame = 15;

void playMotion(Run& run, int32 setNo, int32 motion, int32 end) {
  if (auto* object = objectOf(run.resolved(setNo))) object->setAnimation(run.resolved(motion), end);
}
const auto motions = command<playMotion>(157);

/// Between two frames; a last one of 0 is the motion's own.
void playPart(int32 setNo, int32 motion, int32 end, int32 first, int32 last) {
  auto* object = objectOf(setNo);
  if (!object) return;
  // Neighbouring frames mean a single one: 7 to 8 starts at frame 8 and also ends there, at 120
  // units.
  if (first + 1 == last) first = last;
  object->setAnimation(motion, end);
  object->setTotal(first * kMotionFrame);
  object->setStartAnimTime(first * kMotionFrame);
  if (last) object->setObjectMaxFrame(last * kMotionFrame);
}
const auto parts = command<playPart>(249, masked);

// Unlike in playPart, a last frame of 0 is passed on as a real limit, and the direction is set to
// run backwards.
void playBack(int32 setNo, int32 motion, int32 end, int32 first, int32 last) {
  auto* object = objectOf(setNo);
  if (!object) return;
  object->setAnimation(motion, end);
  object->setTotal(first * kMotionFrame);
  object->setStartAnimTime(first * kMotionFrame);
  object->setObjectMaxFrame(last * kMotionFrame);
  object->setAnimDirection(-1);
}
const auto backwards = command<playBack>(420, masked);

// The first two arguments are read from the script but have no effect here.
void setUpObject(uint8, int32, int32 setting, int32 setNo, int32 value) {
  ScriptEffectManager::Instance()->setObjSetting(setting, setNo, value);
}
const auto settings = command<setUpObject>(213);

/// From clear in so many steps, or from opaque where those are below 0.
void fade(int32 setNo, int32 alpha, int32 kind, int32 steps) {
  constexpr int32 kMonster = 1;
  Ref<Object3D> who;
  if (kind == kMonster)
    who = MonsterManager::Instance()->getMonsterData(setNo);
  else if (auto* object = objectOf(setNo))
    who = object->getEffect();
  if (!who) return;
  // Sets the alpha without any motion, and also keeps 0 away from the division below.
  if (steps == 0) return who->setAlpha(alpha);
  const int32 start = steps < 0 ? 255 : 0;
  who->setAlpha(start);
  // To 255 in 10 steps gives 25 a step. Negative steps start at 255 and make the result negative:
  // to 55 in -10 steps gives -20.
  const int32 step = std::abs(start - alpha) / steps;
  // Whole division can yield 0, as for alpha 5 in 10 steps; 1 or -1 then takes its place so that
  // the fade still moves.
  who->setMotionAlpha(alpha, step ? step : steps < 0 ? -1 : 1);
}
const auto fades = command<fade>(226);

// ---- Growing and shrinking

void makeScales(Run& run, int32 count) {
  // Counts outside 1 to kMostObjects leave the slots as they were.
  if (count > 0 && count <= kMostObjects) run.script.scales.resize(size_t(uint8(count)));
}
const auto scaleSlots = command<makeScales>(240, Above{2000});

void animateScale(Run& run, int32 flags, int32 index, int32 setNo, int32 steps, int32 x, int32 y,
                  int32 z) {
  enum { HAS_VARIABLES = 1, RETURNS = 2, RETURNS_ONCE = 4 };
  constexpr int32 kVariables = 2000;
  auto& scales = run.script.scales;
  if (!scales.size()) return;
  // With this flag, values from 2000 on are numbers of variables and are replaced by their
  // contents; smaller ones are taken as written.
  if (flags & HAS_VARIABLES)
    for (int32* value : {&index, &setNo, &steps, &x, &y, &z})
      if (*value >= kVariables) *value = run.value(*value);
  // The return marks are set before steps is checked, so a call with 0 steps can still mark a
  // slot.
  if (flags & RETURNS) scales.slot(index).returns |= ScaleAnimations::FOR_EVER;
  if (flags & RETURNS_ONCE) scales.slot(index).returns |= ScaleAnimations::ONCE;
  // Ending goes by the object's number, not by the index of the slot.
  if (steps == 0) return scales.end(setNo);
  auto& slot = scales.slot(index);
  // The slot's own return marks are copied into the new value; without that, the assignment would
  // wipe what was just set. Steps are stored in a byte, so they must stay within 255.
  slot = {setNo,        Vector3{float(int16(x)), float(int16(y)), float(int16(z))} / 1000,
          uint8(steps), uint8(steps),
          slot.returns, true};
}
const auto scaleAnimations = command<animateScale>(236);

/// In thousandths, into three variables or into VAL0.
void getScale(Run& run, int16 flags, int32 setNo, int32 x, int32 y, int32 z) {
  constexpr int32 kMost = 20;
  if (flags & 1) setNo = run.value(setNo);
  // Slots from 20 on are not answered, and the target variables then keep their old values.
  const auto* object = setNo < kMost ? objectOf(setNo) : nullptr;
  if (!object) return;
  const Vector3 scale = object->getEffect().m_scale * 1000;
  // Bits 2, 4 and 8 send x, y and z to their own variables. An axis without its bit goes to
  // RETVAL, where a later one overwrites an earlier one: with flags 2, x gets its variable and
  // RETVAL ends up with z.
  int32 bit = 2;
  for (const auto [target, value] : {std::pair(x, scale.x), {y, scale.y}, {z, scale.z}}) {
    run.variables().setParam(flags & bit ? target : Variables::RETVAL, toWhole<int32>(value));
    bit *= 2;
  }
}
const auto scaleQuestions = command<getScale>(246);

// ---- Monsters

/// On a monster of that number in the area, which may have several.
void giveToMonster(Run& run, int32 monster, int32 index, int32 model, int32 motion, int32 end) {
  constexpr int32 kVariables = 2000;
  for (int32* value : {&monster, &index, &model, &motion})
    if (*value >= kVariables) *value = run.value(*value);
  const auto effects = ScriptEffectManager::Instance();
  const auto owner = MonsterManager::Instance()->getMonsterData(monster);
  if (featureConfig().isUseSetObjectMob != 1 || !effects || !owner) return;
  // Negative numbers name the effect file directly here, without being entered in field.models as
  // modelOf does.
  const auto file =
      model < 0 ? fmt::format("effect_{}.d4d", -model) : run.script.field.modelFile(model);
  if (file.empty()) return;
  effects->addEffect2(kEffects, file, *owner, owner->uuid, monster, index);
  // The new effect is looked up again by monster and index, the pair it was added under; if
  // nothing is found, the model could not be made and the log says so.
  if (auto* object = effects->findEffectByData(monster, index))
    object->setAnimation(motion, end);
  else
    textLog().SetLog(MSG_ERROR, "modelIDの設定ミスでエフェクト作成出来ません。");
}
const auto gifts = command<giveToMonster>(375);

/// The dead have waited for it.
void releaseDead(int32) { MonsterManager::Instance()->ExecuteScriptKillMonster(); }
const auto releases = command<releaseDead>(60, masked, marks);

/// Nobody tells when its motion is over: only who skips goes on.
void direct(Run& run) {
  enum { MOTION = 0 };
  const int32 kind = run.code.read<uint8>();
  // These 9 bytes must be passed over for every kind, or the next command would be read from the
  // wrong place.
  run.code.skip(1 + 2 * 4);  // which monster, and what it does
  if (kind == MOTION) run.waitFor(PHASE_SC_BOSS);
}
const auto monsterEvents = command<direct>(121);

}  // namespace
}  // namespace morva
