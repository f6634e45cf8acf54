/*
 * Turns files from archives into shared figures, scenes, textures and motions, each cached under
 * its archive and file name. Direct calls go through load or loadModel and read at once on the
 * calling thread; tasks go through fill, which reads on a worker and then stores the result. Both
 * ways use the same decoders and keys, so either finds what the other has stored. Model files are
 * also corrected before they are stored. The decoders touch neither the caches nor the set of
 * running reads, which is why they can run on workers.
 */
#include "gfx/model_cache.h"

#include <set>

#include "engine/base/at_end.h"
#include "engine/base/cache.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/draw/texture.h"
#include "engine/task/worker.h"
#include "foundation/fill_text.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/figure/behaviour.h"
#include "gfx/figure/container.h"
#include "gfx/model_fixes.h"
#include "gfx/scenegraph/behaviour.h"
#include "gfx/scenegraph/reader.h"

namespace morva::NativeGraphics {
namespace {

/// One of both, or neither. Whoever shows a part of it holds all of it: that is how its cache
/// knows.
struct LoadedModel {
  Figure figure;
  std::shared_ptr<M3GWorld> world;
};
Figure figureOf(const std::shared_ptr<const LoadedModel>& model) {
  Figure figure = model->figure;
  // Points to the form but owns the whole model, so the model lives as long as somebody holds this
  // form.
  figure.shape = {model, figure.shape.get()};
  return figure;
}
std::shared_ptr<const M3GWorld> worldOf(const std::shared_ptr<const LoadedModel>& model) {
  // For a figure's file the result is null, although it shares the model's ownership.
  return {model, model->world.get()};
}

struct Caches {
  Cache<const LoadedModel> models;
  Cache<Texture> textures;
  Cache<const FigureShape> shapes;
  Cache<const MCMtra> motions;
  std::vector<std::shared_ptr<const MCMtra>> sharedMotions;  // they stay loaded
  std::set<std::string> beingRead;                           // on workers, by key
};
Global<Caches> caches;

struct FileName {
  std::string zipName, fileName;
  std::string key() const { return zipName + "#" + fileName; }
};

/// Reads a file with `decode`. Any thread may.
template <class Decode>
auto read(const FileName& name, Decode decode) -> decltype(decode(ByteView{})) {
  auto content = NativeUnzip::getZipedFile(name.zipName, name.fileName);
  if (!content || content->empty()) return nullptr;
  try {
    return decode(*content);
  } catch (const DataError&) {
    logException(std::current_exception(), "in " + name.key());
    return nullptr;
  }
}

template <class T, class Decode>
std::shared_ptr<T> load(Cache<T>& cache, const std::string& key, const FileName& name,
                        Decode decode) {
  // A null is stored as well, so a missing file isn't opened again at each call. This relies on
  // contains being true for a null entry, as does the loop in fill.
  if (!cache.contains(key)) cache.put(key, read(name, decode));
  return cache.find(key);
}

/// Has a worker read a file, and `keep` put what it holds into the cache. Whoever wants the same
/// meanwhile waits for it.
template <class T, class Decode, class Keep>
Task<> fill(Cache<T>* cache, std::string key, FileName name, Decode decode, Keep keep) {
  // Checked anew after each wait: if the other read ended without an entry in this cache, whoever
  // waited takes over.
  while (!cache->contains(key)) {
    // One set serves all caches. If the same file is wanted as a form and as a model, the two
    // reads take turns, and each fills its own cache.
    if (!caches->beingRead.insert(key).second) {
      co_await until([&] { return !caches->beingRead.contains(key); });
      continue;
    }
    // Lets the waiting ones go on even if the read throws. It is declared before the result is
    // stored, so the key leaves the set only after that. The caches may be gone by then, hence the
    // check.
    const AtEnd done([&] {
      if (auto* existing = caches.existing()) existing->beingRead.erase(key);
    });
    // The worker gets its own copies of name and decoder and needs nothing from this task.
    auto made = co_await onWorker([=] { return read(name, decode); });
    // A direct call doesn't look at beingRead and may have stored the file meanwhile. Its entry
    // stays, so that all go on sharing one object.
    if (!cache->contains(key)) keep(std::move(made));  // else somebody couldn't wait
  }
}

template <class T, class Decode>
Task<std::shared_ptr<T>> loadAsync(Cache<T>* cache, std::string key, FileName name, Decode decode) {
  co_await fill(cache, key, name, decode,
                [=](std::shared_ptr<T> made) { cache->put(key, std::move(made)); });
  co_return cache->find(key);
}

std::shared_ptr<const FigureShape> decodeShape(ByteView file) {
  return std::make_shared<FigureShape>(FigureShape::read(file));
}
std::shared_ptr<const MCMtra> decodeMotions(ByteView file) {
  return std::make_shared<MCMtra>(MCMtra::read(file));
}
auto decodeTexture(uint32 mode) {
  // The mode is captured by value, since the decoder is used after this call has returned.
  return [mode](ByteView file) { return makeFigureTexture(file, mode); };
}
std::string textureKey(const FileName& name, uint32 mode) {
  // One picture in modes 0 and 3 makes two textures, with keys ending in "#0" and "#3".
  return name.key() + "#" + std::to_string(mode);
}
FileName avatarMotions(int32 id) {
  return {"avatar/motion.zip", "body_" + std::to_string(id) + ".mtra"};
}
std::shared_ptr<const MCMtra> keepShared(std::shared_ptr<const MCMtra> motions) {
  auto& kept = caches->sharedMotions;
  // Compares pointers: asking again for the same loaded motions adds no second entry, and a null
  // is never kept.
  if (motions && std::ranges::find(kept, motions) == kept.end()) kept.push_back(motions);
  return motions;
}

std::shared_ptr<LoadedModel> decodeModel(ByteView file) {
  // Not const yet, because keep still corrects it. After that it is handed out as const only.
  auto model = std::make_shared<LoadedModel>();
  if (modelFileKind(file) == ModelFile::SCENE)
    model->world = readScene(file);
  else
    model->figure = readFigureFile(file);
  return model;
}

void keep(const FileName& name, std::shared_ptr<LoadedModel> model) {
  // Corrections come before the model is stored, so nobody gets it without them. A null model
  // skips both and is stored as missing.
  if (model && model->world) OverrideH3TAppearance(name.zipName, name.fileName, *model->world);
  if (model && model->figure) OverrideFigure(name.zipName, name.fileName, model->figure);
  caches->models.put(name.key(), model);
}

std::shared_ptr<const LoadedModel> loadModel(const FileName& name) {
  // Doesn't wait for a running Preload of the same file but reads it here; fill then drops its own
  // result.
  if (!caches->models.contains(name.key())) keep(name, read(name, decodeModel));
  return caches->models.find(name.key());
}

}  // namespace

Task<> Preload(std::string zipName, std::string fileName) {
  FileName name{zipName, fileName};
  // Calls fill instead of loadAsync, because a model has to pass through keep to be corrected.
  co_await fill(&caches->models, name.key(), name, decodeModel,
                [=](std::shared_ptr<LoadedModel> model) { keep(name, std::move(model)); });
}

Figure LoadFigure(const std::string& zipName, const std::string& fileName) {
  auto model = loadModel({zipName, fileName});
  return model ? figureOf(model) : Figure{};
}

std::shared_ptr<const M3GWorld> LoadM3GWorld(const std::string& zipName,
                                             const std::string& fileName) {
  auto model = loadModel({zipName, fileName});
  return model ? worldOf(model) : nullptr;
}

int32 CheckD4DZip(const std::string& zipName, const std::string& fileName) {
  // Loads and caches the whole model to find out. A scene, a missing file and a damaged one all
  // give 0.
  return bool(LoadFigure(zipName, fileName));
}

std::shared_ptr<Texture> LoadBmp(const std::string& zipName, const std::string& fileName, int32 id,
                                 uint32 mode) {
  // The id goes into the name before the key is made, so each id has its own entry.
  FileName name{zipName, fillText(fileName, id)};
  return load(caches->textures, textureKey(name, mode), name, decodeTexture(mode));
}

std::shared_ptr<const FigureShape> LoadMbac(const std::string& zipName, const std::string& fileName,
                                            int32 id) {
  FileName name{zipName, fillText(fileName, id)};
  return load(caches->shapes, name.key(), name, decodeShape);
}

std::shared_ptr<const MCMtra> LoadMtra(const std::string& zipName, const std::string& fileName) {
  FileName name{zipName, fileName};
  return load(caches->motions, name.key(), name, decodeMotions);
}
std::shared_ptr<const MCMtra> LoadMtra(int32 id) {
  auto name = avatarMotions(id);
  return keepShared(LoadMtra(name.zipName, name.fileName));
}
void ForgetSharedMotions() {
  // Both have to go: with the list alone cleared, the cache could still hand out the old motions.
  // Whoever holds some keeps them.
  caches->sharedMotions.clear();
  caches->motions.clear();
}

Ref<SceneObject> LoadD4DObjectFromZip(const std::string& zipName, const std::string& fileName,
                                      SceneObject* parent) {
  FileName name{zipName, fileName};
  auto model = loadModel(name);
  if (!model) return nullptr;
  // A model that isn't null holds a scene or a figure, so without a world it is a figure.
  if (model->world)
    return M3GBehaviour::CreateBehaviourObject(
        fileName, worldOf(model), GetIgnoreH3TMeshBoundsSort(zipName, fileName), parent);
  return MCBehaviour::CreateBehaviourObject(name.key(), figureOf(model), parent);
}

Ref<SceneObject> LoadD4DObjectByMbacBmpMtraFromZip(const std::string& zipName,
                                                   const std::string& mbacName,
                                                   const std::string& bmpName,
                                                   const std::string& mtraName,
                                                   SceneObject* parent) {
  auto texture = LoadBmp(zipName, bmpName);
  if (!texture) return nullptr;
  return MCBehaviour::CreateBehaviourObject(
      mbacName,
      {.shape = LoadMbac(zipName, mbacName),
       .textures = {texture},
       .mtra = mtraName.empty() ? nullptr : LoadMtra(zipName, mtraName)},
      parent);
}

Task<std::shared_ptr<const MCMtra>> LoadMtraAsync(int32 id) {
  auto name = avatarMotions(id);
  co_return keepShared(co_await loadAsync(&caches->motions, name.key(), name, decodeMotions));
}

Task<Figure> LoadPart(PartFiles files) {
  FileName shape{files.zipName, files.shape}, picture{files.bmpZipName, files.texture};
  auto form = loadAsync(&caches->shapes, shape.key(), shape, decodeShape);
  auto texture = loadAsync(&caches->textures, textureKey(picture, files.mode), picture,
                           decodeTexture(files.mode));
  Figure figure{.shape = co_await form, .textures = {co_await texture}};
  // Half a part counts as none: a form without its picture, or the reverse, gives an empty figure.
  co_return figure.shape&& figure.textures[0] ? figure : Figure{};
}

void RefreshCaches() { collectUnused(); }

}  // namespace morva::NativeGraphics
