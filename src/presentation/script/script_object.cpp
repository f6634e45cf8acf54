/*
 * Gives two kinds of model one interface, so that the effect manager can move, animate and end
 * them alike. ScriptObject::load asks CheckD4DZip about the file and makes a FigureObject around a
 * ScriptFigure or a FieldObject around an ObjectD4D. The manager then fills in the numbers, which
 * a figure copies into its model with each step. step returns false when the object has ended and
 * can be erased; effectBreak leads there, by the figure's own means or by the fade of a
 * FieldObject.
 */
#include "presentation/script/script_object.h"

#include "battle/monster.h"
#include "battle/script_figure.h"
#include "engine/base/clock.h"
#include "gfx/model_cache.h"
#include "world/object_d4d.h"
#include "world/people.h"
#include "world/shadow_plane.h"

namespace morva {
namespace {

// An order that is neither Last nor Alpha is drawn as opaque.
RenderType typeOf(ScriptObject::DrawOrder order) {
  return order == ScriptObject::Last    ? RenderType::AMBIENT_EFFECT
         : order == ScriptObject::Alpha ? RenderType::SCRIPT_OBJECT_ALPHA
                                        : RenderType::SCRIPT_OBJECT_OPAQUE;
}

class FigureObject : public ScriptObject {
 public:
  FigureObject(const std::string& zip, const std::string& file, SceneObject& parent)
      : ScriptObject(true) {
    _figure = ModelFactory::Instance()->InstantiateFor<ScriptFigure>(file);
    _figure->initialize();
    _figure->loadD4DMBACZip(zip, file, 0, 2, &parent);
    constexpr int32 kStands = 2;
    // Motion 2 becomes the default and loops from the start. A file with fewer than two motions
    // has none started here.
    if (_figure->getAnimNum() > 1) {
      _figure->m_defaultMotion = kStands;
      _figure->AddLastKeyFrame(kStands);
      _figure->playMotion(kStands, ScriptFigure::LOOPS);
    }
    _figure->SetUpdateWhenOffScreen(true);
    // What comes from effect.zip gets no shadow, nor does a figure whose model is absent.
    if (zip != "effect.zip" && _figure->McModel)
      _shadow = ModelFactory::Instantiate<ShadowGen>(&_figure->object()).object();
    _figure->SetRenderType(RenderType::SCRIPT_OBJECT_OPAQUE);
  }
  ~FigureObject() override {
    // The shadow was made beneath the figure's object, so it goes before the figure is disposed
    // of.
    destroy(_shadow);
    if (_figure) _figure->Dispose();
  }
  // load throws the object away when this is false.
  bool hasFigure() const { return bool(_figure->McModel); }

  Object3D& getEffect() const override { return *_figure; }
  bool step(int32 milliseconds) override {
    // Copied with each step, because setNo, index and isMonsters are set after the constructor has
    // run.
    _figure->m_UUID = setNo;
    _figure->m_index = isMonsters ? index : -1;  // only a monster's have actions of their own
    // -1 means bound to no monster. Once the bound one has died, the figure is marked as no longer
    // alive and is unbound, so that this happens one time; the figure's own step then decides how
    // long it remains.
    const auto monster = monsterUuid == -1 ? nullptr : _figure->synchroObj.as<Monster>();
    if (monster && !monster->isAlive) {
      monsterUuid = -1;
      _figure->m_alive = false;
    }
    return _figure->step(milliseconds);
  }
  void setAnimation(int32 motion, int32 repeat) override { _figure->playMotion(motion, repeat); }
  void setObjectMaxFrame(int32 time) override { _figure->m_maxFrame = time; }
  void setTotal(int32 time) override { _figure->setTotal(float(time)); }
  void setStartAnimTime(int32 time) override { _figure->m_startAnimeTime = float(time); }
  void setAnimDirection(int32 direction) override { _figure->m_animDirection = direction; }
  void setDefaultMotion(int32 motion) override { _figure->m_defaultMotion = motion; }
  void setEffectMove(float x, float z, float speed, uint8 flags) override {
    _figure->walk.goal = {x, z};
    _figure->walk.setSpeed(_figure->m_position, speed);
    _figure->m_moveFlag = flags;
  }
  // Flips the given bits: 3 with 1 becomes 2, and the same call again gives 3.
  void changeEffectMoveFlag(uint8 flags) override { _figure->m_moveFlag ^= flags; }
  void setObjectHight(float height, int32 steps) override {
    _figure->setObjectHight(height, steps);
  }
  void ScriptUpdateMove(int32 steps) override { _figure->ScriptEffectMoveSynchro(steps); }
  void stopMoving() override { _figure->walk = {}; }
  void Skip() override { _figure->Skip(); }
  bool isAlive() const override { return _figure->m_alive; }
  void effectBreak() override { _figure->effectBreak(); }
  void setDrawOrder(DrawOrder order) override {
    _figure->SetRenderType(typeOf(order));
    _figure->AddRenderQueue(raised());
  }
  void raise() override { _figure->AddRenderQueue(raised()); }

