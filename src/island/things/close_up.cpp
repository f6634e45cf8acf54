/*
 * Narrows the main camera to two layers, without fog or numbers, for as long as the object lives.
 * The constructor puts the subject on one of these layers and fixes the view; the destructor
 * undoes this. In between, move() glides from the view kept in _view to the next.
 */
#include "island/things/close_up.h"

#include "engine/object/scene_object.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "presentation/overlay/number_display.h"
#include "world/camera/morva_camera.h"

namespace morva {

// _layer reads _subject and not the parameter, which has been moved from by then. This relies on
// _subject being declared first.
CloseUp::CloseUp(Ref<SceneObject> subject, const View& from)
    : _subject(std::move(subject)),
      _layer(_subject ? _subject->layer() : 0),
      _camera(CameraManager::Instance()->GetMainCamera()),
      _seen(_camera->layers),
      _view(from) {
  constexpr auto kShown = eLayer::FieldObject;
  if (_subject) _subject->setLayer(int32(kShown), /*wholeTree=*/true);
  _camera->layers = GetLayerFlag(eLayer::Field) | GetLayerFlag(kShown);
  _camera->seesFog = false;
  if (auto numbers = NumberDisplay::Instance()) numbers->shown.all = false;
  fieldCamera().useScriptCamera(true);
  fieldCamera().setScriptCamera(from.eye, from.eye, from.center, from.center, 0, false);
}

/// Another scene's camera begins anew by itself.
CloseUp::~CloseUp() {
  if (_subject) _subject->setLayer(_layer, /*wholeTree=*/true);
  if (!_camera) return;
  _camera->layers = _seen;
  _camera->seesFog = true;
  if (auto numbers = NumberDisplay::Instance()) numbers->shown.all = true;
  fieldCamera().useScriptCamera(false);
}

void CloseUp::move(const View& to) {
  constexpr int32 kTenths = 8;
  fieldCamera().setScriptCamera(_view.eye, to.eye, _view.center, to.center, kTenths, false);
  _view = to;
}

}  // namespace morva
