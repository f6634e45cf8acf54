// How a place looks: its models, its fog, and as far as one sees.
#pragma once
#include <vector>

#include "world/area/area_data.h"
#include "world/object_d4d.h"

namespace morva {

/// The only one that changes the world's fog. Colours are given from 0 to 255.
class AreaLook {
 public:
  // Light and air
  /// Ends a movement of the fog.
  void setAir(const AreaAir& air);
  void setFogDistance(int32 near, int32 far);
  int32 getFogNear() const { return _fogNear; }
  int32 getFogFar() const { return _fogFar; }
  void setFogColor(int32 r, int32 g, int32 b, int32 a);
  Color getFogColor() const { return _fog; }
  void setBackColor(int32 r, int32 g, int32 b, int32 a);
  Color getBackColor() const { return _back; }
  /// What the camera sees, from and to.
  void SetViewNearFar(int32 near, int32 far);
  /// The fog moves from where it is now, within so many 30ths of a second. The start's distances
  /// only say how far one has to see meanwhile.
  void setFogAnimeDistance(int32 frames, int32 startNear, int32 startFar, int32 endNear,
                           int32 endFar);
  /// It grows black around the player, by `part` of the way. The fog begins `distance` farther from
  /// the camera. What is set meanwhile shows once it is light again.
  void darken(float part, float distance);
  /// Once a frame.
  void update();

  // Models. Of each kind one is shown: the land, and what stands on it.
  enum Kind : size_t { MAIN, OBJECTS };
  void add(Kind kind, Ref<ObjectD4D> model) { _models[kind].push_back(model); }
  const std::vector<Ref<ObjectD4D>>& models(Kind kind) const { return _models[kind]; }
  /// False, and all stays, when there are not so many. Below 0 none is shown.
  bool SetDrawMainMapModelID(int32 model) { return show(MAIN, model); }
  bool SetDrawObjMapModelID(int32 model) { return show(OBJECTS, model); }
  bool show(Kind kind, int32 model);
  void ClearMap();

 private:
  void apply() const;

  Color _back{0, 0, 0, 0}, _fog{0, 0, 0, 0};
  int32 _fogNear = 0, _fogFar = 0;
  bool _hasFog = false;
  struct {
    float part = 0, distance = 0;
  } _darkness;
  struct {
    double begin = 0, length = 0;
    int32 near = 0, far = 0;
    bool runs = false;
  } _fogMove;
  std::vector<Ref<ObjectD4D>> _models[2];
};

}  // namespace morva
