#include "engine/input/window_events.h"

#include <SDL.h>

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/app/application.h"
#include "engine/base/cache.h"
#include "engine/draw/gl/gl_device.h"
#include "engine/input/input.h"
#include "engine/ui/pointer.h"

namespace morva {
namespace {

struct NamedKey {
  SDL_Keycode code;
  Key key;
};
constexpr NamedKey kKeys[] = {
    {SDLK_AC_BACK, Key::Back},   {SDLK_ESCAPE, Key::Back},         {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
};
constexpr int64 kMirrored = -100;

/// Whether a text with that in it follows. A phone's keyboard presses keys before it sends one: a
/// backspace for each character that the text replaces, and then the text's own.
bool isBefore(const char* part) {
  SDL_Event texts[100];
  const int count = SDL_PeepEvents(texts, 100, SDL_PEEKEVENT, SDL_TEXTINPUT, SDL_TEXTINPUT);
  return std::any_of(texts, texts + std::max(count, 0),
                     [part](const SDL_Event& event) { return std::strstr(event.text.text, part); });
}

void takeKey(const SDL_KeyboardEvent& event) {
  bool down = event.type == SDL_KEYDOWN;
  if (down && input().entry()) input().keep({});
  if (event.keysym.sym == SDLK_RETURN && isBefore("\n")) return;
  if (down && event.keysym.sym == SDLK_BACKSPACE && input().entry() && isBefore("") &&
      input().entry()->takeBackRefused())
    return;  // else who takes a letter away sees it go
  if (down && event.keysym.sym == SDLK_v && (event.keysym.mod & KMOD_CTRL))
    return input().text(application().clipboard());
  if (event.repeat && !input().entry()) return;
  for (const auto& named : kKeys)
    if (named.code == event.keysym.sym) input().key(named.key, down);
}

void takeFinger(const SDL_TouchFingerEvent& event) {
  auto phase = event.type == SDL_FINGERDOWN ? Touch::Began
               : event.type == SDL_FINGERUP ? Touch::Ended
                                            : Touch::Held;
  Vector2 screen = application().screenSize();
  Vector2 position{event.x * screen.x, (1 - event.y) * screen.y};
  input().touch(event.fingerId, phase, position);

  // With a mouse and the Ctrl key two fingers pinch around the middle of the screen.
  if (event.touchId != SDL_MOUSE_TOUCHID) return;
  static bool pinching = false;
  if (phase == Touch::Began) pinching = SDL_GetModState() & KMOD_CTRL;
  if (pinching) input().touch(kMirrored, phase, screen - position);
}

/// Who hides the phone's keyboard has stopped typing, as by a touch beside the field.
void watchKeyboard() {
  static bool shown = false;
  bool before = std::exchange(shown, screenKeyboardShown());
  if (before && !shown && input().entry()) selectObject(nullptr);
}

void compose(const char* text) {
  if (*text) input().keep({});
  if (input().entry()) input().entry()->compose(text);
}

void take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
      return application().quit();
    case SDL_WINDOWEVENT:  // a button that is down when the window hides comes up unheard
      if (event.window.event == SDL_WINDOWEVENT_HIDDEN) input().cancelTouches();
      // The input method lets go of its word when another window comes to the front.
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST && input().entry())
        input().entry()->keepComposed();
      return;
    case SDL_APP_WILLENTERBACKGROUND:
      return input().cancelTouches(), application().pause();
    case SDL_APP_DIDENTERFOREGROUND:
      return application().resume();
    case SDL_RENDER_DEVICE_RESET:  // a phone may lose it while the player is away
      return GlDevice::replaceLost();
    case SDL_APP_LOWMEMORY:
      collectUnused();
      return;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return takeFinger(event.tfinger);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return takeKey(event.key);
    case SDL_TEXTINPUT:
      if (!input().takeKept(event.text.text)) input().text(event.text.text);
      return;
    case SDL_TEXTEDITING:
      return compose(event.edit.text);
    case SDL_TEXTEDITING_EXT:
      compose(event.editExt.text);
      return SDL_free(event.editExt.text);
    default:
      return;
  }
}

}  // namespace

void takeWindowEvents() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
  SDL_Event event;
  while (SDL_PollEvent(&event)) take(event);
  watchKeyboard();
}

}  // namespace morva
