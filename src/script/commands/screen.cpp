// What lies over the field: a flash, pictures, a few words.
#include "engine/object/existing.h"
#include "presentation/screen/flash.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/boss_message.h"
#include "presentation/script/script_log.h"
#include "presentation/script/script_min_window.h"
#include "presentation/script/script_pictures.h"
#include "script/engine/interpreter.h"
#include "script/engine/messages.h"

namespace morva {
namespace {

// Runs the script commands that lay something over the screen: a flash, a small text window, the
// boss message, pictures, and a wait for a touch. What flash, hintMore, warnOfBoss and showPicture
// put up is paired with a callback in run.script.stage that takes it away again, so a new command
// of this kind needs its own. The touch wait leaves no callback; it changes the message state and
// then halts the script through run.waitFor.
void flash(Run& run, int32 alpha, int32 speed, int32 color) {
  run.script.stage.add([](int32) { scriptFade().ClearFade(); });
  SetFlashMonitor(uint8(color), alpha, speed);
}
const auto flashes = command<flash>(147, masked);

/// In tenths of a second; 0 shows nothing.
void hintMore(Run& run, int32 time, int32, LongText text) {
  // Leaving here also skips the callback below, so a time of 0 registers nothing to clean up.
  if (!time) return;
  ScriptMinWindow::Instance()->SetDraw(time, text.text);
  run.script.stage.add([](int32) {
    if (const auto window = ScriptMinWindow::Instance()) window->EndWindow();
  });
}
const auto longWords = command<hintMore>(316, masked);

// A text that begins with '#' is first looked up as a menu parameter; then hintMore does the rest,
// so both commands treat time and cleanup alike.
void hint(Run& run, int32 time, int32 unused, std::string text) {
  if (text.starts_with('#')) text = run.variables().getMenuParamStr(text);
  hintMore(run, time, unused, {std::move(text)});
}
const auto words = command<hint>(203, masked);

/// In tenths of a second; 0 stays until it is cleared.
void warnOfBoss(Run& run, LongText text, int32, int16 time) {
  // The window counts in milliseconds, so a time of 25 is passed on as 2500. endBossMessage hands
  // its time over unscaled.
  BossMessage::Instance()->show(text.text, time * 100);
  run.script.stage.add([](int32) {
    if (const auto warning = BossMessage::Instance()) warning->close(0);
  });
}
const auto bossMessages = command<warnOfBoss>(398);

/// After milliseconds.
void endBossMessage(int16 time) { BossMessage::Instance()->close(time); }
const auto bossMessageEnds = command<endBossMessage>(399);

/// Anywhere on the screen, whatever the script's own rectangle says.
void awaitTouch(Run& run, int32, int32, int32, int32) {
  // The flag is set and the script waits even when there is no page to switch to touch mode.
  run.script.messages.isTouchWait = true;
  if (auto page = pageOf(run.script)) page->setTouchMode();
  run.waitFor(PHASE_SC_NEXT);
}
const auto touches = command<awaitTouch>(326);

void removePicture(int32 layer) {
  if (auto pictures = existing<Script2DManager>()) pictures->deleteObject(layer);
}

template <bool fillsScreen>
void showPicture(Run& run, int32 deed, int32 layer, int32 picture) {
  enum { CLEAR, SHOW, BLINK, FADE_IN, FADE_OUT };
  constexpr int32 kFade = 15;  // frames
  auto& pictures = Script2DManager::get();
  // Registered before the deed is looked at, so the layer is emptied later whichever deed was
  // asked for.
  run.script.stage.add(removePicture, layer);
  if (deed == CLEAR) pictures.deleteObject(layer);
  // BLINK and FADE_IN lie within this range, so they load the picture first and then act on it.
  // FADE_OUT loads nothing and works on what the layer already holds.
  if (deed >= SHOW && deed <= FADE_IN)
    fillsScreen ? pictures.loadFullScreenTexture(layer, picture)
                : pictures.loadTexture(layer, picture);
  if (deed == BLINK) pictures.setBlink(layer, true);
  if (deed == FADE_IN) pictures.fadeIn(layer, kFade);
  if (deed == FADE_OUT) pictures.fadeOut(layer, kFade);
}
const auto pictures = command<showPicture<false>>(325);
const auto fullPictures = command<showPicture<true>>(378);

}  // namespace
}  // namespace morva
