// A short text over the world that plays a list of commands: it moves, grows, fades, shows and
// goes.
#pragma once
#include <vector>

#include "presentation/overlay/printed_text.h"

namespace morva {

/// ShowFloatingText(CharDisplay(pet->m_position, "+5", 0xFFFFFFFF, 12)
///                      .AddMotionShow(true, 0).Next().AddMotionMove(0, -10, 0, 500));
///
/// Commands of one step run side by side; the next step begins when they have ended. A command
/// waits its own time first. All times are milliseconds.
class CharDisplay {
 public:
  /// A size of 12 is that of the log's letters.
  CharDisplay(Vector3 place, std::string_view text, uint32 color, int32 size);

  /// From where the last move ended; below 0 is upwards.
  CharDisplay&& AddMotionMove(float x, float y, int32 wait, int32 time);
  /// By less, the farther the text is from the player.
  CharDisplay&& AddMotionDistanceMove(float x, float y, int32 wait, int32 time);
  CharDisplay&& AddMotionScale(float size, int32 wait, int32 time);
  CharDisplay&& AddMotionAlpha(int32 alpha, int32 wait, int32 time);
  CharDisplay&& AddMotionShow(bool shown, int32 wait);
  /// What is added from now on belongs to the next step.
  CharDisplay&& Next();

  /// False once all commands have ended.
  bool pass(int32 milliseconds);

  struct State {
    Vector2 offset;  // in units of the overlay, y up
    float size = 0, alpha = 255;
  };
  const State& state() const { return _now; }
  bool isShown() const { return _shown; }
  Vector3 place() const { return _place; }
  void paint(const Painter& painter, Vector2 at);

 private:
  struct Command {
    enum Type { Move, Scale, Alpha, Show } type;
    int32 step, time, duration;  // the time is below 0 while it waits
    Vector2 target;
  };
  CharDisplay&& add(Command::Type type, Vector2 target, int32 wait, int32 time);
  void apply(const Command& command);

  PrintedText _text;
  Vector3 _place;
  Color _color;
  State _now, _saved;  // as the last command of each type left it
  bool _shown = false;
  std::vector<Command> _commands;
  int32 _adding = 0, _running = 0;  // steps
};

/// Where a scene has no overlay, nothing shows.
void ShowFloatingText(CharDisplay&& text);

}  // namespace morva
