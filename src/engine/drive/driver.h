// Plays the game by words: for end-to-end tests, for people without a screen, for scripts.
#pragma once
#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/callback_list.h"
#include "engine/base/log.h"
#include "engine/math/vector.h"

namespace morva {

class SoundClip;

/// Why a command couldn't be done.
struct DriverError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// Something that the screen shows. Pixels count from the picture's upper left corner.
struct ShownThing {
  std::string id, text;
  Rect area;
};

class Driver {
 public:
  Driver();
  ~Driver();

  /// Does one command, `help` tells them, and gives what it has to say.
  std::string command(const std::string& line);

  /// Commands of who is there beside the game, by their first word. They take the others.
  using Commands = std::map<std::string, std::function<void(const std::string&)>>;
  Commands more;

  /// The elements of the UI in the order in which they are drawn, then the scene's objects.
  static std::vector<ShownThing> shown();
  /// By id, or by "text in quotation marks"; of several the foremost. Throws when it isn't shown.
  static ShownThing find(const std::string& what);

  /// A finger goes down in the middle of the thing, or at a place like 100,200, and up again.
  void tap(const std::string& what);
  void drag(Vector2 from, Vector2 to, double seconds = 0.3);
  /// Two fingers whose distance changes from so many pixels to so many.
  void pinch(Vector2 center, float from, float to);
  void type(const std::string& text);
  void back();
  void frames(int count);
  /// Runs frames until the text is shown.
  void until(const std::string& text, double seconds);
  /// Writes what the screen shows as a PNG file.
  static void shoot(const std::string& file);
  /// Sounds, effects and lines of the log since the last time.
  std::string takeLog();

 private:
  static Vector2 place(const std::string& what);

  std::string _log;
  LogListener _lines;
  CallbackList<const SoundClip&>::Id _sounds;
  Subscriptions _effects;
};

/// Reads commands from standard input, one a line, and answers each on standard output: what there
/// is to say, then a line "ok" or "error: " and why. The game goes on between them unless the clock
/// is stopped.
void driveFromInput(Driver::Commands more = {});

}  // namespace morva
