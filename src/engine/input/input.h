// What the player does with fingers and keys, frame by frame.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/types.h"
#include "engine/input/text_entry.h"
#include "engine/math/vector.h"

namespace morva {

/// One finger. Positions are in pixels, y up.
struct Touch {
  enum Phase { Began, Held, Ended, Cancelled };
  int64 finger = 0;
  Phase phase = Began;
  Vector2 position, start;
  Vector2 moved;  // since the last frame

  bool down() const { return phase == Began || phase == Held; }
};

/// Back is a phone's back key, and Escape on a desktop.
enum class Key { Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Count };

class Input {
 public:
  /// The fingers in the order in which they came; one that left shows for one more frame.
  const std::vector<Touch>& touches() const { return _touches; }
  int fingersDown() const;
  /// Where a finger went down last.
  Vector2 lastPress() const { return _lastPress; }
  /// Since a finger was last on the screen, or the player was busy without one.
  double idleSeconds() const;
  void beginIdle();
  /// Went down in this frame.
  bool pressed(Key key) const { return _keys[int(key)].pressed; }
  bool down(Key key) const { return _keys[int(key)].down; }

  /// Shows the on-screen keyboard. Typed text and keys go there, and nowhere else, until it is
  /// over; a text that was being typed is cancelled.
  std::shared_ptr<TextEntry> type(TextEntry::Start start = {});
  /// None when nobody is typing.
  TextEntry* entry() const { return _entry && _entry->typing() ? _entry.get() : nullptr; }

  // From the window, a test or a driver. What comes faster than frames do isn't lost: a finger that
  // went down and up between two frames ends in the second.
  void touch(int64 finger, Touch::Phase phase, Vector2 position);
  void tap(Vector2 position) { touch(0, Touch::Began, position), touch(0, Touch::Ended, position); }
  void key(Key key, bool down);
  void text(std::string_view typed);
  /// A field that is left keeps the word that an input method was composing. Some methods commit
  /// it, too, which comes once a field is open again, and isn't for that one. It is forgotten when
  /// the player types there.
  void keep(std::string composed) { _kept = std::move(composed); }
  bool takeKept(std::string_view committed);
  /// The player looks at something else: no finger stays on the screen.
  void cancelTouches();

  /// The frame loop's side.
  void beginFrame();

 private:
  struct KeyState {
    bool down = false, pressed = false;
    int waiting = 0;  // changes to come, one a frame
  };
  struct Change {
    int64 finger;
    Touch::Phase phase;
    Vector2 position;
  };
  bool apply(const Change& change);

  std::vector<Touch> _touches;
  Vector2 _lastPress;
  double _idleSince = 0;  // in the clock's frame time
  std::vector<Change> _changes;
  std::vector<int64> _late;  // fingers with changes that wait for the next frame
  KeyState _keys[int(Key::Count)];
  std::string _kept;
  std::shared_ptr<TextEntry> _entry;
};

Input& input();

/// Only phones have one.
bool screenKeyboardShown();

}  // namespace morva
