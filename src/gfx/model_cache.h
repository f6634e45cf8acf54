// Models, textures and motions out of the archives, each read once for all who show it.
//
// What is missing or damaged is none, and is looked for again after the next refresh: archives
// arrive while the game runs. All of this belongs to the main thread; reading may take place on
// workers.
#pragma once
#include <memory>
#include <string>

#include "engine/task/task.h"
#include "gfx/figure/figure.h"

namespace morva {

namespace m3g {
struct World;
}
using M3GWorld = m3g::World;

namespace NativeGraphics {

/// Of a model file: a figure, or a scene.
Figure LoadFigure(const std::string& zipName, const std::string& fileName);
std::shared_ptr<const M3GWorld> LoadM3GWorld(const std::string& zipName,
                                             const std::string& fileName);
/// 1 for a figure.
int32 CheckD4DZip(const std::string& zipName, const std::string& fileName);

/// Reads a model file on a worker, so that whoever asks for it next doesn't hold up the frame.
Task<> Preload(std::string zipName, std::string fileName);

/// "{0}" in a file's name stands for `id`. `mode` exchanges the texture's colours.
std::shared_ptr<Texture> LoadBmp(const std::string& zipName, const std::string& fileName,
                                 int32 id = 0, uint32 mode = 0);
std::shared_ptr<const FigureShape> LoadMbac(const std::string& zipName, const std::string& fileName,
                                            int32 id = 0);
std::shared_ptr<const MCMtra> LoadMtra(const std::string& zipName, const std::string& fileName);
/// The motions that all people share. Once loaded they stay, whoever shows them.
std::shared_ptr<const MCMtra> LoadMtra(int32 id);
/// For when their archive is a new one.
void ForgetSharedMotions();

/// New objects below `parent` that show a file, or a figure put together from three, of which the
/// motions may be missing. None when there is nothing to show.
Ref<SceneObject> LoadD4DObjectFromZip(const std::string& zipName, const std::string& fileName,
                                      SceneObject* parent);
Ref<SceneObject> LoadD4DObjectByMbacBmpMtraFromZip(const std::string& zipName,
                                                   const std::string& mbacName,
                                                   const std::string& bmpName,
                                                   const std::string& mtraName,
                                                   SceneObject* parent);

/// A form with its one texture, read on workers. None when either is missing.
struct PartFiles {
  std::string zipName, shape, bmpZipName, texture;
  uint32 mode = 0;
};
Task<Figure> LoadPart(PartFiles files);
Task<std::shared_ptr<const MCMtra>> LoadMtraAsync(int32 id);

/// Forgets what is missing and what nobody shows any more.
void RefreshCaches();

}  // namespace NativeGraphics
}  // namespace morva
