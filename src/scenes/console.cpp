/*
 * Builds the table of words by which the game can be driven, each with a function that takes one
 * text. Where words differ only in a channel or a camera, the function is a template with that as
 * its argument, so plain functions without captures fill the table.
 */
#include "scenes/console.h"

#include "engine/app/application.h"
#include "features/chat/speech.h"
#include "foundation/parse.h"
#include "foundation/platform/crash_reports.h"
#include "gfx/camera_manager.h"
#include "island/visit/enter.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

template <int32 type>
void chat(const std::string& text) {
  say(*chatChannel(type), text);
}

void setFrameRate(const std::string& rate) {
  // Anything but a number above 0 leaves the rate as it is.
  if (const auto number = parseInt(rate); number && *number > 0)
    application().setTargetFrameRate(*number);
}

template <Ref<Camera> CameraManager::* camera>
void toggle(const std::string&) {
  auto& eye = *((*CameraManager::Instance()).*camera);
  eye.setEnabled(!eye.enabled());
}

void sail(const std::string&) { NativeConnection::goToIslands(); }

/// Tries the way on which crashes are reported.
void reportCrash(const std::string&) {
  textLog().SetLog(MSG_SYSTEM, "SYSTEM    : a test crash is reported");
  // The exception is handed over without being thrown, so the game goes on.
  CrashReportManager::LogException(std::make_exception_ptr(std::runtime_error("LogTestCrash")));
}

}  // namespace

Driver::Commands gameCommands() {
  return {
      {"say", chat<MSG_SAY>},
      {"shout", chat<MSG_SHOUT>},
      {"trade", chat<MSG_TRADE>},
      {"island", sail},
      {"fps", setFrameRate},
      {"maincamera", toggle<&CameraManager::mainCamera>},
      {"uicamera", toggle<&CameraManager::uiCamera>},
      {"crash", reportCrash},
  };
}

}  // namespace morva
