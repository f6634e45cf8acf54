/*
 * Reads records of corrections for single model files and applies them to figures and scenes after
 * loading. Three tables, one for each kind of record, are filled from JSON assets when ModelFixes
 * is made, and are then searched by archive and file name. The getters answer questions about
 * drawing, while the two Override functions change a loaded model: a scene in place, a figure by
 * exchanging its motions for a corrected copy. A file without a record stays as it was loaded.
 */
#include "gfx/model_fixes.h"

#include <nlohmann/json.hpp>

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/files/folder.h"
#include "foundation/lines.h"
#include "gfx/figure/figure.h"
#include "gfx/scenegraph/world.h"

namespace morva {

// A field absent from the JSON keeps the default from its struct, so a record need only name what
// differs. The JSON names are the member names: renaming a member here cuts it off from the
// existing records.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(D4DConfigData, m_ignoreH3TMeshBoundsSort,
                                                m_renderType)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(H3TAppearanceFileData::Appearance,
                                                m_appearanceIndex, m_blendMode,
                                                m_ignoreEmissiveColor, m_ignoreZWrite,
                                                m_ignoreCulling, m_applyAmbient,
                                                m_ignoreNullTexture)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(H3TAppearanceFileData, m_appearanceConfigs,
                                                m_meshSortDatas, m_worldBlend, m_worldDepthWrite,
                                                m_applyAmbient, m_ignoreNullTexture)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FigureFileConfigData::Bone, m_boneId,
                                                m_ignoreAnimationLerpTranslate,
                                                m_ignoreAnimationLerpRotate,
                                                m_ignoreAnimationLerpScale)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FigureFileConfigData::FixedFrame, m_animeId,
                                                m_boneId, m_frame)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(FigureFileConfigData, m_boneConfigs,
                                                m_boneFixedFrameDatas, m_animationAddLastKeyFrames,
                                                m_animationAddReverseKeyFrames)

template <class Data>
void FixTable<Data>::import(std::string_view lines) {
  _archives.clear();
  for (auto line : linesOf(lines)) {
    if (line.empty()) return;
    try {
      auto record = nlohmann::json::parse(line);
      Archive archive{record.value("m_zipName", ""), {}};
      // Name and data lie in the same JSON object; the data's reader passes over the name.
      for (auto& file : record.value("m_fileConfigs", nlohmann::json::array()))
        archive.files.emplace_back(file.value("m_fileName", ""), file.template get<Data>());
      // Added only once the whole line is read, so an error in one file's entry leaves out all
      // files of that line.
      _archives.push_back(std::move(archive));
    } catch (const nlohmann::json::exception&) {
      logException(std::current_exception(), "in the fixes of models");
    }
  }
}

template <class Data>
const Data* FixTable<Data>::find(std::string_view zipName, std::string_view fileName) const {
  for (auto& archive : _archives) {
    // A record for "a.zip" also matches "data/a.zip", and one with an empty name matches every
    // archive. The file's name must be equal. If a matching archive lacks the file, the search
    // goes on, and the earliest line that has it wins.
    if (zipName.find(archive.zipName) == zipName.npos) continue;
    for (auto& [name, data] : archive.files)
      if (name == fileName) return &data;
  }
  return nullptr;
}

// The bodies of import and find are in this file, so a table for another type of data needs its
// own line here to link.
template class FixTable<D4DConfigData>;
template class FixTable<H3TAppearanceFileData>;
template class FixTable<FigureFileConfigData>;

namespace {

Global<ModelFixes> theFixes;

/// The appearances in the order in which the records count them: one whose parts all let light
/// through counts once for each part.
std::vector<int> countedAppearances(const M3GWorld& world) {
  // If the second of three appearances is used by two parts, both translucent, the result is 0, 1,
  // 1, 2. A record's index 2 then means appearance 1, and index 3 means appearance 2.
  struct Parts {
    int all = 0, translucent = 0;
  };
  std::vector<Parts> parts(world.appearances.size());
  for (const auto& shape : world.shapes)
    for (size_t part = 0; part < shape.appearances.size(); ++part) {
      // A negative index marks a part without an appearance.
      if (shape.appearances[part] < 0) continue;
      const MeshData& data = shape.mesh->data();
      auto isClear = [&](uint32 vertex) { return data.colors[vertex].a < 1; };
      auto& [all, translucent] = parts[size_t(shape.appearances[part])];
      ++all;
      // One corner with an alpha below 1 makes the part translucent. The colours are looked at
      // only if the shape has them.
      translucent += shape.hasVertexColors && std::ranges::any_of(data.triangles[part], isClear);
    }
  std::vector<int> result;
  for (size_t i = 0; i < parts.size(); ++i) {
    // An appearance with a single part, with none, or with at least one opaque part counts once.
    bool isSplit = parts[i].all > 1 && parts[i].all == parts[i].translucent;
    result.insert(result.end(), size_t(isSplit ? parts[i].all : 1), int(i));
  }
  return result;
}

void applyLight(m3g::Appearance& appearance, bool applyAmbient, bool ignoreNullTexture,
                M3GWorld& world) {
  // Only ever switches on: what the whole file asked for, the fix of one appearance can't take
  // back.
  appearance.appliesAmbient |= applyAmbient;
  // A first texture that exists is left alone; only an empty slot gets the black one.
  if (!ignoreNullTexture || appearance.textures[0] >= 0) return;
  // The index is taken before the texture is added, so it is the one the new texture gets.
  appearance.textures[0] = int(world.textures.size());
  auto black = std::make_shared<Texture>(Image(8, 8, {0, 0, 0, 1}), Filter::Point, Wrap::Clamp);
  world.textures.push_back({.picture = std::move(black)});
}

/// The world's meshes change places among themselves; what else it has stays where it is.
void sortMesh(const std::vector<int32>& order, M3GWorld& world) {
  auto& children = world.nodes[size_t(world.root)].children;
  // The positions among the root's children that hold meshes. With children a, m0, m1, m2 they are
  // 1, 2, 3, and the order 2, 0, 1 gives a, m2, m0, m1.
  std::vector<size_t> places;
  for (size_t i = 0; i < children.size(); ++i)
    if (world.nodes[size_t(children[i])].shape >= 0) places.push_back(i);
  if (order.size() != places.size()) throw std::invalid_argument("an order for other meshes");
  std::vector<int> sorted = children;
  // A number out of range, or a negative one turned into a huge size_t, makes at throw. The
  // children are replaced only after the loop, so a bad order leaves them as they were.
  for (size_t i = 0; i < order.size(); ++i)
    sorted[places[i]] = children[places.at(size_t(order[i]))];
  children = sorted;
}

}  // namespace

