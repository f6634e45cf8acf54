// Draws the world larger or smaller than the screen, and stretches it below the menus.
#pragma once
#include "engine/draw/camera.h"
#include "engine/object/singleton.h"
#include "engine/observe/observable.h"

namespace morva {

class VariableResolution : public Singleton<VariableResolution> {
 public:
  static constexpr float RESOLUTION3D_DEFAULT = 1, RESOLUTION3D_MIN = 0.5f, RESOLUTION3D_MAX = 1.5f;

  /// Of the screen's sides. Does nothing where the feature is off.
  void Setup(float scale);
  const Observable<float>& ResolutionScale() const { return _scale; }
  /// Of the picture, in its pixels; nothing before the first one.
  Rect Resolution3D() const;
  /// What the world looks like now. Waits for the device.
  Image GetTexture2D() const;

  MEMBERS(VariableResolution, Singleton<VariableResolution>)

 protected:
  void onStep() override { fitScreen(); }
  void onDestroy() override;

 private:
  void fitScreen();

  Observable<float> _scale{RESOLUTION3D_DEFAULT};
  std::shared_ptr<RenderTexture> _picture;
  Ref<Camera> _menus;  // they outlive the scene
};

}  // namespace morva
