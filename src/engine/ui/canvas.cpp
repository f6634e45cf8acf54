/*
 * Brings the canvases up to date and puts them in drawing order. updateCanvases() collects the
 * running outermost ones, sorts and numbers them; one that has changed then fits the screen, lets
 * its parts show their states, is laid out and is painted into two batches, one behind the models
 * and one in front. draw() makes its queues from that number, so it relies on updateCanvases()
 * having run. Touches search the tree backwards, so that what was painted last is hit first.
 */
#include "engine/ui/canvas.h"

#include "engine/app/application.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/object/world.h"
#include "engine/ui/layout.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/text/fonts.h"

namespace morva {
namespace {

constexpr int32 kBehindModels = 0, kFirstQueue = 1'000'000;  // models' own queues lie between

struct Canvases {
  std::vector<Component*> found;
  std::vector<Ref<Canvas>> sorted;
  uint32 sequence = 0;
};
Global<Canvases> known;

// Keeps x and y of the matrix's first two axes and of its origin; depth is dropped.
Transform2 placeOf(const SceneObject& object) {
  auto& m = object.worldMatrix().m;
  return {
      {m[0], m[1]},
      {m[4], m[5]},
      {m[12], m[13]},
  };
}

// The upright box around the corners, so a turned element gets a box larger than itself.
Rect boundsOf(const UIRect& rect) {
  auto corners = rect.corners();
  Vector2 min = corners[0], max = min;
  for (Vector2 corner : corners) {
    min = {std::min(min.x, corner.x), std::min(min.y, corner.y)};
    max = {std::max(max.x, corner.x), std::max(max.y, corner.y)};
  }
  return {min.x, min.y, max.x - min.x, max.y - min.y};
}

// Rectangles that lie apart give a size of 0, never a negative one: from 0 to 10 and from 20 to 30
// give x 20 and width 0.
Rect common(const Rect& a, const Rect& b) {
  float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
  return {x, y, std::max(std::min(a.right(), b.right()) - x, 0.f),
          std::max(std::min(a.top(), b.top()) - y, 0.f)};
}

struct PaintWalk {
  QuadBatch* batch;
  QuadBatch* behindModels;
  float pixels;

