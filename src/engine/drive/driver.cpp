/*
 * Turns lines of text into touches, keys and frames, and tells in text what the screen shows.
 * command() reads the first word and calls the matching method; those that act on the game put
 * input in and then run frames, so that the game has reacted when they return. Things are found by
 * listing afresh what is shown, with y counted downward, while touches count y upward, so the
 * methods that touch turn it over. Sounds, effects and log lines gather in one string until they
 * are taken.
 */
#include "engine/drive/driver.h"

#include <fmt/ranges.h>
#include <poll.h>

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <ranges>
#include <sstream>

#include "engine/app/application.h"
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/draw/camera.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/particles.h"
#include "engine/files/new_file.h"
#include "engine/input/input.h"
#include "engine/object/world.h"
#include "engine/observe/broker.h"
#include "engine/sound/clip.h"
#include "engine/sound/sound_device.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/pointer.h"

namespace morva {
namespace {

constexpr double kFrame = 1.0 / 30;

/// Around the points, cut to the screen, y down; nothing when none of it is on the screen.
std::optional<Rect> onScreen(std::span<const Vector2> points) {
  // Takes points with y up and needs at least one, for it starts from points[0]. On a screen 1000
  // high, points from y = 700 to 900 give a rectangle at y = 100, 200 high.
  auto screen = application().screenSize();
  Vector2 low = points[0], high = points[0];
  for (auto point : points) {
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  low = {std::max(low.x, 0.f), std::max(low.y, 0.f)};
  high = {std::min(high.x, screen.x), std::min(high.y, screen.y)};
  if (low.x >= high.x || low.y >= high.y) return std::nullopt;
  return Rect{low.x, screen.y - high.y, high.x - low.x, high.y - low.y};
}

void addElements(SceneObject& object, std::vector<ShownThing>& shown) {
  if (!object.activeInTree()) return;
  // An invisible group hides its whole branch, so its children aren't visited. An element that is
  // merely off the screen is left out alone, for its children may still reach into it.
  if (auto group = object.find<OpacityGroup>(); group && group->alpha <= 0) return;
  if (object.find<UIRect>())
    if (auto area = onScreen(rectOf(object).corners())) {
      auto label = object.find<Label>();
      shown.push_back({object.name(), label ? label->shownText() : "", *area});
    }
  for (auto& child : object.children()) addElements(*child, shown);
}

void addModels(std::vector<ShownThing>& shown) {
  Ref<Camera> camera;  // whose picture the screen shows, perhaps in another size
  for (auto& one : findAll<Camera>())
    if (!one.as<UICamera>() && (!one->target || one->target == UICamera::get().backdrop))
      camera = one;
  if (!camera) return;
  // The camera counts in pixels of its target: one 540 wide on a screen of 1080 gives a scale of
  // 2.
  const float scale =
      camera->target ? application().screenSize().x / float(camera->target->width()) : 1;
  for (auto& model : findAll<MeshRenderer>()) {
    if (!model->mesh || !(camera->layers >> model->object().layer() & 1)) continue;
    auto& [low, high] = model->mesh->bounds();
    std::vector<Vector2> corners;
    for (int i = 0; i < 8; ++i) {
      // The bits of `i` choose between low and high for x, y and z: 5 is high x, low y, high z.
      Vector3 corner{i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z};
      auto point = camera->worldToScreen(model->object().worldMatrix().point(corner));
      // Corners behind the camera have no meaningful place on the screen. If none is left the
      // model is skipped, as onScreen() can't do without a point.
      if (point.z > 0) corners.push_back(Vector2{point.x, point.y} * scale);
    }
    if (corners.empty()) continue;
    if (auto area = onScreen(corners)) shown.push_back({model->object().name(), "", *area});
  }
}

std::string word(std::istream& words) {
  std::string result;
  if (words >> std::ws; words.peek() == '"') {
    words.get();
    std::getline(words, result, '"');
    // The quotation marks stay on, since find() tells a text from an id by them.
    return '"' + result + '"';
  }
  words >> result;
  return result;
}

std::string rest(std::istream& words) {
  std::string result;
  std::getline(words >> std::ws, result);
  return result;
}

double number(std::istream& words, double otherwise) {
  double value;
  // A missing or unreadable number gives the default, and the stream then stays failed, so later
  // numbers get theirs too.
  return words >> value ? value : otherwise;
}

Vector2 readPlace(std::istream& words) {
  Vector2 place;
  char comma;
  if (!(words >> place.x >> comma >> place.y)) throw DriverError("a place like 100,200 is missing");
  return place;
}

std::string tree() {
  std::string result;
  for (auto& [id, text, area] : Driver::shown())
    result += fmt::format("{}{} {:.0f},{:.0f} {:.0f}x{:.0f}\n", id,
                          text.empty() ? "" : " \"" + text + '"', area.x, area.y, area.width,
                          area.height);
  return result;
}

constexpr const char* kHelp =
    R"(tree                  what is shown: id, text, place and size in pixels
tap ID|"TEXT"|X,Y     touches it for a moment
drag X,Y X,Y SECONDS  moves a finger from there to there
pinch X,Y FROM TO     two fingers around that place, so many pixels apart, spread or close
type TEXT             into the chosen field
back                  presses the back key
frames N              lets N frames pass, a 30th of a second each
until "TEXT" SECONDS  waits until it is shown
shot FILE.png         writes the picture
log                   sounds, effects and log lines since the last time
longest               milliseconds of work in the longest frame since the last time
quit                  ends the game
Of the game itself: )";

std::string unquoted(const std::string& text) {
  bool quoted = text.size() >= 2 && text.front() == '"' && text.back() == '"';
  return quoted ? text.substr(1, text.size() - 2) : text;
}

bool inputWaits() {
  pollfd input{.fd = 0, .events = POLLIN, .revents = 0};
  // Doesn't wait, for the timeout is 0. The end of the input counts as waiting too, so that
  // driveFromInput() goes on to read, fails and stops.
  return poll(&input, 1, 0) > 0;
}

}  // namespace

// The callbacks write to `_log`, which is declared before what holds them and so is made earlier
// and destroyed later.
Driver::Driver()
    : _lines([this](const LogLine& line) { _log += line.text + '\n'; }),
      _sounds(soundDevice().played.add(
          [this](const SoundClip& clip) { _log += "sound " + clip.name() + '\n'; })) {
  receive<EffectStarted>(
      _effects, [this](const EffectStarted& effect) { _log += "effect " + effect.name + '\n'; });
}

Driver::~Driver() {
  // The callback holds `this`, so it must go before the driver does. The sound device may be gone
  // already.
  if (auto* sounds = existingSoundDevice()) sounds->played.remove(_sounds);
}

std::string Driver::command(const std::string& line) {
  std::istringstream words(line);
  std::string name;
  words >> name;
  if (name == "help") return fmt::format("{}{}\n", kHelp, fmt::join(more | std::views::keys, ", "));
  if (name == "tree") return tree();
  if (name == "log") return takeLog();
  if (name == "longest") return fmt::format("{:.1f}\n", application().longestFrame() * 1000);
  if (name == "tap")
    tap(word(words));
  else if (name == "drag") {
    // Read one after the other in this order; as arguments of a single call, the two could be read
    // in either order.
    auto from = readPlace(words), to = readPlace(words);
    drag(from, to, number(words, 0.3));
  } else if (name == "pinch") {
    const auto center = readPlace(words);
    // `pinch 300,400` alone spreads the fingers from 100 to 200 pixels.
    const double from = number(words, 100);
    pinch(center, float(from), float(number(words, from * 2)));
  } else if (name == "type")
    type(rest(words));
  else if (name == "back")
    back();
  else if (name == "frames")
    frames(int(number(words, 1)));
  else if (name == "until")
    until(word(words), number(words, 10));
  else if (name == "shot")
    shoot(rest(words));
  else if (name == "quit")
    application().quit();
  else if (auto other = more.find(name); other != more.end())
    other->second(rest(words));
  else
    throw DriverError("there is no command " + name + "; help tells them");
  return "";
}

std::vector<ShownThing> Driver::shown() {
  std::vector<ShownThing> shown;
  for (auto& canvas : canvases())
    if (canvas && !canvas->isPart()) addElements(canvas->object(), shown);
  addModels(shown);
  return shown;
}

// A text must match as a whole, unlike in until(), which is content with a part of it.
ShownThing Driver::find(const std::string& what) {
  bool isText = what.starts_with('"');
  auto things = shown();
  // The last one drawn is the one that a person sees.
  auto found = std::find_if(things.rbegin(), things.rend(), [&](auto& thing) {
    return isText ? thing.text == unquoted(what) : thing.id == what;
  });
  if (found == things.rend()) throw DriverError(what + " is not shown");
  return *found;
}

Vector2 Driver::place(const std::string& what) {
  float x, y;
  // Only two numbers with a comma make a place; anything else is looked up as an id or text.
  if (std::sscanf(what.c_str(), "%f,%f", &x, &y) == 2) return {x, y};
  return find(what).area.center();
}

void Driver::tap(const std::string& what) {
  auto at = place(what);
  at.y = application().screenSize().y - at.y;
  while (isTooSoon(at) && !application().quitting()) frames(1);
  input().touch(0, Touch::Began, at);
  // The frames between the touches let the game see the finger down before it is lifted.
  frames(2);
  input().touch(0, Touch::Ended, at);
  frames(2);
}

void Driver::drag(Vector2 from, Vector2 to, double seconds) {
  float height = application().screenSize().y;
  from.y = height - from.y;
  to.y = height - to.y;
  input().touch(0, Touch::Began, from);
  frames(1);
  // Half a second makes 15 steps. At least one is taken, so that even a drag of 0 seconds arrives
  // at `to`.
  int steps = std::max(1, int(seconds / kFrame));
  for (int i = 1; i <= steps; ++i) {
    input().touch(0, Touch::Held, lerp(from, to, float(i) / float(steps)));
    frames(1);
  }
  input().touch(0, Touch::Ended, to);
  frames(2);
}

void Driver::pinch(Vector2 center, float from, float to) {
  constexpr int kSteps = 10;
  center.y = application().screenSize().y - center.y;
  const auto place = [&](Touch::Phase phase, int step) {
    // Each finger lies half the distance from the center: from 100 to 200, step 5 has 150 between
    // them, so 75 to either side. Both are moved before the frame runs.
    const Vector2 aside{std::lerp(from, to, float(step) / kSteps) / 2, 0};
    input().touch(0, phase, center - aside);
    input().touch(1, phase, center + aside);
    frames(1);
  };
  place(Touch::Began, 0);
  for (int step = 1; step <= kSteps; ++step) place(Touch::Held, step);
  place(Touch::Ended, kSteps);
  frames(1);
}

void Driver::type(const std::string& text) {
  if (!input().entry()) throw DriverError("no field takes text");
  input().text(text);
  frames(1);
}

void Driver::back() {
  input().key(Key::Back, true);
  input().key(Key::Back, false);
  frames(2);
}

void Driver::frames(int count) {
  // With the clock stopped, time moves on by exactly kFrame for each frame; otherwise the
  // application runs a frame of its own. Once the game is quitting this does nothing, so loops
  // that wait by it must check for that themselves.
  for (int i = 0; i < count && !application().quitting(); ++i)
    clock().stopped() ? stepFrame(kFrame) : application().runOneFrame();
}

void Driver::until(const std::string& text, double seconds) {
  auto isShown = [wanted = unquoted(text)] {
    return std::ranges::any_of(
        shown(), [&](auto& thing) { return thing.text.find(wanted) != std::string::npos; });
  };
  // Looks before it runs a frame, so a text already there costs none, and one that appears in the
  // last frame still counts. The time is that of the game's clock.
  for (double end = clock().frameTime() + seconds; !isShown(); frames(1)) {
    if (application().quitting()) throw DriverError("the game has ended without " + text);
    if (clock().frameTime() >= end)
      throw DriverError(fmt::format("{} is not shown after {} s", text, seconds));
  }
}

void Driver::shoot(const std::string& file) {
  NewFile picture(std::filesystem::absolute(file));
  picture.write(device().read(device().screen()).png());
  // Comes last, so it isn't reached when reading or writing the picture throws.
  picture.keep();
}

std::string Driver::takeLog() { return std::exchange(_log, ""); }

void driveFromInput(Driver::Commands more) {
  Driver driver;
  driver.more = std::move(more);
  driver.frames(5);  // so that the first command finds a picture
  std::string line;
  while (!application().quitting()) {
    // While the clock runs, frames go on until a line comes. With the clock stopped, the loop
    // waits in getline() and the game stands still between commands.
    if (!clock().stopped() && !inputWaits()) {
      application().runOneFrame();
      continue;
    }
    if (!std::getline(std::cin, line)) break;
    try {
      // The command finishes before its answer is printed, so one that throws leaves only the
      // error line. Answers end with their own line break, which puts "ok" on a line by itself,
      // and std::endl flushes it to whoever waits.
      std::cout << driver.command(line) << "ok" << std::endl;
    } catch (const std::exception& error) {
      std::cout << "error: " << error.what() << std::endl;
    }
  }
}

}  // namespace morva
