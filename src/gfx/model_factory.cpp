/*
 * Hands out pooled models by class and file. A request first looks for an idle model that showed
 * the same file, and otherwise rents one from the pool of its class, which copies the class's
 * original. Models come back through Return or ClearCache, emptied of their file's content, and
 * can then serve any file of that class.
 */
#include "gfx/model_factory.h"

#include "engine/base/global.h"
#include "engine/object/template.h"

namespace morva {
namespace {

/// Stand in for templates of classes that need nothing but themselves.
Global<std::map<const ClassInfo*, std::shared_ptr<SceneObject>>> plainOriginals;

}  // namespace

SceneObject& ModelFactory::original(const ClassInfo& type) {
  if (auto found = loadTemplate(std::string(type.name))) return *found;
  auto& plain = (*plainOriginals)[&type];
  if (!plain) {
    plain = std::make_shared<SceneObject>(std::string(type.name));
    plain->add(type);
  }
  return *plain;
}

PooledModel& ModelFactory::forFile(const ClassInfo& type, const std::string& file) {
  auto ofType = _models.find(&type);
  if (ofType == _models.end())
    ofType = _models.try_emplace(&type, Models{ObjectPool(original(type)), {}}).first;
  auto& models = ofType->second;
  auto& known = models.byFile[file];
  // Drops references to models that were destroyed elsewhere.
  std::erase(known, nullptr);
  for (auto& model : known)
    if (!model->ActiveInstance) return *model;
  auto model = models.pool.rent(&object()).findBelow<PooledModel>(true);
  model->IsUseObjectPoolObject = true;
  known.push_back(model);
  return *model;
}

void ModelFactory::takeBack(Models& models, Ref<PooledModel> model) {
  // The content goes first, since the pool knows only classes and the next user may want another
  // file.
  if (!model) return;
  model->DestroyModelObject();
  model->ActiveInstance = false;
  models.pool.giveBack(&model->object());
}

void ModelFactory::Return(Ref<PooledModel> model) {
  if (!model) return;
  auto found = _models.find(&model->type());
  if (found == _models.end()) return;
  // The model doesn't say which file it was for, so all lists are searched. Left in one, it could
  // be handed out there while rented for another file.
  for (auto& [file, known] : found->second.byFile) std::erase(known, model);
  takeBack(found->second, model);
}

/// Whoever got one that somebody else still shows would move it with them, and lose it to them.
void ModelFactory::ClearCache() {
  // The lists are moved out before the loop, so models in use can be put back under their file
  // while it runs.
  for (auto& [type, models] : _models)
    for (auto& [file, known] : std::exchange(models.byFile, {}))
      for (auto& model : known)
        if (model && model->ActiveInstance)
          models.byFile[file].push_back(model);
        else
          takeBack(models, model);
}

void ModelFactory::Dispose() {
  // Idle models still listed under a file aren't in a pool and stay; ClearCache moves them there.
  for (auto& [type, models] : _models) models.pool.clear();
}

}  // namespace morva
