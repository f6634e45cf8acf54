// What gives a scene object its behaviour.
#pragma once
#include <memory>

#include "engine/base/callback_list.h"
#include "engine/object/kept.h"
#include "engine/object/members.h"
#include "engine/object/values.h"
#include "engine/task/cancel.h"

namespace morva {

class SceneObject;

/// Override its hooks as protected members and name the class with MEMBERS. In the order in which
/// they run, parents before children:
class Component : public Kept {
 public:
  /// Once, before whoever made the object goes on; on an inactive object not before it is
  /// activated. The whole tree that came with it stands already.
  virtual void onCreate() {}
  virtual void onEnable() {}
  /// Once, before the first step.
  virtual void onStart() {}
  virtual void onStep() {}
  /// Every 0.02 s of frame time: none, one or several a frame.
  virtual void onFixedStep() {}
  /// After all steps of a frame: for what follows others.
  virtual void onLateStep() {}
  virtual void onDisable() {}
  /// The object came below another parent.
  virtual void onParentChange() {}
  /// References to the object read none already; its own fields and object() still serve.
  virtual void onDestroy() {}
  virtual void onPause() {}
  virtual void onResume(double secondsAway) { (void)secondsAway; }

  SceneObject& object() const { return *_object; }
  bool enabled() const { return _enabled; }
  void setEnabled(bool enabled);
  /// Enabled, and its object active.
  bool running() const { return _running; }
  /// Cancelled when this component is destroyed.
  CancelToken whileAlive();

  /// The nearest component of that class on the same object.
  template <class T>
  Ref<T> sibling() const;

  static const ClassInfo& classInfo();
  virtual const ClassInfo& type() const { return classInfo(); }

 protected:
  /// What this component wants to be told of. Ends when it is destroyed: who has closed in the same
  /// frame hears no more.
  Subscriptions _listening;

 private:
  friend class SceneObject;
  friend class World;
  friend class ComponentList;

  SceneObject* _object = nullptr;
  std::shared_ptr<SceneObject> _keepsObject;  // from its end on: a task may outlive the object
  std::unique_ptr<CancelSource> _alive;
  enum { New, InCreation, Created } _creation = New;
  bool _enabled = true, _running = false, _started = false, _ended = false;
  uint32 _places[4]{};  // in the lists of its steps and of its class; 0 is none
};

}  // namespace morva
