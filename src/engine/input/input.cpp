#include "engine/input/input.h"

#include <SDL.h>

#include <algorithm>

#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"

namespace morva {
namespace {

Global<Input> theInput;

/// The phone moves its picture until the field stands above the keyboard.
void showKeyboard(const Rect& field) {
  const SDL_Rect place{int(field.x), int(application().screenSize().y - field.top()),
                       int(field.width), int(field.height)};
  SDL_SetTextInputRect(&place);
  SDL_StartTextInput();
}

}  // namespace

Input& input() { return *theInput; }

int Input::fingersDown() const { return int(std::ranges::count_if(_touches, &Touch::down)); }

double Input::idleSeconds() const { return clock().frameTime() - _idleSince; }
void Input::beginIdle() { _idleSince = clock().frameTime(); }

std::shared_ptr<TextEntry> Input::type(TextEntry::Start start) {
  if (_entry) _entry->cancel();
  if (SDL_WasInit(SDL_INIT_VIDEO)) showKeyboard(start.place);
  return _entry = std::make_shared<TextEntry>(std::move(start));
}

void Input::touch(int64 finger, Touch::Phase phase, Vector2 position) {
  _changes.push_back({finger, phase, position});
}

void Input::key(Key key, bool down) {
  if (down && entry()) {
    // Who sees neither a keyboard nor a typed text wants to leave more than the field.
    const bool isMeant = key == Key::Back && entry()->untouched() && !screenKeyboardShown();
    entry()->press(key);
    if (!isMeant) return;
  }
  KeyState& state = _keys[int(key)];
  bool downAtLast = state.down != (state.waiting % 2 == 1);
  if (down != downAtLast) ++state.waiting;
}

void Input::text(std::string_view typed) {
  if (entry()) entry()->insert(typed);
}

/// A long word comes in pieces.
bool Input::takeKept(std::string_view committed) {
  const bool isKept = !committed.empty() && _kept.starts_with(committed);
  _kept.erase(0, isKept ? committed.size() : std::string::npos);
  return isKept;
}

void Input::cancelTouches() {
  for (auto& touch : _touches)
    if (touch.down()) this->touch(touch.finger, Touch::Cancelled, touch.position);
}

void Input::beginFrame() {
  std::erase_if(_touches, [](Touch& touch) { return !touch.down(); });
  for (auto& touch : _touches) touch.phase = Touch::Held, touch.moved = {};
  _late.clear();
  std::erase_if(_changes, [&](const Change& change) {
    if (std::ranges::find(_late, change.finger) == _late.end() && apply(change)) return true;
    _late.push_back(change.finger);
    return false;
  });
  if (!_touches.empty()) beginIdle();

  for (auto& key : _keys) {
    bool changes = key.waiting > 0;
    if (changes) --key.waiting, key.down = !key.down;
    key.pressed = changes && key.down;
  }
  if (_entry && !_entry->typing()) {
    _entry.reset();
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_StopTextInput();
  }
}

/// False when it has to wait for the next frame: in each, a finger does no more than begin, or move
/// and end. What it went down on is where it began.
bool Input::apply(const Change& change) {
  auto known = std::ranges::find(_touches, change.finger, &Touch::finger);
  if (known == _touches.end()) {
    if (change.phase == Touch::Began) {
      _lastPress = change.position;
      _touches.push_back(
          {.finger = change.finger, .position = change.position, .start = change.position});
    }
    return true;  // the others say nothing new of a finger that isn't there
  }
  if (known->phase != Touch::Held) return false;
  known->moved += change.position - known->position;
  known->position = change.position;
  known->phase = change.phase;
  return true;
}

bool screenKeyboardShown() {
  SDL_Window* window = SDL_GetKeyboardFocus();
  return window && SDL_IsScreenKeyboardShown(window);
}

}  // namespace morva
