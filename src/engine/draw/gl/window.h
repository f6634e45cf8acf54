// The program's window, or a picture in memory where there is no display.
#pragma once
#include <string>

#include "engine/math/vector.h"

struct SDL_Window;

namespace morva {

class GlWindow {
 public:
  GlWindow(const std::string& title, int width, int height, bool offscreen);
  ~GlWindow();
  GlWindow(const GlWindow&) = delete;

  bool visible() const;
  int width() const;  // in pixels
  int height() const;
  void swap();
  void takeNewContext();  // in place of a lost one

 private:
  SDL_Window* _window = nullptr;
  void* _context = nullptr;
};

}  // namespace morva
