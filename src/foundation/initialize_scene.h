// What sets a scene up once it is loaded, and ends it.
#pragma once
#include "engine/object/component.h"
#include "engine/task/waits.h"

namespace morva {

/// Base of every scene's script. The scene switcher finds it and awaits its set-up.
class InitializeScene : public Component {
 public:
  /// The result counts for nothing yet; a set-up that fails throws.
  virtual Task<bool> InitializeAsync() {
    co_await nextFrame();
    co_return true;
  }
  /// The phone's back key, when no menu or window is open. True when the scene has closed something
  /// of its own.
  virtual bool goBack() { return false; }
  /// What the server still has to hear, and to answer, before another scene ends the link.
  virtual Task<> farewell() { co_return; }
  MEMBERS(InitializeScene, Component)
};

}  // namespace morva
