// A figure that a menu shows. It stands apart from the world, before a camera of its own that draws
// it for the menu.
#pragma once
#include "engine/math/vector.h"
#include "engine/object/event.h"
#include "engine/ui/ui_rect.h"
#include "ui/touch_values.h"

namespace morva {

class Texture;

/// All share one camera. The view that opened last has it; the others show nothing meanwhile.
class FigureView : public Component {
 public:
  /// Where the camera stands, which looks against z. A person at 0 is about 2.3 high.
  void setCamera(Vector3 place);

  MEMBERS(FigureView, Component, _cameraPos, _textureEventPlayerModel, _renderTextureSizeTarget,
          _dragMoveValueFunction, _useViewPosMove, _useViewRotMove)

 protected:
  void onCreate() override;
  void onEnable() override;
  void onDisable() override;
  void onDestroy() override;

  /// What is shown stands on this.
  SceneObject& stand() const { return *_stand; }
  void place(Vector3 position, float yaw);
  /// It goes on while the finger rests: the farther it is, the faster. In each fixed step.
  void followFinger();
  Vector3 _position;
  float _yaw = 0;         // 0 to 360; 0 looks at the viewer
  float _lowest = -1.5f;  // how far down a finger pulls it

  Vector3 _cameraPos{0, 2, 2};
  Ref<DragMoveValueFunction> _dragMoveValueFunction;
  bool _useViewPosMove = true, _useViewRotMove = true;

 private:
  void take();
  void leave();
  void showTexture();

  UIEvent<std::shared_ptr<Texture>> _textureEventPlayerModel;  // none when there is nothing to see
  Ref<UIRect> _renderTextureSizeTarget;                        // which is as large as the picture
  Ref<SceneObject> _stand;
};

}  // namespace morva
