/*
 * Collects the running cameras, drawables and projectors once a frame and draws each camera's
 * picture, lower orders first. For each camera the target is cleared, the backdrop drawn, and a
 * draw list filled by the drawables and then the projectors, before the device gets it sorted. All
 * cameras share one Frame, whose list is begun anew for each. The conversions between world and
 * picture use the same view as the drawing.
 */
#include "engine/draw/camera.h"

#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/draw/drawable.h"
#include "engine/draw/projector.h"
#include "engine/draw/quad_batch.h"
#include "engine/object/world.h"

namespace morva {
namespace {

/// Keeps its memory from frame to frame.
struct Frame {
  std::vector<Component*> cameras, drawables, projectors;
  DrawList list;
  QuadBatch backdrop;
};
Global<Frame> frame;

template <class T>
void collectRunning(std::vector<Component*>& components) {
  components.clear();
  world().collect(T::classInfo(), false, size_t(-1), components);
  std::erase_if(components, [](Component* component) { return !component->running(); });
}

void drawBackdrop(const Camera& camera) {
  if (!camera.backdrop) return;
  QuadBatch& batch = frame->backdrop;
  batch.clear();
  batch.blend(QuadBatch::Blend::Opaque);
  batch.add(camera.backdrop, {0, 0, 1, 1});
  // Replaces the camera's view on the device; DrawList::draw begins that one again later. This
  // projection spans 0 to 1 both ways, so the unit rectangle covers a picture of whatever size.
  device().begin(
      {.target = camera.target.get(), .projection = Matrix4::orthographic(0, 1, 0, 1, -1, 1)}, {});
  device().draw(batch, {});
}

void draw(const Camera& camera) {
  View view = camera.view();
  device().begin(view, {});
  // A backdrop fills the picture, so no colour is cleared under it. Depth is cleared for All and
  // Depth alike.
  bool clearColor = camera.clear == Camera::Clear::All && !camera.backdrop;
  device().clear(clearColor ? std::optional(camera.background) : std::nullopt,
                 camera.clear != Camera::Clear::Nothing);
  drawBackdrop(camera);

  DrawList& list = frame->list;
  list.begin(view, camera.orthographic);
  for (Component* drawable : frame->drawables) {
    int layer = drawable->object().layer();
    // Layer 5 asks for bit 5, which the default mask lacks, so such an object is skipped.
    if (!(camera.layers >> layer & 1)) continue;
    list.setLayer(layer);
    static_cast<Drawable*>(drawable)->draw(list);
  }
  // Projectors come after all drawables, because cast goes over the entries that the list already
  // holds.
  for (Component* projector : frame->projectors)
    if (camera.layers >> projector->object().layer() & 1)
      static_cast<Projector*>(projector)->cast(list);
  list.draw(device());
}

}  // namespace

EnumNames<Camera::Clear> enumNames(Camera::Clear) {
  return {
      {"all", Camera::Clear::All},
      {"depth", Camera::Clear::Depth},
      {"nothing", Camera::Clear::Nothing},
  };
}

void Camera::lookAt(Vector3 eye, Vector3 center, Vector3 up) {
  object().setPosition(eye);
  object().setRotation(Quaternion::look(center - eye, up));
}

View Camera::view() const {
  // An orthographic size of 5 on a picture of 1280 by 720 sees 10 units from bottom to top and
  // about 17.8 across. The object's own scale is left out of toView, so it doesn't distort what is
  // seen.
  float aspect = float(picture().width()) / float(picture().height());
  return {.target = target.get(),
          .toView = Matrix4::placed(object().position(), object().rotation(), {1, 1, 1}).inverse(),
          .projection = orthographic ? Matrix4::orthographic(-size * aspect, size * aspect, -size,
                                                             size, nearest, farthest)
                                     : Matrix4::perspective(fieldOfView, aspect, nearest, farthest),
          .fog = seesFog ? fog() : Fog{},
          .clearing = clearing};
}

Vector3 Camera::worldToScreen(Vector3 point) const {
  View seen = view();
  // The projection gives -1 to 1 across the picture, so 0 lands on pixel 640 of 1280. The depth is
  // taken from before the projection, in world units, as screenToWorld wants it back.
  Vector3 inView = seen.toView.point(point), inPicture = seen.projection.point(inView);
  return {(inPicture.x + 1) / 2 * float(picture().width()),
          (inPicture.y + 1) / 2 * float(picture().height()), inView.z};
}

Vector3 Camera::screenToWorld(Vector3 p) const {
  View seen = view();
  float reach = orthographic ? 1 : p.z;  // a picture's half is this much larger than at depth 1
  // Undoes worldToScreen step by step: pixel 960 of 1280 becomes 0.5, which is widened by the
  // depth in perspective and divided by the projection's scale.
  Vector3 inView{(p.x / float(picture().width()) * 2 - 1) * reach / seen.projection(0, 0),
                 (p.y / float(picture().height()) * 2 - 1) * reach / seen.projection(1, 1), p.z};
  return seen.toView.inverse().point(inView);
}

Ray Camera::ray(Vector2 pixel) const {
  // Starts on the nearest plane. The same pixel one unit deeper gives the direction: parallel for
  // all pixels of an orthographic camera, fanning out in perspective.
  Vector3 start = screenToWorld({pixel.x, pixel.y, nearest});
  return {start, normalized(screenToWorld({pixel.x, pixel.y, nearest + 1}) - start)};
}

void drawCameras() {
  collectRunning<Camera>(frame->cameras);
  collectRunning<Drawable>(frame->drawables);
  collectRunning<Projector>(frame->projectors);
  auto& cameras = frame->cameras;
  auto before = [](Component* a, Component* b) {
    return static_cast<Camera*>(a)->order < static_cast<Camera*>(b)->order;
  };
  // Moves each camera behind those before it whose order isn't higher: 2, 0, 1 becomes 0, 2, 1 and
  // then 0, 1, 2.
  for (auto next = cameras.begin(); next != cameras.end(); ++next)  // few, and equals stay in order
    std::rotate(std::upper_bound(cameras.begin(), next, *next, before), next, next + 1);
  // The try stands inside the loop, so the cameras after one that throws still get their turn.
  for (Component* camera : cameras) try {
      draw(*static_cast<Camera*>(camera));
    } catch (...) {
      logException(std::current_exception(), "while " + camera->object().path() + " was drawing");
    }
}

}  // namespace morva
