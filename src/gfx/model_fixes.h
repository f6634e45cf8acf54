// What single model files need and their own data can't say. The records are JSON, one archive a
// line, in the assets `models/d4d.json`, `models/h3t.json` and `models/figures.json`; they may be
// absent.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "gfx/display_rules.h"

namespace morva {

namespace m3g {
struct World;
}
struct Figure;

/// Any model file.
struct D4DConfigData {
  bool m_ignoreH3TMeshBoundsSort = false;
  RenderType m_renderType = RenderType::FIELD_A;
};

/// A scene file.
struct H3TAppearanceFileData {
  struct Appearance {
    int32 m_appearanceIndex = 0;
    int32 m_blendMode = 0;
    bool m_ignoreEmissiveColor = false, m_ignoreZWrite = false, m_ignoreCulling = false;
    bool m_applyAmbient = false, m_ignoreNullTexture = false;
  };
  std::vector<Appearance> m_appearanceConfigs;
  std::vector<int32> m_meshSortDatas;
  int32 m_worldBlend = -1, m_worldDepthWrite = -1;
  bool m_applyAmbient = false, m_ignoreNullTexture = false;
};

/// A figure's file. Numbers are those of its bones and actions.
struct FigureFileConfigData {
  struct Bone {
    int32 m_boneId = 0;
    bool m_ignoreAnimationLerpTranslate = false, m_ignoreAnimationLerpRotate = false,
         m_ignoreAnimationLerpScale = false;
  };
  struct FixedFrame {
    int32 m_animeId = 0, m_boneId = 0, m_frame = 0;
  };
  std::vector<Bone> m_boneConfigs;
  std::vector<FixedFrame> m_boneFixedFrameDatas;
  std::vector<int32> m_animationAddLastKeyFrames, m_animationAddReverseKeyFrames;
};

template <class Data>
class FixTable {
 public:
  /// Replaces all records. Ends at the first empty line; a line that can't be read is left out.
  void import(std::string_view lines);
  /// Null when the file needs nothing. Part of an archive's name is enough for a record to match.
  const Data* find(std::string_view zipName, std::string_view fileName) const;

 private:
  struct Archive {
    std::string zipName;
    std::vector<std::pair<std::string, Data>> files;
  };
  std::vector<Archive> _archives;
};

struct ModelFixes {
  FixTable<D4DConfigData> files;
  FixTable<H3TAppearanceFileData> scenes;
  FixTable<FigureFileConfigData> figures;

  ModelFixes();
};
ModelFixes& modelFixes();

RenderType GetRenderType(std::string_view zipName, std::string_view fileName, RenderType otherwise);
/// The file's meshes keep their order: the largest isn't drawn first.
bool GetIgnoreH3TMeshBoundsSort(std::string_view zipName, std::string_view fileName);
/// Correct what was just loaded.
void OverrideH3TAppearance(std::string_view zipName, std::string_view fileName, m3g::World& world);
void OverrideFigure(std::string_view zipName, std::string_view fileName, Figure& figure);

}  // namespace morva
