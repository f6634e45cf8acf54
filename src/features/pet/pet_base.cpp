#include "features/pet/pet_base.h"

#include "bridge/options.h"
#include "foundation/shadow_plane.h"

namespace morva {

void PetBase::showFigure(SceneObject* parent) {
  constexpr float kUnitsPerUpdate = 15;
  m_name = about.name;
  loadD4DMBACZip("pet.zip", fmt::format("pet/mob_{}.d4d", about.id), STOP, kUnitsPerUpdate, parent);
  m_maxFrame = GetAnimMaxFrame(STOP);
  const float size = float(about.size) / 100;
  m_scale = {size, size, size};
  castShadow(object(), options().DrawShadowFlag == Options::SETTING_ON);
}

}  // namespace morva
