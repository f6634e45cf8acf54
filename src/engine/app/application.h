// The running program and the device that it runs on.
#pragma once
#include <string>

#include "engine/math/vector.h"

namespace morva {

class Application {
 public:
  /// Runs frames at the target rate until somebody quits.
  void run();
  /// One frame, and the rest of its time.
  void runOneFrame();
  /// Seconds of work in the longest frame since this was last asked.
  double longestFrame() { return std::exchange(_longestFrame, 0); }
  void quit() { _quitting = true; }
  bool quitting() const { return _quitting; }

  /// 30 or 60 frames a second.
  void setTargetFrameRate(int rate) { _frameRate = rate; }
  int targetFrameRate() const { return _frameRate; }
  void setScreenSleep(bool allowed);

  /// In pixels.
  Vector2 screenSize() const;
  /// The part of the screen that no camera hole or rounded corner covers; in pixels, y up.
  Rect safeArea() const;
  /// 0 to 1; 1 where there is no battery.
  float batteryLevel() const;

  static const std::string& version();
  static const std::string& identifier();
  static std::string systemDescription();

  std::string clipboard() const;
  void setClipboard(const std::string& text);

  /// The player turned to something else, and back. Says it to all components.
  void pause();
  void resume();
  bool paused() const { return _pausedAt >= 0; }

 private:
  bool _quitting = false;
  int _frameRate = 30;
  double _pausedAt = -1, _nextFrame = 0;  // real time
  double _longestFrame = 0;
};

Application& application();

}  // namespace morva