 private:
  Ref<ScriptFigure> _figure;
  Ref<SceneObject> _shadow;
};

// Ends by a fade that it counts itself, and leaves stopMoving and Skip as the base class has them.
class FieldObject : public ScriptObject {
 public:
  FieldObject(const std::string& zip, const std::string& file, SceneObject& parent)
      : ScriptObject(false) {
    _model = ModelFactory::Instantiate<ObjectD4D>();
    _model->initialize();
    _model->loadZip(zip, file, &parent);
    _model->SetRenderType(RenderType::SCRIPT_OBJECT_OPAQUE);
    _model->playAnim();
  }
  ~FieldObject() override {
    if (_model) _model->Dispose();
  }

  Object3D& getEffect() const override { return *_model; }
  bool step(int32 milliseconds) override {
    // While it fades it neither moves nor animates. With 400 milliseconds left the alpha is 102,
    // and the step that uses up the rest returns false.
    if (_fade > 0) {
      _fade -= float(milliseconds);
      _model->setAlpha(toWhole<int32>(std::max(_fade, 0.f) * 255 / kFades), Blend::ALPHA);
      return _fade > 0;
    }
    _model->ScriptEffectMove();
    _model->updateMotionAlpha();
    if (_repeat == ScriptFigure::HOLDS_ITS_START) {
      // Done again with each step, since update() below runs in this mode, too.
      _model->resetAnim();
    } else {
      if (_repeat == ScriptFigure::LOOPS) {
        _model->setLoopAnimTime();
        _model->playAnim();
      }
      // Whole numbers: 33 milliseconds give 16.
      _model->m_animeSpeed = milliseconds / 2;
    }
    _model->update();
    return true;
  }
  // The motion number is ignored, and the repeat mode takes effect in step. HOLDS also pauses at
  // once, provided that there is a model to pause.
  void setAnimation(int32, int32 repeat) override {
    _repeat = repeat;
    if (repeat == ScriptFigure::HOLDS && _model->m3GModel) _model->m3GModel->PauseAnimation();
  }
  void setObjectMaxFrame(int32 time) override { _model->setObjectMaxFrame(time); }
  void setTotal(int32 time) override { _model->setTotal(time); }
  void setStartAnimTime(int32 time) override { _model->setStartAnimtime(time); }
  void setAnimDirection(int32 direction) override { _model->m_animDirection = direction; }
  void setEffectMove(float x, float z, float speed, uint8 flags) override {
    _model->moveTo(x, z, speed);
    _model->m_moveFlag = flags;
  }
  void changeEffectMoveFlag(uint8 flags) override { _model->m_moveFlag ^= flags; }
  void setObjectHight(float height, int32 steps) override { _model->setObjectHight(height, steps); }
  void ScriptUpdateMove(int32 steps) override { _model->ScriptEffectMoveSynchro(steps); }
  // 0 stands for no fade. A finished fade leaves 0 or less as well, but by then step has returned
  // false and the manager erases the object.
  bool isAlive() const override { return _fade <= 0; }
  // A second call must not start the fade over, or repeated deletes would keep the object in the
  // field.
  void effectBreak() override {
    if (_fade <= 0) _fade = kFades;
  }
  void setDrawOrder(DrawOrder order) override {
    _model->SetRenderType(typeOf(order));
    _model->AddRenderQueue(raised());
  }
  void raise() override { _model->AddRenderQueue(raised()); }

 private:
  static constexpr float kFades = 1000;  // milliseconds
  Ref<ObjectD4D> _model;
  int32 _repeat = 0;
  float _fade = 0;  // that is left of it
};

}  // namespace

std::unique_ptr<ScriptObject> ScriptObject::load(const std::string& zipName,
                                                 const std::string& fileName, SceneObject& parent) {
  std::unique_ptr<ScriptObject> object;
  if (NativeGraphics::CheckD4DZip(zipName, fileName) == 1) {
    auto figure = std::make_unique<FigureObject>(zipName, fileName, parent);
    // A figure without a model gives null, which callers have to expect; a FieldObject is returned
    // without such a test.
    if (!figure->hasFigure()) return nullptr;
    object = std::move(figure);
  } else {
    object = std::make_unique<FieldObject>(zipName, fileName, parent);
  }
  // The manager compares these names to tell whether the same file already stands under a number.
  object->zipName = zipName, object->fileName = fileName;
  return object;
}

}  // namespace morva
