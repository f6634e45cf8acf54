// Makes the models of the world from their templates, and uses those again that come and go often.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/object/pool.h"
#include "engine/object/singleton.h"

namespace morva {

/// Base of the models that are used again: monsters and effects.
class PooledModel : public Component {
 public:
  bool ActiveInstance = false;         // in use, from its set-up until it is disposed of
  bool IsUseObjectPoolObject = false;  // whoever disposes of it parks it and destroys nothing

  /// Destroys what was loaded from the model's file.
  virtual void DestroyModelObject() = 0;

  MEMBERS(PooledModel, Component)
};

class ModelFactory : public Singleton<ModelFactory> {
 public:
  /// A new object of that class, as assets/objects/CLASS.xml describes it.
  template <class T>
  static T& Instantiate(SceneObject* parent = nullptr) {
    return *instantiate(original(T::classInfo()), parent).template findBelow<T>(true);
  }

  /// One that showed this file before and isn't in use, else one from the pool of its class. It is
  /// free for others until its set-up.
  template <class T>
  T& InstantiateFor(const std::string& file) {
    return static_cast<T&>(forFile(T::classInfo(), file));
  }
  void Return(Ref<PooledModel> model);

  /// Takes back all that nobody uses: the next area shows other files.
  void ClearCache();
  /// Destroys what was taken back.
  void Dispose();

 protected:
  void onDestroy() override { Dispose(); }

 private:
  struct Models {
    ObjectPool pool;
    std::map<std::string, std::vector<Ref<PooledModel>>> byFile;
  };

  static SceneObject& original(const ClassInfo& type);
  PooledModel& forFile(const ClassInfo& type, const std::string& file);
  void takeBack(Models& models, Ref<PooledModel> model);

  std::map<const ClassInfo*, Models> _models;
  MEMBERS(ModelFactory, Singleton<ModelFactory>)
};

}  // namespace morva
