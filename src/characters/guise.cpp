/*
 * Decides which one thing is seen: a transformation comes first, then the _magical creature, then
 * the _familiar one, and the avatar only when there is none of them. Loading, ending a look and
 * transforming finish with show(), which works out the visibility of all of them anew. The motion
 * methods act on creature(), so they do nothing during a transformation.
 */
#include "characters/guise.h"

#include "world/motion_time.h"

namespace morva {

void Guise::Dispose() {
  end(_magical), end(_familiar);
  _transformation = nullptr;
}

void Guise::end(Creature& creature) {
  if (creature.model) creature.model->Dispose();
  creature = {};
}

void Guise::load(Creature& creature, const char* kind, int32 number) {
  // The old model is disposed of before the new one takes its place, and the number is set anew
  // with it.
  end(creature);
  creature.number = number;
  creature.model = ModelFactory::Instantiate<Objectmbac>(_parent.get());
  creature.model->loadD4DMBACZip("pet.zip", fmt::format("pet/{}_{}.d4d", kind, number), 0, 2,
                                 _parent.get());
  play(STOP);
  show();
}

void Guise::SetMagicalModel(int32 number) {
  if (number >= 0) return load(_magical, "mob", number);
  end(_magical);
  show();
}

void Guise::SetSummonModel(int32 number) { load(_magical, "summon", number); }

void Guise::setFamiliarModelIndex(int32 index) {
  if (index >= 0 && _familiar.number < 0) {
    load(_familiar, "summon", index);
    _familiar.model->m_framemaxFlag = true;
  } else if (index < 0) {
    end(_familiar);
    show();
  }
}

void Guise::transform(Ref<Objectmbac> into) {
  if (_transformation) _transformation->SetVisibility(false);
  _transformation = into;
  show();
}

Ref<Objectmbac> Guise::creature() const {
  if (isTransformed()) return nullptr;
  return _magical.model ? _magical.model : _familiar.model;
}

void Guise::play(MOTION motion) {
  if (auto shown = creature()) {
    shown->setAnimIndex(motion);
    shown->m_animeTime = 0;
  }
}

bool Guise::isAtEnd() const {
  const auto shown = creature();
  // Without frames there is no end, so a model whose m_maxFrame is 0 isn't started over again and
  // again.
  return shown && shown->m_maxFrame > 0 && shown->m_animeTime >= float(shown->m_maxFrame);
}

void Guise::playOn(MOTION motion) {
  const auto shown = creature();
  // Called every frame, this repeats the motion: it begins again only once it has run out.
  if (shown && (shown->getAnimIndex() != motion || isAtEnd())) play(motion);
}

void Guise::comeToRest() {
  const auto shown = creature();
  // An attack is played to its end, a walk is cut short. STOP itself begins again when it is over.
  if (shown && (shown->getAnimIndex() == WALK || isAtEnd())) play(STOP);
}

void Guise::show() {
  const auto seen = isTransformed() ? _transformation : creature();
  // Hidden as a whole, nothing matches; otherwise only the seen model does, so two never show
  // together.
  for (const auto& other : {_transformation, _magical.model, _familiar.model})
    if (other) other->SetVisibility(_isVisible && other == seen);
  if (!_avatar) return;
  _avatar->SetVisibility(_isVisible && !seen);
  // Whatever the player is seen as stays whole, where others thin out before them.
  if (seen && _avatar->m_isPlayerAvatar) seen->SetRenderType(RenderType::PLAYER);
}

void Guise::update(int32 alpha) {
  if (auto seen = creature()) {
    seen->m_animeSpeed = motionStep();
    // creature() prefers _magical, so if that model exists it is the one seen here. A familiar's
    // look doesn't get the alpha.
    if (_magical.model) seen->setAlpha(alpha);
    seen->update();
  }
}

}  // namespace morva
