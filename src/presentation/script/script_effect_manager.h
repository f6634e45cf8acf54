// All that scripts and special monsters have put into the field, by the numbers that they gave it.
#pragma once
#include "engine/object/singleton.h"
#include "presentation/script/script_object.h"

namespace morva {

class ScriptEffectManager : public Singleton<ScriptEffectManager> {
 public:
  // By scripts, whose numbers go from 0 to 1999
  /// One that stands there already with this number and file only moves; another one gives way.
  void addEffect(const std::string& zip, const std::string& file, Vector3 place, float yaw,
                 int32 setNo);
  void addEffectSynchroPlayer(const std::string& zip, const std::string& file, Vector3 place,
                              float yaw, int32 setNo);
  /// On a monster, with which it dies. False when it can't be shown.
  bool addEffect(const std::string& zip, const std::string& file, Object3D& monster, int32 uuid,
                 int32 setNo);

  // With monsters, which know theirs by an index, too
  void addEffectSynchroMonster(const std::string& zip, const std::string& file, Object3D& monster,
                               float yaw, int32 setNo, int32 index);
  void addEffect2(const std::string& zip, const std::string& file, Object3D& monster, int32 uuid,
                  int32 setNo, int32 index);

  /// Figures come first where a number stands for two. None, or until the next frame.
  ScriptObject* findEffectBySetNo(int32 setNo) const;
  ScriptObject* findEffectByData(int32 setNo, int32 index) const;
  /// Whose feet are there, or hardly beside it.
  ScriptObject* findFigureAt(Vector3 place) const;
  /// Of the figures that scripts have placed.
  int32 getNumberOfEffect() const;

  /// Fades it.
  void deleteEffect(int32 setNo);
  void deleteScriptEffect(int32 setNo, int32 index);
  /// All figures of scripts that stand exactly so.
  std::vector<ScriptObject*> findEffects(Vector3 position, Vector3 rotation) const;
  void deleteEffect(Vector3 position, Vector3 rotation);
  void setScaleEffect(Vector3 position, Vector3 rotation, Vector3 scale);
  void clearEffect() { _objects.clear(); }

  /// 0 sets its layer (1 glows, 2 comes last), 1 its default motion.
  void setObjSetting(int32 setting, int32 setNo, int32 value);
  void UpdateScriptMove(int32 steps);
  void Skip();

  MEMBERS(ScriptEffectManager, Singleton<ScriptEffectManager>)

 protected:
  void onCreate() override;
  void onStep() override;
  void onDestroy() override { clearEffect(); }

 private:
  /// One that dies with a monster is drawn with its kind, whatever its number.
  ScriptObject* place(const std::string& zip, const std::string& file, int32 setNo, int32 index,
                      bool isMonsters, int32 monsterUuid = -1);
  void remove(int32 setNo, bool isMonsters);
  template <class Condition>
  ScriptObject* find(Condition condition) const;

  Ref<SceneObject> _fieldTree, _effectTree;
  std::vector<std::unique_ptr<ScriptObject>> _objects;
};

}  // namespace morva
