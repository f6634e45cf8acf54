// A screen of 1920 x 1080 pixels with nobody looking, and fingers for it.
#pragma once
#include <filesystem>
#include <fstream>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/draw/empty_device.h"
#include "engine/files/folder.h"
#include "engine/input/input.h"
#include "engine/object/template.h"
#include "engine/object/world.h"
#include "engine/ui/canvas.h"

namespace morva {

struct Screen {
  explicit Screen(int width = 1920, int height = 1080) {
    clock().stop();
    setDevice(std::make_unique<EmptyDevice>(width, height));
  }
  /// Ends all objects while those that listen to them are still there: declare it last.
  ~Screen() {
    resetGlobals();
    setDevice(nullptr);
  }

  /// Puts a template into the scene.
  SceneObject& show(const std::string& xml) {
    const std::filesystem::path folder = dataFolder().root() / "assets";
    std::filesystem::create_directories(folder / "ui");
    const std::string name = "Template" + std::to_string(++_shown);
    std::ofstream(folder / "ui" / (name + ".xml")) << xml;
    const auto usual = assets().root();
    setAssets(folder);
    auto& made = instantiate(*loadTemplate(name));
    setAssets(usual);
    stepFrame();
    return made;
  }

  void touch(Touch::Phase phase, Vector2 at, int64 finger = 1) {
    input().touch(finger, phase, at);
    stepFrame();
  }
  void tap(Vector2 at) {
    touch(Touch::Began, at);
    touch(Touch::Ended, at);
  }
  void press(Key key) {
    for (bool down : {true, false}) {
      input().key(key, down);
      stepFrame();
    }
  }
  /// Down, along, and up.
  void drag(Vector2 from, Vector2 to) {
    touch(Touch::Began, from);
    for (int i = 1; i <= 4; ++i) touch(Touch::Held, lerp(from, to, float(i) / 4));
    touch(Touch::Ended, to);
  }

 private:
  int _shown = 0;
};

}  // namespace morva
