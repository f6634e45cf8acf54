// Hooks and tasks that do anything to any object, at any moment.
#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/random.h"
#include "engine/object/world.h"
#include "engine/task/waits.h"

namespace morva {
namespace {

// A full list makes the copying deed destroy an object instead, since copies of whole trees would
// grow fastest.
constexpr size_t kMostObjects = 200;
constexpr int kDeepest = 6;  // deeds within deeds

// The references turn null when their object is destroyed, and doAnything drops those before it
// picks.
std::vector<Ref<SceneObject>> objects;
int depth = 0;

/// Checks that its hooks run in their order, and does something in some of them.
class Wild : public Component {
 public:
  void act();
  Task<> wait() {
    co_await nextFrame();
    act();
  }

 protected:
  enum State { New, InCreation, Off, On, Ended };
  // The deed within go may already have destroyed this component, so it becomes Off only if it is
  // still InCreation.
  void onCreate() override { go(New, InCreation), _state = _state == InCreation ? Off : _state; }
  void onEnable() override { go(Off, On); }
  void onStep() override { go(On, On); }
  void onLateStep() override { go(On, On); }
  void onDisable() override { go(On, Off); }
  // Whoever was enabled must have been disabled first; only an end during its own creation skips
  // Off.
  void onDestroy() override { go(_state == InCreation ? InCreation : Off, Ended); }

 private:
  void go(State from, State to) {
    EXPECT_EQ(_state, from);
    // Set before act, because a deed can run further hooks of this very component.
    _state = to;
    act();
  }
  State _state = New;
  MEMBERS(Wild, Component)
};

void doAnything(Wild* self) {
  std::erase(objects, nullptr);
  auto any = [] {
    return objects.empty() ? nullptr : objects[size_t(randomBetween(0, int32(objects.size())))];
  };
  auto one = any(), other = any();
  auto wild = one ? one->find<Wild>() : nullptr;
  // A deed from a hook uses the component's own object as parent half the time, which brings about
  // changes to a tree in the middle of its hooks. Otherwise the parent is a random object, or
  // none.
  auto* parent = self && randomBetween(0, 2) ? &self->object() : other.get();
  const bool room = objects.size() < kMostObjects;
  // The ten deeds are equally likely. Those that need an object or component don't check for it: a
  // null reference throws, and the callers catch that.
  switch (randomBetween(0, 10)) {
    case 0:
      objects.push_back(SceneObject::create("wild", parent));
      return void(objects.back()->add<Wild>());
    case 1:
      return room ? objects.push_back(instantiate(*one, parent)) : destroyNow(one);
    case 2:
      return destroyNow(one);
    case 3:
      return destroy(one);
    case 4:
      return one->setParent(parent);
    case 5:
      return one->setActive(!one->active());
    case 6:
      return void(one->add<Wild>());
    case 7:
      return wild->setEnabled(!wild->enabled());
    case 8:
      return destroyNow(Ref<Component>(wild));
    case 9:
      return void(wild->wait());
  }
}

void Wild::act() {
  // One call in six does something, and never more than six deep, so deeds that set off hooks come
  // to an end.
  if (depth == kDeepest || randomBetween(0, 6)) return;
  ++depth;
  try {
    doAnything(this);
  } catch (const std::logic_error&) {  // a none reference, or an object below itself
  }
  --depth;
}

size_t componentsOf(const std::vector<std::shared_ptr<SceneObject>>& trees) {
  size_t count = 0;
  for (auto& object : trees) {
    EXPECT_FALSE(object->destroyed());
    count += object->components().size() + componentsOf(object->children());
  }
  return count;
}

TEST(Chaos, leavesTheObjectsInOrder) {
  // Each seed repeats the same sequence of deeds, and the loop stops at the first that fails, so
  // its number is enough to replay it.
  for (uint64 seed = 1; seed <= 40 && !HasFailure(); ++seed) {
    resetGlobals();
    clock().stop();
    seedRandom(seed);
    for (int frame = 0; frame < 60; ++frame) {
      // The try is inside the loop, so a deed that throws doesn't cancel the remaining ones of the
      // frame.
      for (int i = 0; i < 4; ++i) try {
          doAnything(nullptr);
        } catch (const std::logic_error&) {
        }
      stepFrame();
      // The list that findAll gives must agree with a count through the tree, so a component that
      // is lost or left behind shows up.
      ASSERT_EQ(findAll<Component>(true).size(), componentsOf(world().roots())) << "seed " << seed;
    }
  }
}

}  // namespace
}  // namespace morva
