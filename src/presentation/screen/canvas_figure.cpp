/*
 * Loads a figure when it is first started and drives its animation by hand in each late step, at
 * no speed while `plays` is false.
 */
#include "presentation/screen/canvas_figure.h"

#include "world/motion_time.h"

namespace morva {
namespace {
constexpr int32 kLastFrame = 15;
}  // namespace

void CanvasFigure::start(int32 action) {
  // The model is loaded once, so `file` must be set before the first start; later calls only
  // switch the action.
  if (!_model) {
    _model = ModelFactory::Instantiate<Objectmbac>(&object());
    _model->initialize();
    _model->loadD4DMBACZip("effect.zip", file, action, 0, &object());
    _model->object().setLayer(kUILayer, true);
    _model->SetAutoAnim(false);
  }
  _model->setAnimIndex(action);
  // An action of 60 frames ends at 45, one of 10 at 0.
  _model->m_maxFrame = std::max(_model->GetAnimMaxFrame(action) - kLastFrame, 0);
  _model->m_framemaxFlag = true;
  _model->setTotal(0);
}

bool CanvasFigure::isOver() const {
  return !_model || _model->m_animeTime >= float(_model->m_maxFrame);
}

void CanvasFigure::onLateStep() {
  if (!_model) return;
  _model->m_scale = {size, size, size};
  _model->m_animeSpeed = plays ? motionStep() : 0;
  _model->update();
  if (auto canvas = canvasOf(object()); canvas && _model->McModel)
    _model->McModel->OverrideRenderQueue(canvas->queueInFront());
}

void CanvasFigure::onDestroy() {
  if (_model) _model->Dispose();
}

}  // namespace morva
