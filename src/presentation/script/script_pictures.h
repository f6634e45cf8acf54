// Pictures that scripts lay over the field, to explain something or to tell a story.
#pragma once
#include "engine/object/singleton.h"
#include "engine/ui/picture.h"

namespace morva {

class Script2DManager : public Singleton<Script2DManager> {
 public:
  static constexpr int32 SPRITE_MAX = 10;  // layers, the lowest first

  /// Made at the first picture of a scene.
  static Script2DManager& get();

  /// Picture `id`. One that can't be read leaves the layer as it was, and throws
  /// std::runtime_error.
  void loadTexture(int32 index, int32 id) { load(index, id, false); }
  void loadFullScreenTexture(int32 index, int32 id) { load(index, id, true); }
  void setBlink(int32 index, bool blinks);
  void fadeIn(int32 index, int32 frames);
  void fadeOut(int32 index, int32 frames);
  void deleteObject(int32 index);
  bool isShown(int32 index) { return layer(index) && layer(index)->picture->sprite; }

  /// Each frame. While menus are open it shows nothing.
  void update(bool isMenuClosed);

  MEMBERS(Script2DManager, Singleton<Script2DManager>, _background)

 protected:
  void onCreate() override;

 private:
  struct Layer {
    Ref<Picture> picture;
    int32 blinkTime = 0;  // milliseconds
    bool blinks = false;
    float fade = 0;  // alpha, each frame
  };
  void load(int32 index, int32 id, bool fillsScreen);
  Layer* layer(int32 index);

  Ref<SceneObject> _background;
  std::vector<Layer> _layers;
};

}  // namespace morva