ModelFixes::ModelFixes() {
  // An absent asset counts as empty text, which leaves its table without records.
  auto text = [](const char* name) { return assets().has(name) ? assets().readText(name) : ""; };
  files.import(text("models/d4d.json"));
  scenes.import(text("models/h3t.json"));
  figures.import(text("models/figures.json"));
}

ModelFixes& modelFixes() { return *theFixes; }

RenderType GetRenderType(std::string_view zipName, std::string_view fileName,
                         RenderType otherwise) {
  const auto* data = modelFixes().files.find(zipName, fileName);
  // The caller's value counts only without a record. A record that doesn't name a render type
  // gives the default of D4DConfigData.
  return data ? data->m_renderType : otherwise;
}

bool GetIgnoreH3TMeshBoundsSort(std::string_view zipName, std::string_view fileName) {
  const auto* data = modelFixes().files.find(zipName, fileName);
  const auto* scene = modelFixes().scenes.find(zipName, fileName);
  // A file with a mesh order from the records must not be sorted again by size, or that order
  // would be lost.
  return (data && data->m_ignoreH3TMeshBoundsSort) || (scene && !scene->m_meshSortDatas.empty());
}

void OverrideH3TAppearance(std::string_view zipName, std::string_view fileName, M3GWorld& world) {
  const auto* data = modelFixes().scenes.find(zipName, fileName);
  if (!data) return;
  // Goes from the general to the particular: first what holds for all appearances, then the fixes
  // of single ones, then the order of the meshes and the settings of the world.
  for (auto& appearance : world.appearances)
    applyLight(appearance, data->m_applyAmbient, data->m_ignoreNullTexture, world);

  auto counted = countedAppearances(world);
  for (const auto& fix : data->m_appearanceConfigs) {
    // An index beyond the count is passed over, and the other fixes still apply.
    if (fix.m_appearanceIndex < 0 || size_t(fix.m_appearanceIndex) >= counted.size()) continue;
    auto& appearance = world.appearances[size_t(counted[size_t(fix.m_appearanceIndex)])];
    if (fix.m_ignoreEmissiveColor && appearance.tint >= 0) {
      auto& tint = world.tints[size_t(appearance.tint)];
      tint.emissive = {0, 0, 0, 1};
      // An animation of the emissive colour would set it again, so its tracks go too. The tint is
      // found by index, so other appearances with the same index change along.
      std::erase_if(tint.tracks,
                    [](auto& track) { return track.property == m3g::Property::EMISSIVE_COLOR; });
    }
    if (fix.m_ignoreZWrite) appearance.depthWrite = false;
    if (fix.m_ignoreCulling) appearance.cull = Cull::Off;
    // Set by each fix, even one that doesn't name a blend mode: it then gets mode 0. Unlike the
    // world's settings below, there is no value for leaving it alone.
    appearance.blend = Blend(fix.m_blendMode);
    applyLight(appearance, fix.m_applyAmbient, fix.m_ignoreNullTexture, world);
  }

  // Both exceptions that sortMesh raises for a bad order are logic errors. They are logged, and
  // the settings below still apply.
  if (!data->m_meshSortDatas.empty()) try {
      sortMesh(data->m_meshSortDatas, world);
    } catch (const std::logic_error&) {
      logException(std::current_exception(), fmt::format("in the mesh order of {}", fileName));
    }
  // -1 keeps what the file itself says.
  if (data->m_worldBlend != -1) world.blend = Blend(data->m_worldBlend);
  if (data->m_worldDepthWrite != -1) world.depthWrite = m3g::DepthWrite(data->m_worldDepthWrite);
}

void OverrideFigure(std::string_view zipName, std::string_view fileName, Figure& figure) {
  const auto* data = modelFixes().figures.find(zipName, fileName);
  if (!data || !figure.mtra) return;
  // The loaded motions are const and may be shared, so the changes go into a copy, which takes
  // their place at the end.
  auto motion = std::make_shared<MCMtra>(*figure.mtra);
  for (auto& bone : data->m_boneConfigs)
    motion->SetAnimationIgnoreLerpFlags(bone.m_boneId, bone.m_ignoreAnimationLerpTranslate,
                                        bone.m_ignoreAnimationLerpRotate,
                                        bone.m_ignoreAnimationLerpScale);
  // Bound by position: the names must follow the order of the members in FixedFrame, or action and
  // bone would silently change places.
  for (auto& [action, bone, frame] : data->m_boneFixedFrameDatas)
    motion->SetAnimationFixedFrame(action, bone, frame);
  // An action in both lists gets its last key frame before the reversed ones.
  for (auto action : data->m_animationAddLastKeyFrames) motion->AddLastKeyFrame(action);
  for (auto action : data->m_animationAddReverseKeyFrames) motion->AddReverseKeyFrames(action);
  figure.mtra = motion;
}

}  // namespace morva
