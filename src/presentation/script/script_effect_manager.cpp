/*
 * Keeps the objects that scripts and monsters put into the field, steps them and drops those that
 * have ended. The adding methods look for an object under the same number, keep or remove it, load
 * a new one through place, and then set its position, its rotation or the object it goes with.
 * _objects owns them, and isMonsters splits them into two groups whose numbers don't clash.
 * Deleting starts an object's end by effectBreak; onStep erases it once its step returns false.
 * Pointers from the find methods last until the object is erased.
 */
#include "presentation/script/script_effect_manager.h"

#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "foundation/ground_plane.h"
#include "foundation/layers.h"
#include "world/area/area_manager.h"
#include "world/people.h"

namespace morva {
namespace {

const auto placedScriptEffectManager = inScenes<ScriptEffectManager>("Game", "EffectStage");

constexpr const char* kEffects = "effect.zip";

bool isSame(Vector3 a, Vector3 b) {
  constexpr float kLeast = 1e-10f;
  // Compares squared lengths: points less than .00001 apart count as the same.
  const Vector3 difference = a - b;
  return dot(difference, difference) < kLeast;
}

/// There, what glows would lie under the ground's own lights.
bool glowsLast(int32 area) {
  return (area >= 25500 && area < 25600) || (area >= 27000 && area < 27100);
}

}  // namespace

void ScriptEffectManager::onCreate() {
  Singleton::onCreate();
  // Figures are made through the ModelFactory instance, so one has to exist before the first
  // object is loaded.
  if (!ModelFactory::Instance()) object().add<ModelFactory>();
  _fieldTree = SceneObject::create("ScriptField", &object());
  _fieldTree->setLayer(int(eLayer::FieldObject));
  _effectTree = SceneObject::create("ScriptEffects", &object());
  _effectTree->setLayer(int(eLayer::Effect));
}

template <class Condition>
ScriptObject* ScriptEffectManager::find(Condition condition) const {
  // The first match is kept until a figure turns up, and no later match replaces a figure.
  ScriptObject* found = nullptr;
  for (auto& object : _objects)
    if (condition(*object) && (!found || (object->isFigure() && !found->isFigure())))
      found = object.get();
  return found;
}

// Leaves out entries with isMonsters, yet finds what the uuid form of addEffect has put on a
// monster, as that is stored without the mark.
ScriptObject* ScriptEffectManager::findEffectBySetNo(int32 setNo) const {
  return find([&](auto& object) { return !object.isMonsters && object.setNo == setNo; });
}

ScriptObject* ScriptEffectManager::findEffectByData(int32 setNo, int32 index) const {
  return find([&](auto& object) {
    return object.isMonsters && object.setNo == setNo && object.index == index;
  });
}

ScriptObject* ScriptEffectManager::findFigureAt(Vector3 place) const {
  constexpr float kHardly = .8f;  // half a cell both ways where the map is drawn aside
  // The first in the list within this reach is taken, not the nearest.
  return find([&](auto& object) {
    return object.isFigure() && !object.isMonsters &&
           MagnitudeXZ(object.getEffect().m_position, place) < kHardly;
  });
}

int32 ScriptEffectManager::getNumberOfEffect() const {
  return int32(std::ranges::count_if(
      _objects, [](auto& object) { return object->isFigure() && !object->isMonsters; }));
}

// Destroys one object at once, without a fade, and the figure first if the number stands for two.
// Without a match `object` is null, which equals no entry, so nothing is erased.
void ScriptEffectManager::remove(int32 setNo, bool isMonsters) {
  auto* object =
      find([&](auto& one) { return one.isMonsters == isMonsters && one.setNo == setNo; });
  std::erase_if(_objects, [&](auto& one) { return one.get() == object; });
}

// Loads one object, files it under its numbers and returns a pointer that stays good while the
// vector grows, because the vector holds unique_ptrs. When loading fails it returns null and adds
// nothing.
ScriptObject* ScriptEffectManager::place(const std::string& zip, const std::string& file,
                                         int32 setNo, int32 index, bool isMonsters,
                                         int32 monsterUuid) {
  // A path that merely contains the name goes to the effect tree, while the draw order below asks
  // for the bare name.
  const bool isEffect = zip.find(kEffects) != zip.npos;
  auto& parent = isEffect ? *_effectTree : *_fieldTree;
  auto loaded = ScriptObject::load(zip, file, parent);
  if (!loaded) return nullptr;
  loaded->setNo = setNo, loaded->index = index;
  loaded->isMonsters = isMonsters;
  loaded->monsterUuid = monsterUuid;
  if (zip == kEffects && loaded->isFigure()) loaded->setDrawOrder(ScriptObject::Alpha);
  if (monsterUuid == -1) loaded->raise();
  loaded->getEffect().object().setLayer(parent.layer(), true);
  _objects.push_back(std::move(loaded));
  return _objects.back().get();
}

void ScriptEffectManager::addEffect(const std::string& zip, const std::string& file, Vector3 place,
                                    float yaw, int32 setNo) {
  auto* known = findEffectBySetNo(setNo);
  // A figure that is already ending has to be replaced, or it would vanish at its new place. What
  // is no figure is loaded anew each time.
  const bool stays = known && known->isFigure() && known->zipName == zip &&
                     known->fileName == file && known->isAlive();
  if (stays)
    known->stopMoving();
  else
    remove(setNo, false);
  // this-> is needed because the parameter hides the method. After remove, `known` dangles and
  // must not be read.
  auto* object = stays ? known : this->place(zip, file, setNo, 0, false);
  if (!object) return;
  object->getEffect().m_position = place;
  object->getEffect().setRotation(yaw);
}

void ScriptEffectManager::addEffectSynchroPlayer(const std::string& zip, const std::string& file,
                                                 Vector3 place, float yaw, int32 setNo) {
  auto* known = findEffectBySetNo(setNo);
  const bool stays = known && known->isFigure() && known->zipName == zip && known->fileName == file;
  if (!stays) remove(setNo, false);
  auto* object = stays ? known : this->place(zip, file, setNo, 0, false);
  if (!object) return;
  object->getEffect().setRotation(yaw);
  // One that stays takes the new yaw, but neither the place nor a new binding.
  if (stays) return;
  object->getEffect().m_position = place;
  object->getEffect().synchroObj = people().player;
}

bool ScriptEffectManager::addEffect(const std::string& zip, const std::string& file,
                                    Object3D& monster, int32 uuid, int32 setNo) {
  auto* known = findEffectBySetNo(setNo);
  // The same file under this number counts as shown already; the monster and its uuid are not
  // compared.
  if (known && known->zipName == zip && known->fileName == file) return true;
  if (known) remove(setNo, false);
  // Clears away script figures that stand exactly where the monster is. It comes before place, so
  // that the new figure can't be hit by it.
  std::erase_if(_objects, [&](auto& one) {
    return !one->isMonsters && one->isFigure() &&
           isSame(one->getEffect().m_position, monster.m_position);
  });
  auto* object = place(zip, file, setNo, 0, false, uuid);
  if (!object) return false;
  object->getEffect().synchroObj = monster;
  object->getEffect().m_rotation = monster.m_rotation;
  return true;
}

void ScriptEffectManager::addEffectSynchroMonster(const std::string& zip, const std::string& file,
                                                  Object3D& monster, float yaw, int32 setNo,
                                                  int32 index) {
  // The index plays no part here: one object of the monsters' group goes, whichever index it has.
  remove(setNo, true);
  auto* object = place(zip, file, setNo, index, true);
  if (!object) return;
  object->getEffect().synchroObj = monster;
  // yaw counts for field objects alone; a figure takes over the monster's rotation.
  object->getEffect().m_rotation = object->isFigure() ? monster.m_rotation : Vector3{0, yaw, 0};
}

void ScriptEffectManager::addEffect2(const std::string& zip, const std::string& file,
                                     Object3D& monster, int32 uuid, int32 setNo, int32 index) {
  // Here number and index must both match, so several objects can stand under one number with
  // different indices.
  std::erase_if(_objects, [&](auto& one) {
    return one->isMonsters && one->setNo == setNo && one->index == index;
  });
  auto* object = place(zip, file, setNo, index, true, uuid);
  if (!object) return;
  object->getEffect().synchroObj = monster;
  object->getEffect().m_rotation = monster.m_rotation;
}

void ScriptEffectManager::deleteEffect(int32 setNo) {
  // The object stays in the list, and can still be found, until its end has run its course.
  if (auto* object = findEffectBySetNo(setNo)) object->effectBreak();
}
void ScriptEffectManager::deleteScriptEffect(int32 setNo, int32 index) {
  if (auto* object = findEffectByData(setNo, index)) object->effectBreak();
}

std::vector<ScriptObject*> ScriptEffectManager::findEffects(Vector3 position,
                                                            Vector3 rotation) const {
  std::vector<ScriptObject*> found;
  for (auto& object : _objects)
    if (object->isFigure() && !object->isMonsters &&
        isSame(object->getEffect().m_position, position) &&
        isSame(object->getEffect().m_rotation, rotation))
      found.push_back(object.get());
  return found;
}
void ScriptEffectManager::deleteEffect(Vector3 position, Vector3 rotation) {
  for (auto* object : findEffects(position, rotation)) object->effectBreak();
}
void ScriptEffectManager::setScaleEffect(Vector3 position, Vector3 rotation, Vector3 scale) {
  for (auto* object : findEffects(position, rotation)) object->getEffect().m_scale = scale;
}

void ScriptEffectManager::setObjSetting(int32 setting, int32 setNo, int32 value) {
  enum : int32 { LAYER, DEFAULT_MOTION };
  auto* object = findEffectBySetNo(setNo);
  if (!object) return;
  if (setting == DEFAULT_MOTION) object->setDefaultMotion(value);
  if (setting != LAYER) return;
  // Without an area manager Alpha stays Alpha. In area 25537 it becomes Last, and a value that is
  // neither of the two gives Normal.
  auto area = AreaManager::Instance();
  const bool isLast = value == ScriptObject::Last ||
                      (value == ScriptObject::Alpha && area && glowsLast(area->getAreaID()));
  object->setDrawOrder(isLast                         ? ScriptObject::Last
                       : value == ScriptObject::Alpha ? ScriptObject::Alpha
                                                      : ScriptObject::Normal);
}

void ScriptEffectManager::UpdateScriptMove(int32 steps) {
  for (auto& object : _objects) object->ScriptUpdateMove(steps);
}

void ScriptEffectManager::Skip() {
  for (auto& object : _objects) object->Skip();
}

void ScriptEffectManager::onStep() {
  // The predicate steps each object once. A step must not add to _objects or clear it, as that
  // would upset the erasing under way.
  std::erase_if(_objects, [](auto& object) { return !object->step(clock().frameMilliseconds()); });
}

}  // namespace morva
