/*
 * Paces the frames and passes questions about screen, battery, system and clipboard on to the
 * device, the host and SDL. run repeats runOneFrame until somebody quits. Pausing and resuming
 * share _pausedAt, which is negative while the game runs, so repeated calls of either do nothing.
 */
#include "engine/app/application.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <thread>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/draw/device.h"
#include "engine/host/host.h"
#include "engine/object/world.h"
#include "engine/settings/preferences.h"
#include "engine/sound/sound_device.h"

namespace morva {
namespace {

Global<Application> theApplication;

}  // namespace

Application& application() { return *theApplication; }

void Application::run() {
  while (!_quitting) runOneFrame();
}

void Application::runOneFrame() {
  const double begin = clock().realTime();
  runFrame();
  // Taken before the sleep, so it holds work alone. At 30 frames a second, 10 ms of work leave
  // about 23 ms to sleep if the frame began on schedule.
  _longestFrame = std::max(_longestFrame, clock().realTime() - begin);
  _nextFrame += 1.0 / std::max(_frameRate, 1);
  double early = _nextFrame - clock().realTime();
  if (early > 0)
    std::this_thread::sleep_for(std::chrono::duration<double>(early));
  else
    _nextFrame = clock().realTime();  // a late frame delays the others, it doesn't hurry them
}

void Application::setScreenSleep(bool allowed) {
  allowed ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
}

Vector2 Application::screenSize() const {
  auto& screen = device().screen();
  return {float(screen.width()), float(screen.height())};
}

Rect Application::safeArea() const {
  auto size = screenSize();
  const auto m = host().safeMargins();
  // Margins are left, bottom, right and top. Those larger than the screen give an empty area, not
  // a negative one.
  return {m.x, m.y, std::max(size.x - m.x - m.z, 0.f), std::max(size.y - m.y - m.w, 0.f)};
}

float Application::batteryLevel() const {
  int percent = -1;
  SDL_GetPowerInfo(nullptr, &percent);
  // SDL leaves -1 when it can't tell the charge, which counts as full.
  return percent < 0 ? 1 : float(percent) / 100;
}

const std::string& Application::version() {
  static const std::string version = "1.0.0";
  return version;
}
const std::string& Application::identifier() {
  static const std::string identifier = "morva";
  return identifier;
}
std::string Application::systemDescription() {
  utsname system{};
  uname(&system);
  return fmt::format("{} {} {}", system.sysname, system.release, system.machine);
}

std::string Application::clipboard() const {
  // SDL allocates the text, so SDL_free must release it, after the copy into the result.
  std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}
void Application::setClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void Application::pause() {
  if (paused()) return;
  _pausedAt = clock().realTime();
  if (auto* sounds = existingSoundDevice()) sounds->pause();
  world().pause();
  // Saved at once, since a system may end an application in the background without notice.
  preferences().saveNow();
}

void Application::resume() {
  if (!paused()) return;
  double away = clock().realTime() - _pausedAt;
  // Reset only after `away` is measured, and before the components wake, so that they find
  // paused() false.
  _pausedAt = -1;
  clock().leaveOutPause();
  if (auto* sounds = existingSoundDevice()) sounds->resume();
  world().resume(away);
}

}  // namespace morva
