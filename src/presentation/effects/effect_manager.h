// All effects that the world shows now. Each takes a step and is placed once a frame, after all who
// move have moved.
#pragma once
#include <list>
#include <map>
#include <memory>
#include <span>

#include "engine/object/singleton.h"
#include "presentation/effects/effect.h"

namespace morva {

class Morva_Avatar;

/// What lies on the ground for a while.
struct GroundEffect {
  int32 id = 0;
  Vector3 at;
  int32 owner = 0, skill = 0, serial = 0;  // by these three it is found again
  int32 seconds = 0;                       // that are left
  EffectSize scale;
  int32 place = EFFECT_AT_USER, turn = EFFECT_UNTURNED;
  bool shows = true;  // the player wants to see it
};

class EffectManager : public Singleton<EffectManager> {
 public:
  /// Returns how long the effect lives, in milliseconds, also when there is nothing to see.
  float AddEffect(const EffectRequest& request);
  float AddPositionBuffEffect(const GroundEffect& effect);
  /// Half transparent, once the time is up.
  void addTransparencyEffect(int32 uuid, float delay) { _seeThrough.push_back({uuid, delay}); }

  /// At whoever bears the uuid when the time is up. It grows by so much a second.
  void setWaitEffectList(int32 id, EffectSize growth, int32 monsterUuid, float milliseconds) {
    _waiting.push_back({id, growth, monsterUuid, milliseconds, true});
  }
  void setWaitEffectList_Avatar(int32 id, EffectSize growth, int32 uuid, float milliseconds) {
    _waiting.push_back({id, growth, uuid, milliseconds, false});
  }

  /// Without fading; -1 stands for all owners.
  void DeleteSelectedEffectType(std::initializer_list<int32> kinds, int32 owner = -1);
  void DeleteAuraEffect(int32 owner);

  /// Fades it, unless it shall go at once.
  void DeletePositionBuffEffect(int32 owner, int32 skill, int32 serial, bool atOnce);
  std::optional<Vector3> GetPositionBuffPosition(int32 owner, int32 skill, int32 serial) const;
  /// Of the one that stays longest. Being asked costs it a moment, so that equals take turns.
  std::optional<Vector3> GetPositionBuffPositionLast(int32 owner, int32 skill, int32 serial);
  int32 getPositionBuffNum(int32 owner) const;
  /// Serves until the next frame.
  Effect* getSkillEffect(int32 owner, int32 skill) const;

  // A figure that stands behind whoever has called it
  void AddGomaModelDrawList(int32 uuid) { _companions.try_emplace(uuid); }
  void RemoveGomaModelDrawList(int32 uuid);
  bool IsDrawGomaModel(int32 uuid) const { return _companions.contains(uuid); }
  /// In each frame in which its owner is drawn: in all others it doesn't show.
  void DrawGomaModel(int32 uuid, const Morva_Avatar& avatar, Vector3 position, Vector3 rotation);

  /// What effects and other models of the field hang on.
  SceneObject& effectTree() const { return *_tree; }
  size_t count() const { return _effects.size(); }
  /// Ends all of them.
  void Dispose();

  MEMBERS(EffectManager, Singleton<EffectManager>)

 protected:
  void onCreate() override;
  void onLateStep() override;

 private:
  struct Waiting {
    int32 id;
    EffectSize growth;
    int32 uuid;
    float milliseconds;
    bool isMonster;
  };
  struct SeeThrough {
    int32 uuid;
    float milliseconds;
  };
  struct Companion : Effect {
    bool isDrawn = false;  // in this frame
  };

  const std::string& fileOf(int32 id);
  /// Of none, it is only told how long it would have lived.
  Effect* begin(const EffectRequest& request, float& life);
  template <class Condition>
  Effect* find(Condition condition) const;
  void beginWaiting(int32 milliseconds);

  Ref<SceneObject> _tree;
  std::vector<std::unique_ptr<Effect>> _effects, _spare;
  std::vector<Waiting> _waiting;
  std::vector<SeeThrough> _seeThrough;
  std::map<int32, Companion> _companions;  // by their owners' uuids
  std::map<int32, std::string> _files;
};

/// Where a scene shows no effects, there is none.
float AddEffect(const EffectRequest& request);

/// Has the field's camera shake for so many tenths of a second, by hundredths of a unit; 255 is
/// without end. While it shakes already, nothing changes.
void ShakeMonitor(int32 time = 10, float strength = 3);

}  // namespace morva
