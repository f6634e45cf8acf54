/*
 * Loads a pet's figure by its kind, sizes it and runs its motions. `about` must be filled before
 * showFigure(), which takes name, kind and size from it.
 */
#include "features/pet/pet_base.h"

#include "world/motion_time.h"
#include "world/shadow_plane.h"

namespace morva {

void PetBase::showFigure(SceneObject* parent) {
  constexpr float kUnitsPerUpdate = 15;
  m_name = about.name;
  loadD4DMBACZip("pet.zip", fmt::format("pet/mob_{}.d4d", about.id), STOP, kUnitsPerUpdate, parent);
  m_maxFrame = GetAnimMaxFrame(STOP);
  resize();
  castShadow(object(), true);
}

void PetBase::resize() {
  // The size is a percentage: 150 gives a scale of 1.5.
  const float size = float(about.size) / 100;
  m_scale = {size, size, size};
}

void PetBase::play(Motion motion, Repeat repeat) {
  // Lets callers ask for the same motion each frame without starting it over.
  if (getAnimIndex() == motion) return;
  setAnimIndex(motion);
  m_animeTime = 0;
  m_repeatFlag = repeat;
}

void PetBase::passFrame() {
  m_animeSpeed = motionStep();
  update();
}

}  // namespace morva
