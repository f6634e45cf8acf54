#include "engine/draw/gl/window.h"

#include <SDL.h>
#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#endif

#include <stdexcept>
#include <utility>

namespace morva {
namespace {

void check(bool good, const char* what) {
  if (!good) throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

/// Drawing in software takes and returns megabytes in each frame. It is twice as fast when the
/// process keeps them.
void keepFreedMemory() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 128 << 20);
  // In large pages, too: a frame that needs new memory would wait for thousands of small ones.
  constexpr uintptr_t kBlock = 30 << 20, kPage = 4096;
  void* blocks[4];
  for (auto& block : blocks) {
    block = std::malloc(kBlock);
    auto first = (reinterpret_cast<uintptr_t>(block) + kPage) / kPage * kPage;
    madvise(reinterpret_cast<void*>(first), kBlock - kPage, MADV_HUGEPAGE);
  }
  for (void* block : blocks) std::free(block);
#endif
}

}  // namespace

GlWindow::GlWindow(const std::string& title, int width, int height, bool offscreen) {
  keepFreedMemory();
  if (offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else a long word shows its end only
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // what raises the window is a tap, too
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // else it may end the game
  check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0, "no display");
  SDL_StopTextInput();  // until a field wants it: an input method would keep the arrow keys, too
  // Without a display the library may choose to draw for nobody.
  if (!offscreen && SDL_GetCurrentVideoDriver() == std::string("offscreen"))
    throw std::runtime_error("no display");
  // Before the window is made: else it gets a visual that can't do ES.
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  // A phone's bars would stay around the picture.
  const bool isPhone = SDL_GetPlatform() == std::string_view("Android");
  _window = SDL_CreateWindow(
      title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
      SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | (isPhone ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0));
  check(_window, "no window");
  _context = SDL_GL_CreateContext(_window);
  check(_context, "no drawing context");
  SDL_GL_SetSwapInterval(offscreen ? 0 : 1);
}

GlWindow::~GlWindow() {
  SDL_GL_DeleteContext(_context);
  SDL_DestroyWindow(_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool GlWindow::visible() const {
  return SDL_GetCurrentVideoDriver() != std::string_view("offscreen");
}

int GlWindow::width() const {
  int width;
  SDL_GL_GetDrawableSize(_window, &width, nullptr);
  return width;
}

int GlWindow::height() const {
  int height;
  SDL_GL_GetDrawableSize(_window, nullptr, &height);
  return height;
}

void GlWindow::swap() { SDL_GL_SwapWindow(_window); }

void GlWindow::takeNewContext() {
  SDL_GL_DeleteContext(std::exchange(_context, SDL_GL_GetCurrentContext()));
}

}  // namespace morva
