/*
 * Turns touches into events for the elements under them. handlePointers() keeps a Finger for each
 * touch: begin() finds who listens, move() reports leaving and dragging, and end() the release and
 * perhaps a click. The listeners found at the beginning stay the same until the finger lifts,
 * unless they are switched off or a drag takes the press away. The last click is remembered too,
 * so that a quick second tap doesn't click on something that has just appeared in its place.
 */
#include "engine/ui/pointer.h"

#include "engine/app/application.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/ui/canvas.h"

namespace morva {
namespace {

// How far a finger moves before it drags, as a part of the screen's height. What it pressed is only
// taken from it when it moves farther than a fingertip rolls.
constexpr float kDragStart = 0.01f, kTakeOver = 0.02f;

struct Finger {
  Pointer pointer;
  Ref<SceneObject> pressed, dragged;  // who listens
  bool dragging = false, mayClick = false, inside = true;
};

struct Tap {
  Vector2 position;
  double end = -1;
  Ref<SceneObject> pressed;
  std::string purpose;  // of it: it may be gone
};

struct Pointers {
  std::vector<Finger> fingers;
  Tap last;
  Ref<SceneObject> selected;
};
Global<Pointers> pointers;

SceneObject* elementAt(Vector2 screen) {
  // Goes from the last canvas to the first, so a later one wins where several are hit.
  auto& all = canvases();
  for (size_t i = all.size(); i-- > 0;)
    if (auto* canvas = all[i].get(); canvas && canvas->running())
      if (auto* graphic = canvas->hit(screen)) return &graphic->object();
  return nullptr;
}

template <class Listener>
bool listens(const SceneObject& object) {
  return std::ranges::any_of(object.components(), [](auto& component) {
    return component->running() && dynamic_cast<Listener*>(component.get());
  });
}

// The element itself or the nearest one above it with a running listener, or null. Touching a text
// in a button so finds the button.
template <class Listener>
SceneObject* listening(SceneObject* element) {
  while (element && !listens<Listener>(*element)) element = element->parent();
  return element;
}

enum class To { Running, All };

template <class Listener>
void tell(const Ref<SceneObject>& object, void (Listener::*event)(const Pointer&),
          const Pointer& pointer, To whom = To::Running) {
  if (!object) return;
  // Goes through a copy, because a listener may add or remove components. An exception is logged
  // and the remaining listeners still get the event.
  for (auto& component : std::vector(object->components())) {
    auto* listener = dynamic_cast<Listener*>(component.get());
    if (!listener || (whom == To::Running && !component->running())) continue;
    try {
      (listener->*event)(pointer);
    } catch (...) {
      logException(std::current_exception(),
                   fmt::format("while {} was touched", component->object().name()));
    }
  }
}

const std::string& purposeOf(const SceneObject& pressed) {
  return pressed.tag().empty() ? pressed.name() : pressed.tag();
}

bool isSecondTap(Vector2 position) {
  constexpr float kSamePlace = .04f;  // a part of the screen's height
  const Tap& last = pointers->last;
  // Both must hold: soon after the last click and near it. On a screen 1000 high, near means up to
  // 40 away.
  return clock().frameTime() - last.end <= kSecondTap &&
         length(position - last.position) <= kSamePlace * application().screenSize().y;
}

void begin(Finger& finger) {
  SceneObject* over = finger.pointer.over.get();
  finger.pressed = listening<PressListener>(over);
  finger.dragged = listening<DragListener>(over);
  // Decided before any listener is told, as they may change what lies under the finger.
  finger.mayClick = !isTooSoon(finger.pointer.position);
  // Pressing something else drops the selection, but the second tap of a quick pair leaves it.
  if (pointers->selected != finger.pressed && !isSecondTap(finger.pointer.position))
    pointers->selected = nullptr;
  tell(finger.dragged, &DragListener::onTouch, finger.pointer);
  tell(finger.pressed, &PressListener::onPointerDown, finger.pointer);
}

/// What was switched off under the finger hears the end of it now, and nothing later.
void letGo(Finger& finger) {
  if (finger.pressed && !listens<PressListener>(*finger.pressed)) {
    // Cleared before the listeners are told, so no later event reaches them. To::All is needed
    // because they don't run any more, and To::Running would skip them.
    tell(std::exchange(finger.pressed, nullptr), &PressListener::onPointerUp, finger.pointer,
         To::All);
    finger.mayClick = false;
  }
  if (finger.dragged && !listens<DragListener>(*finger.dragged)) {
    auto dragged = std::exchange(finger.dragged, nullptr);
    if (std::exchange(finger.dragging, false))
      tell(dragged, &DragListener::onDragEnd, finger.pointer, To::All);
  }
}

void move(Finger& finger) {
  letGo(finger);
  const Pointer& pointer = finger.pointer;
  SceneObject* over = pointer.over.get();
  const bool inside = finger.pressed && over && over->isBelow(*finger.pressed);
  // Told once for each time the finger leaves. When it comes back, inside is true again and
  // lifting it there still clicks.
  if (std::exchange(finger.inside, inside) && !inside)
    tell(finger.pressed, &PressListener::onPointerExit, pointer);
  // A finger at rest gets this far, because elements can vanish or move away under it.
  if (pointer.moved == Vector2{}) return;

  // On a screen 1000 high, a drag begins after 10, but only after 20 when it takes the finger from
  // another element that was pressed.
  const bool takesOver = finger.pressed && finger.pressed != finger.dragged;
  if (!finger.dragging && finger.dragged &&
      length(pointer.position - pointer.start) >=
          (takesOver ? kTakeOver : kDragStart) * application().screenSize().y) {
    finger.dragging = true;
    // The pressed element hears that the press is over and gets no click. One that listens to both
    // keeps its press, and can still be clicked after the drag.
    if (finger.pressed != finger.dragged) {
      tell(std::exchange(finger.pressed, nullptr), &PressListener::onPointerUp, pointer);
      finger.mayClick = false;
    }
    tell(finger.dragged, &DragListener::onDragBegin, pointer);
  }
  tell(finger.pressed, &PressListener::onPointerMove, pointer);
  if (finger.dragging) tell(finger.dragged, &DragListener::onDrag, pointer);
}

void end(Finger& finger, bool lifted) {
  const bool clicks = lifted && finger.pressed && finger.mayClick && finger.inside;
  // Noted before the events go out, while the pressed element still exists: its listeners may
  // destroy it. A cancelled touch gets its onPointerUp and onDragEnd but no click.
  if (clicks)
    pointers->last = {finger.pointer.position, clock().frameTime(), finger.pressed,
                      purposeOf(*finger.pressed)};
  tell(finger.pressed, &PressListener::onPointerUp, finger.pointer);
  if (clicks) tell(finger.pressed, &PressListener::onPointerClick, finger.pointer);
  if (finger.dragging) tell(finger.dragged, &DragListener::onDragEnd, finger.pointer);
}

}  // namespace

void handlePointers() {
  auto& fingers = pointers->fingers;
  for (const Touch& touch : std::vector(input().touches())) {
    auto known = std::ranges::find(fingers, touch.finger,
                                   [](auto& finger) { return finger.pointer.finger; });
    // A finger becomes known only when its touch begins; later phases of an unknown one are
    // skipped.
    if (touch.phase == Touch::Began && known == fingers.end())
      known = fingers.insert(fingers.end(), Finger{.pointer = {.finger = touch.finger}});
    if (known == fingers.end()) continue;
    // The work is done on a copy and the finger is looked up again afterwards, because a listener
    // that changes the list would leave the iterator invalid. A finger that is gone by then isn't
    // put back.
    Finger finger = *known;  // listeners may touch off anything
    finger.pointer = {touch.finger, touch.position, touch.start, touch.moved,
                      elementAt(touch.position)};
    if (touch.phase == Touch::Began) begin(finger);
    move(finger);
    const bool over = touch.phase == Touch::Ended || touch.phase == Touch::Cancelled;
    if (over) end(finger, touch.phase == Touch::Ended);
    known = std::ranges::find(fingers, touch.finger,
                              [](auto& finger) { return finger.pointer.finger; });
    if (known == fingers.end()) continue;
    if (over)
      fingers.erase(known);
    else
      *known = finger;
  }
}

// When a first tap closes a window, the second would hit the button behind it: the place of the
// last tap now holds something with another purpose, so the click is refused. Tapping the same
// button twice is fine, even if it was built anew in between, since its tag or name is compared.
bool isTooSoon(Vector2 position) {
  if (!isSecondTap(position)) return false;
  const Tap& last = pointers->last;
  const auto* now = listening<PressListener>(elementAt(last.position));
  if (!now || purposeOf(*now) == last.purpose) return false;
  // What holds the pressed one, or lies in it, was there before.
  return !last.pressed || !(last.pressed->isBelow(*now) || now->isBelow(*last.pressed));
}

Ref<SceneObject> selectedObject() { return pointers->selected; }
void selectObject(Ref<SceneObject> object) { pointers->selected = object; }

}  // namespace morva