  // Paints an object before its children, so that they cover it. Opacity and clip are passed by
  // value and can't reach siblings, but the batch is a member and has to be put back at the end.
  void visit(SceneObject& object, float opacity, const std::optional<Rect>& clip) {
    if (!object.active()) return;
    auto* outer = batch;
    if (partOf<BehindModels>(object)) batch = behindModels;
    if (auto* group = partOf<OpacityGroup>(object)) opacity *= group->alpha;
    // At opacity 0 the whole branch is left out, children too.
    if (opacity > 0) {
      auto* rect = object.find<UIRect>().get();
      if (!rect && object.find<Graphic>()) rect = &rectOf(object);
      for (auto& component : object.components()) {
        if (!component->enabled() || !component->type().is(Graphic::classInfo())) continue;
        auto& graphic = static_cast<Graphic&>(*component);
        if (clip && rect && !graphic.overflows) {
          Rect seen = common(*clip, boundsOf(*rect));
          if (seen.width <= 0 || seen.height <= 0) continue;
        }
        batch->clip(clip);
        graphic.paint({*batch, placeOf(object), opacity, pixels});
      }
      // A mask clips only what is below it; its own graphics were painted with the outer clip.
      std::optional<Rect> inner = clip;
      if (rect && partOf<ClipMask>(object))
        inner = clip ? common(*clip, boundsOf(*rect)) : boundsOf(*rect);
      for (auto& child : object.children()) visit(*child, opacity, inner);
    }
    batch = outer;
  }
};

void showStates(SceneObject& object) {
  if (!object.active()) return;
  // Counted by index, which still holds if showState() adds components; an iterator might not.
  for (size_t i = 0; i < object.components().size(); ++i) {
    auto& component = *object.components()[i];
    if (component.enabled() && component.type().is(UIPart::classInfo()))
      static_cast<UIPart&>(component).showState();
  }
  for (size_t i = 0; i < object.children().size(); ++i) showStates(*object.children()[i]);
}

// Children are asked before the object's own graphics, and both from the last to the first, the
// reverse of painting. A child may be hit outside its parent's rectangle, unless the parent is a
// mask.
Graphic* hitBelow(SceneObject& object, Vector2 screen) {
  if (!object.active()) return nullptr;
  if (auto* group = partOf<OpacityGroup>(object); group && !group->touchable) return nullptr;
  auto* rect = object.find<UIRect>().get();
  const bool inside = rect && rect->contains(screen);
  if (!inside && partOf<ClipMask>(object)) return nullptr;
  for (size_t i = object.children().size(); i-- > 0;)
    if (auto* found = hitBelow(*object.children()[i], screen)) return found;
  if (!inside) return nullptr;
  for (size_t i = object.components().size(); i-- > 0;) {
    auto& component = object.components()[i];
    if (!component->enabled() || !component->type().is(Graphic::classInfo())) continue;
    auto& graphic = static_cast<Graphic&>(*component);
    if (graphic.touchable) return &graphic;
  }
  return nullptr;
}

}  // namespace

void Canvas::onCreate() {
  object().setLayer(kUILayer, true);
  _sequence = ++known->sequence;
  if (!isPart()) fitScreen();
}

/// What was painted would keep the hidden pictures. It is painted anew with the next frame that
/// shows it.
void Canvas::onDisable() { _batch.clear(), _behindModels.clear(); }

bool Canvas::isPart() const {
  auto* parent = object().parent();
  return parent && parent->findAbove<Canvas>();
}

void Canvas::fitScreen() {
  const Vector2 screen = application().screenSize();
  const Vector2 ratio{screen.x / referenceSize->x, screen.y / referenceSize->y};
  // A blend by powers: for a reference of 1920 by 1080 on a screen of 960 by 1080 the ratios are
  // 0.5 and 1, so matchHeight 0 gives 0.5, 1 gives 1, and 0.5 gives about 0.71.
  _scale = std::pow(ratio.x, 1 - matchHeight) * std::pow(ratio.y, matchHeight);
  auto& rect = rectOf(object());
  object().setLocalScale({_scale, _scale, _scale});
  rect.setPivot({0.5f, 0.5f});
  rect.setPosition(screen / 2);
  // Size times scale is the screen again, so the canvas covers it whatever its proportions.
  rect.setSize(screen / _scale);
}

void Canvas::update() {
  const Surroundings now{application().screenSize(), atlas().age()};
  // A new atlas age means that strips were emptied, so even an unchanged canvas has to ask for its
  // letters' places again.
  if (!object().changed() && now == _painted) return;
  fitScreen();
  showStates(object());
  layoutNow(object());
  // Behind the states and the layout, so that what they changed doesn't count as a new change in
  // the next frame.
  object().forgetChanges();
  _painted = now;
  paint();
}

void Canvas::paint() {
  _behindModels.clear();
  _batch.clear();
  PaintWalk{&_batch, &_behindModels, _scale}.visit(object(), 1, std::nullopt);
}

// Canvases take two queues apiece: place 2 draws at 1,000,004, its models follow at 1,000,005, and
// the next canvas begins at 1,000,006.
int32 Canvas::queueInFront() const { return kFirstQueue + 2 * _place + 1; }

Graphic* Canvas::hit(Vector2 screen) const { return hitBelow(object(), screen); }

void Canvas::draw(DrawList& list) {
  if (isPart()) return;
  if (!_behindModels.empty()) list.add(_behindModels, {}, kBehindModels + _place);
  if (!_batch.empty()) list.add(_batch, {}, kFirstQueue + 2 * _place);
}

void updateCanvases() {
  // Ahead of the updates, so that no canvas painted below keeps places of letters that are
  // forgotten here.
  if (atlas().crowded()) fonts().forgetLetters();
  auto& found = known->found;
  auto& sorted = known->sorted;
  found.clear();
  world().collect(Canvas::classInfo(), false, size_t(-1), found);
  sorted.clear();
  for (Component* component : found) {
    auto* canvas = static_cast<Canvas*>(component);
    if (canvas->running() && !canvas->isPart()) sorted.push_back(canvas);
  }
  std::ranges::sort(sorted, {}, [](const Ref<Canvas>& canvas) {
    return std::tuple(canvas->sortingLayer, canvas->order, canvas->_sequence);
  });
  for (size_t i = 0; i < sorted.size(); ++i) {
    // Set even if update() finds nothing to paint, since draw() works out the queues from it.
    sorted[i]->_place = int32(i);
    try {
      sorted[i]->update();
    } catch (...) {
      logException(std::current_exception(),
                   "while " + sorted[i]->object().name() + " was painted");
    }
  }
  if (sorted.empty()) return;
  UICamera::get().fitScreen();
}

const std::vector<Ref<Canvas>>& canvases() { return known->sorted; }

Ref<Canvas> canvasOf(const SceneObject& object) {
  // Goes on up to the root, so the last canvas found is the outermost.
  Canvas* outermost = nullptr;
  for (auto* at = &object; at; at = at->parent())
    if (auto canvas = at->find<Canvas>()) outermost = canvas.get();
  return outermost;
}

}  // namespace morva
