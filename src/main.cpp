// Morva, the game. `morva --help` tells its options.
#include <SDL.h>
#include <fcntl.h>
#include <poll.h>
#include <sys/file.h>

#include <cerrno>
#include <csignal>
#include <cstdio>
#include <future>
#include <iostream>

#include "engine/app/application.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/thread.h"
#include "engine/draw/gl/gl_device.h"
#include "engine/drive/driver.h"
#include "engine/files/folder.h"
#include "engine/object/scene.h"
#include "engine/object/template_check.h"
#include "engine/object/world.h"
#include "engine/settings/settings.h"
#include "engine/sound/sound_device.h"
#include "foundation/layers.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "presentation/effects/env_effect_manager.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/skills.h"
#include "sampleworld/world/world.h"
#include "scenes/area_viewer.h"
#include "scenes/console.h"
#include "scenes/effect_stage.h"
#include "scenes/enter_at_once.h"
#include "scenes/model_viewer.h"
#include "scenes/skill_stage.h"
#include "scenes/title/title_display.h"
#include "state/settings/configuration.h"
#include "world/area/area_manager.h"
#include "world/ground/ground_view.h"
#include "world/people.h"

namespace morva {
namespace {

// What the command line asks for, with the values of a plain start. For most fields an empty
// string, 0 or false means that the option wasn't given, and showScene() and play() go by that.
struct Options {
  bool offscreen = false, drive = false, check = false, server = false;
  std::string settings;  // of another world than our own
  std::string shot, scene = "Initialize";
  std::string archive, model;  // to look at
  std::string menu, character;
  int area = 0;   // to walk around in
  int crowd = 0;  // more people in the sample world's village
  bool skills = false;
  // At a 30th of a second each, 60 frames are two seconds of the game before a picture is taken.
  int width = 1280, height = 720, frames = 60;
  int language = Setting::LANGUAGE_JAPAN;
};

using Values = std::vector<std::string>;

void setSize(Options& options, const Values& values) {
  auto sides = splitAt(values[0], "x");
  // What isn't a number becomes 0, and so does a missing height, as in 1280 alone. One check below
  // then refuses them all together with 0 and negative sizes.
  options.width = parseInt(sides[0]).value_or(0);
  options.height = sides.size() == 2 ? parseInt(sides[1]).value_or(0) : 0;
  if (options.width < 1 || options.height < 1)
    throw std::runtime_error("--size wants two numbers like 1280x720");
}
void setCrowd(Options& options, const Values& values) {
  // 0 is a valid crowd, so -1 has to stand for what isn't a number.
  options.crowd = parseInt(values[0]).value_or(-1);
  if (options.crowd < 0) throw std::runtime_error("--crowd wants a number");
}
void setLanguage(Options& options, const Values& values) {
  using namespace Setting;
  // Any code but ja and th means English; none is refused.
  options.language = values[0] == "ja"   ? LANGUAGE_JAPAN
                     : values[0] == "th" ? LANGUAGE_THAILAND
                                         : LANGUAGE_ENGLISH;
}
void setFrames(Options& options, const Values& values) {
  options.frames = parseInt(values[0]).value_or(0);
  if (options.frames < 1) throw std::runtime_error("--frames wants a number from 1 on");
}
void setModel(Options& options, const Values& values) {
  // The scene is set too, because showScene() looks for the ModelViewer in the scene that it has
  // loaded.
  options.archive = values[0], options.model = values[1], options.scene = "ModelViewer";
}
void setMenu(Options& options, const Values& values) {
  // No scene is loaded by name then: openAtOnce() brings the menu up instead.
  options.menu = values[0], options.scene.clear();
}
void setArea(Options& options, const Values& values) {
  options.area = parseInt(values[0]).value_or(0), options.scene = "AreaViewer";
  if (options.area < 1) throw std::runtime_error("--area wants a number like 260");
}
void setGallery(Options& options, const Values&) { options.scene = "Gallery"; }
void setEffects(Options& options, const Values&) { options.scene = "EffectStage"; }
void setSkills(Options& options, const Values&) {
  options.scene = "EffectStage", options.skills = true;
}
// Makes a function for each member, as a plain function pointer in kOptions can't carry the member
// along. A flag comes without values, so its branch must not touch values[0].
template <auto member>
void set(Options& options, const Values& values) {
  if constexpr (std::is_same_v<decltype(member), bool Options::*>)
    options.*member = true;
  else
    options.*member = values[0];
}

// The table drives both read() and the help. count has to match what take reads: read() passes
// exactly that many values, and the setters index them without a check of their own.
const struct Option {
  const char* name;
  size_t count;  // of values that follow
  const char* values;
  void (*take)(Options& options, const Values& values);
  const char* help;
} kOptions[] = {
    {"--size", 1, "WIDTHxHEIGHT", setSize, "of the window, in pixels"},
    {"--offscreen", 0, "", set<&Options::offscreen>, "draws without a display"},
    {"--shot", 1, "FILE.png", set<&Options::shot>, "writes a picture and ends"},
    {"--frames", 1, "N", setFrames, "that the picture waits for, a 30th of a second each"},
    {"--drive", 0, "", set<&Options::drive>, "takes commands from standard input"},
    {"--scene", 1, "NAME", set<&Options::scene>, "begins with this scene"},
    {"--gallery", 0, "", setGallery, "shows what menus are made of"},
    {"--effects", 0, "", setEffects, "a stage for all that flashes, flies and speaks"},
    {"--skills", 0, "", setSkills, "the same stage for all skills, used by anybody"},
    {"--model", 2, "ARCHIVE ENTRY", setModel, "object/scenery.zip house.d4d, or avatar woman3"},
    {"--area", 1, "NUMBER", setArea, "walks around in a place without a server: 200 or 260"},
    {"--menu", 1, "UI_Menu_NAME", setMenu, "opens it over the game, without title and choices"},
    {"--as", 1, "NAME", set<&Options::character>, "begins in the field, as this character"},
    {"--settings", 1, "FILE", set<&Options::settings>, "plays in the world that the file names"},
    {"--crowd", 1, "N", setCrowd, "so many more people in the sample world's village"},
    {"--language", 1, "CODE", setLanguage, "ja, th or en, unless the settings name one"},
    {"--server", 0, "", set<&Options::server>, "runs the sample world alone"},
    {"--check", 0, "", set<&Options::check>, "looks for faults in the templates, and ends"},
};

void tellOptions() {
  for (auto& option : kOptions)
    fmt::print("{:<24} {}\n", fmt::format("{} {}", option.name, option.values), option.help);
}

Options read(const Values& words) {
  Options options;
  for (size_t i = 0; i < words.size();) {
    auto option = std::ranges::find(kOptions, words[i], &Option::name);
    if (option == std::end(kOptions))
      throw std::runtime_error("there is no option " + words[i] + "; --help tells them");
    // ++i steps over the name, so only values are counted. If --model and a single value are all
    // the words, 2 - 1 = 1 is less than the 2 it wants, and it is refused before the copy below
    // could run past the end.
    if (words.size() - ++i < option->count)
      throw std::runtime_error(fmt::format("{} wants {}", option->name, option->values));
    auto first = words.begin() + ptrdiff_t(i);
    option->take(options, Values(first, first + ptrdiff_t(option->count)));
    i += option->count;
  }
  return options;
}

// The result becomes the exit status, 1 if there was any fault, so a script can go by it.
int checkTemplates() {
  auto faults = templateFaults();
  for (auto& fault : faults) std::fprintf(stderr, "%s\n", fault.c_str());
  return faults.empty() ? 0 : 1;
}

/// Without what it was asked for the game ends.
Task<> showScene(Options options) try {
  // These go past the title and want their archives at once, so the sample's have to lie in the
  // data folder before anything is loaded.
  const bool needsArchives = !options.model.empty() || !options.menu.empty() ||
                             !options.character.empty() || options.area ||
                             options.scene == "EffectStage";
  if (needsArchives) sample::copyArchives(dataFolder().root());
  // The menu is asked for first because it takes the character along. A character alone enters the
  // field, and only without both does the scene's name count.
  if (!options.menu.empty())
    co_await openAtOnce(options.menu, options.character);
  else if (!options.character.empty())
    co_await enterAtOnce(options.character);
  else
    co_await loadScene(options.scene);
  if (!options.menu.empty() || !options.character.empty()) ReadSettingFile();  // as the title does
  if (!options.model.empty() &&
      !co_await findAny<ModelViewer>()->show(options.archive, options.model))
    throw std::runtime_error(
        fmt::format("there is no model {} in {}", options.model, options.archive));
  // No server runs these skills: the sample world's own rules work out each report from the two
  // actors as they stand on the stage.
  if (options.skills)
    co_await showSkills([](int32 skill, int32 user, int32 target) {
      const auto actor = [](int32 uuid) {
        const auto who = findAny<EffectStage>()->actor(uuid);
        const bool isMonster = uuid == EffectStage::MUSHROOM || uuid == EffectStage::PEBBLE;
        return sample::Actor{int8(isMonster), uuid, who->m_position.x, who->m_position.z,
                             people().owner(uuid)};
      };
      // A monsters' skill is aimed at the mushroom, whatever target was asked for.
      if (sample::isForMonsters(int16(skill))) target = EffectStage::MUSHROOM;
      return sample::reportOf(int16(skill), actor(user), actor(target));
    });
  if (options.area && !co_await findAny<AreaViewer>()->show(options.area))
    throw std::runtime_error(fmt::format("there is no area {}", options.area));
} catch (const std::exception&) {
  // Ends the loop that play() is in. The error thrown on stays with the task until play() asks for
  // its result.
  application().quit();
  throw;
}

/// Beside what its clients download, which they may throw away.
std::filesystem::path worldFolder() { return dataFolder().root().string() + "-world"; }

/// Two worlds there would undo each other's characters. The folder is free again when this process
/// ends, whatever ends it; until then it may begin the game anew.
std::filesystem::path claimWorldFolder() {
  auto folder = worldFolder();
  std::filesystem::create_directories(folder);
  // Static, so the folder is opened once and stays open, for the lock lasts as long as the open
  // file does. A game begun anew in this process locks the same open file again, which succeeds; a
  // second open() would be refused by the first one's lock. O_CLOEXEC keeps programs started from
  // here from inheriting it.
  static const int claim = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  // LOCK_NB answers at once instead of waiting for the other game to end. Only EWOULDBLOCK means
  // that somebody holds the folder; other errors, as from a file system without locks, don't stop
  // the game.
  if (::flock(claim, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
    throw std::runtime_error(
        fmt::format("Another game, or ./run --server, has its world open in {}.\n"
                    "End that first, or begin another world elsewhere: MORVA_DATA=FOLDER ./run",
                    folder.string()));
  return folder;
}

void invite(sample::SampleWorld& world, int crowd) {
  world.willow.change([&](sample::GameServer& willow) { addCrowd(willow, crowd); });
}

// A handler may interrupt the program anywhere, so it does no more than set this flag, in a type
// that is written in one piece. The loops look at it between their steps.
volatile std::sig_atomic_t isEnded = 0;

/// So that the sample world keeps what its players have. A second signal ends the process at once.
void endInPeace() {
  struct sigaction end{};
  end.sa_handler = [](int) { isEnded = 1; };
  end.sa_flags = int(SA_RESETHAND);  // without SA_RESTART, whoever waits for input goes on, too
  // signal() tells how the signal was handled before. One that was already ignored, as SIGHUP is
  // under nohup, stays so; the others get the handler.
  for (const int signal : {SIGHUP, SIGINT, SIGTERM})
    if (std::signal(signal, SIG_IGN) != SIG_IGN) sigaction(signal, &end, nullptr);
}

int runServer(const Options& options) {
  // The folder is claimed before the world opens it, so a refusal leaves the other game's world
  // untouched.
  sample::SampleWorld world(claimWorldFolder());
  invite(world, options.crowd);
  fmt::print("The sample world is open. A client enters it with\n  ./run --settings \"{}\"\n",
             world.settingsFile().string());
  // Into a pipe or a file the text would otherwise wait in the buffer for as long as the server
  // runs.
  std::fflush(stdout);
  endInPeace();
  std::signal(SIGTTIN, SIG_IGN);            // it may run in the background
  std::setvbuf(stdin, nullptr, _IONBF, 0);  // else a line could hide behind another
  pollfd input{.fd = 0, .events = POLLIN, .revents = 0};
  for (std::string order; !isEnded;) {
    // Also sets the pace: with no input it waits 20 milliseconds, so the world passes about 50
    // times a second. Once the input has ended, fd is -1, which poll() skips while it still waits.
    // With the old fd it would return at once each time, and the loop would run without rest.
    if (poll(&input, 1, 20) > 0 && input.fd == 0) {
      if (!std::getline(std::cin, order))
        input.fd = -1;  // nobody types any more
      else
        try {
          world.obey(order);
        } catch (const std::runtime_error& error) {
          // A wrong order is only told; the world stays open for its players.
          std::fprintf(stderr, "%s\n", error.what());
        }
    }
    world.pass();
  }
  return 0;
}

void takePicture(const Options& options) {
  for (int i = 0; i < options.frames; ++i) {
    // If the game quits early, for instance because showScene() failed, no picture is written.
    if (application().quitting()) return;
    stepFrame();
  }
  Driver::shoot(options.shot);
}

/// What the driver is told beside touches.
Driver::Commands commands(std::optional<sample::SampleWorld>& world) {
  auto all = gameCommands();
  // Holds a reference to the optional in play(), so the commands must not outlive it. Without a
  // sample world the order does nothing.
  all["world"] = [&](const std::string& order) {
    if (world) world->obey(order);
  };
  // Where one can walk, as it is now; the next time it goes.
  all["heightmap"] = [ground = Ref<SceneObject>()](const std::string&) mutable {
    // The lambda keeps ground from one command to the next, which is what makes it a switch.
    if (ground)
      destroy(ground);
    else
      ground = &showGround(AreaManager::Instance()->ground);
  };
  // 0 snow, 1 petals; none clears the sky.
  all["weather"] = [](const std::string& file) {
    auto weather = EnvEffectManager::Instance();
    // Clears the old weather in any case, so that two kinds don't mix.
    weather->DisposeAll();
    if (const auto number = parseInt(file)) weather->CreateEnvEffect3D(1, *number, 2, 220);
  };
  all["stage"] = [](const std::string& name) {
    auto stage = findAny<EffectStage>();
    if (!stage || !stage->play(name)) throw DriverError("the stage shows no " + name);
  };
  return all;
}

int play(const Options& options) {
  setTerminalLogLevel(LogLevel::Warning);  // `log` under --drive tells the rest
  // Frames are stepped for pictures, and where nobody watches.
  if (!options.shot.empty() || (options.offscreen && options.drive)) clock().stop();

  // While the window opens, other threads do what else takes its time.
  std::optional<sample::SampleWorld> world;
  // With a settings file or a known host the game plays elsewhere. Then no folder is claimed and
  // world stays empty, which the code below checks for.
  const bool isElsewhere = !options.settings.empty() || settings().has("RESOURCE_HOST");
  // Claimed here and not in the thread, so that a refusal comes before any thread has begun or a
  // window has opened.
  const auto folder = isElsewhere ? std::filesystem::path() : claimWorldFolder();
  // The thread writes to world and reads folder, both declared before this future. If play()
  // returns early, the future is destroyed first and waits for the thread, so neither goes away
  // under it.
  auto makingWorld = std::async(std::launch::async, [&] {
    if (!isElsewhere) world.emplace(folder);
  });
  auto readingPictures = std::async(std::launch::async, TitleDisplay::readPictures);
  auto makingMixer = std::async(std::launch::async, [] { soundDevice(); });
  try {
    // Made on the main thread, where SDL wants its windows, while the others work.
    setDevice(
        std::make_unique<GlDevice>("Morva", options.width, options.height, options.offscreen));
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    // The advice would be of no use to somebody who already draws without a display.
    if (!options.offscreen)
      std::fputs(
          "A picture can be had without a display:\n"
          "  ./run --offscreen --shot picture.png\n",
          stderr);
    return 1;
  }
  auto openingSpeaker = std::async(std::launch::async, [] {  // SDL opens one thing after another
    // While the clock is stopped frames don't follow real time, so the speaker stays closed.
    if (!clock().stopped()) soundDevice().openSpeaker();
  });
  // get() waits, and also throws here what the thread threw, so that start() can tell of it. The
  // world has to be finished before its settings are read below.
  makingWorld.get();
  readingPictures.get();
  openingSpeaker.get();
  // The sample world says itself how to reach it. Its settings must be in place before showScene()
  // begins, and the comma keeps both steps under the one condition.
  if (world) settings().read(world->settings()), invite(*world, options.crowd);
  application().setScreenSleep(false);
  // SDL may set handlers of its own for SIGINT and SIGTERM when it starts, so these come after the
  // window.
  endInPeace();
  Subscriptions frames;
  // Turns the flag from the handler into an orderly end, at the end of a frame instead of in the
  // midst of one.
  frameEnds().add(frames, [] {
    if (isEnded) application().quit();
  });
  // Runs only as far as its first wait; the frames stepped by one of the three ways below carry it
  // on.
  auto loading = showScene(options);
  if (options.drive)
    driveFromInput(commands(world));
  else if (options.shot.empty())
    application().run();
  else
    takePicture(options);
  // Throws what showScene() threw, so that start() prints it. If the player quit while it was
  // still loading, there is no result to ask for.
  if (loading.done()) loading.result();
  resetGlobals();  // before the world that they are connected to
  return 0;
}

// Exit statuses: 0 when all went well, 1 for faulty templates or no window, and 2 for any error
// thrown on the way, which is printed here.
int start(const Values& words) try {
  // Looked for before the words are read, so help comes even beside an option that would be
  // refused.
  if (std::ranges::count(words, "--help")) return tellOptions(), 0;
  const Options options = read(words);
  nameScenesAndLayers();
  if (options.check) return checkTemplates();
  if (!options.settings.empty()) settings().readFile(options.settings);
  // Comes after the file is read, so a language named there wins over --language. It also has to
  // come before GetAppLanguage() below.
  if (!settings().has("LANGUAGE")) settings().set("LANGUAGE", std::to_string(options.language));
  // The sample world is told its language before either branch below creates it. Thai players get
  // English there.
  if (Setting::GetAppLanguage() != Setting::LANGUAGE_JAPAN)
    sample::speak(sample::Language::English);
  if (options.server) return runServer(options);
  return play(options);
} catch (const std::exception& error) {
  std::fprintf(stderr, "%s\n", error.what());
  return 2;
}

}  // namespace
}  // namespace morva

int main(int count, char** words) {
  morva::beMainThread();  // a phone loads the program on another
  // Leaves out the first word, the program's own name, which read() would take for an unknown
  // option.
  const int result = morva::start({words + 1, words + count});
  morva::resetGlobals();      // what is left after an error
  morva::setDevice(nullptr);  // a phone has one window, and may start the game anew in this process
  return result;
}
