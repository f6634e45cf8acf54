// Morva, the game. `morva --help` tells its options.
#include <SDL.h>

#include <cstdio>
#include <cstring>

#include "engine/app/application.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/draw/gl/gl_device.h"
#include "engine/files/folder.h"
#include "engine/object/scene.h"
#include "engine/object/template_check.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "foundation/layers.h"
#include "sampleworld/models/resources.h"
#include "scenes/model_viewer.h"

namespace morva {
namespace {

struct Options {
  bool offscreen = false, check = false;
  std::string shot, scene = "Demonstration";
  std::string archive, model;  // to look at
  int width = 1280, height = 720, frames = 60;
};

constexpr const char* kHelp = R"(Morva
  --size WIDTHxHEIGHT  of the window, in pixels
  --offscreen          draws without a display
  --shot FILE.png      writes a picture and ends
  --frames N           that the picture waits for, a 30th of a second each
  --scene NAME         begins with this scene
  --gallery            shows what menus are made of
  --check              looks for faults in the templates, and ends
  --model ARCHIVE ENTRY  shows a model of the sample world: object/scenery.zip house.d4d, or
                       avatar woman3
)";

/// False when there is nothing to start.
bool read(Options& options, int count, char** words) {
  for (int i = 1; i < count; ++i) {
    std::string_view option = words[i];
    auto value = [&]() -> std::string {
      if (++i == count) throw std::runtime_error(fmt::format("{} lacks its value", option));
      return words[i];
    };
    if (option == "--help") return std::fputs(kHelp, stdout), false;
    if (option == "--offscreen")
      options.offscreen = true;
    else if (option == "--gallery")
      options.scene = "Gallery";
    else if (option == "--check")
      options.check = true;
    else if (option == "--shot")
      options.shot = value();
    else if (option == "--frames")
      options.frames = std::atoi(value().c_str());
    else if (option == "--scene")
      options.scene = value();
    else if (option == "--model")
      options.archive = value(), options.model = value(), options.scene = "ModelViewer";
    else if (option == "--size") {
      if (std::sscanf(value().c_str(), "%dx%d", &options.width, &options.height) != 2)
        throw std::runtime_error("--size wants two numbers like 1280x720");
    } else {
      throw std::runtime_error(fmt::format("there is no option {}; --help tells them", option));
    }
  }
  return true;
}

int checkTemplates() {
  auto faults = templateFaults();
  for (auto& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
  return faults.empty() ? 0 : 1;
}

Task<> showScene(Options options) {
  if (!options.model.empty()) {
    settings().set("ZIP_PASSWORD", "sample");
    sample::writeResources(dataFolder().root(), "sample");
  }
  co_await loadScene(options.scene);
  if (!options.model.empty() &&
      !co_await findAny<ModelViewer>()->show(options.archive, options.model))
    logError("there is no model {} in {}", options.model, options.archive);
}

void takePicture(const Options& options) {
  clock().stop();
  for (int i = 0; i < options.frames; ++i) stepFrame();
  auto picture = device().read(device().screen()).png();
  NewFile file(std::filesystem::absolute(options.shot));
  file.write(picture);
  file.keep();
}

int start(int count, char** words) try {
  Options options;
  if (!read(options, count, words)) return 0;
  nameScenesAndLayers();
  if (options.check) return checkTemplates();
  try {
    setDevice(
        std::make_unique<GlDevice>("Morva", options.width, options.height, options.offscreen));
  } catch (const std::exception& error) {
    logError("{}", error.what());
    if (!options.offscreen)
      std::fputs(
          "There is no display. A picture can be had all the same:\n"
          "  ./run --offscreen --shot picture.png\n",
          stderr);
    return 1;
  }
  application().setScreenSleep(false);
  auto loading = showScene(options);
  if (options.shot.empty())
    application().run();
  else
    takePicture(options);
  resetGlobals();
  return 0;
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 2;
}

}  // namespace
}  // namespace morva

int main(int count, char** words) { return morva::start(count, words); }
