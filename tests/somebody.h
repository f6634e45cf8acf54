// Somebody who plays the real client, and goes by what its screen shows.
#pragma once
#include "engine/drive/driver.h"
#include "engine/object/scene.h"
#include "engine/object/world.h"
#include "engine/ui/opacity_group.h"
#include "foundation/layers.h"
#include "tests/play.h"

namespace morva {

struct Somebody : InSampleWorld {
  Somebody() { nameScenesAndLayers(); }

  /// Whether any text on the screen has this in it, now or within some time.
  static bool sees(const std::string& text) {
    return std::ranges::any_of(
        Driver::shown(), [&](auto& thing) { return thing.text.find(text) != std::string::npos; });
  }
  static bool shows(const std::string& text, double seconds = 60) {
    return until([&] { return sees(text); }, seconds);
  }
  static bool reaches(const std::string& scene, double seconds = 60) {
    return until([&] { return activeScene() == scene; }, seconds);
  }

  /// One after another, each as soon as it is there and no fade covers it: things by their ids,
  /// buttons by their words.
  template <class... Names>
  void tap(const Names&... names) {
    (tapOne(names), ...);
  }

  /// Lists show the same ids in each row; from 0, the uppermost.
  void tapIn(int row, const std::string& id) {
    auto all = Driver::shown();
    std::erase_if(all, [&](const ShownThing& thing) { return thing.id != id; });
    std::ranges::sort(all, {}, [](const ShownThing& thing) { return thing.area.center().y; });
    ASSERT_GT(int(all.size()), row) << id;
    const auto place = all[size_t(row)].area.center();
    driver.tap(fmt::format("{},{}", int(place.x), int(place.y)));
    frames(3);
  }

  Driver driver;

 private:
  /// Not at once, where the finger has just tapped.
  static bool countsYes() {
    const auto yes = findObject("yes");
    const auto group = yes ? yes->find<OpacityGroup>() : nullptr;
    return !group || group->touchable;
  }
  void tapOne(const std::string& name) {
    std::string what;
    until([&] {
      what.clear();
      for (auto& thing : Driver::shown()) {
        if (thing.id == "UI_FadeScreen" || thing.id == "UI_OperationRestrict") return false;
        if (thing.id == "yes" && !countsYes()) return false;
        if (thing.id == name) what = name;
        if (thing.text == name) what = '"' + name + '"';
      }
      return !what.empty();
    });
    driver.tap(what.empty() ? name : what);
  }
};

}  // namespace morva
