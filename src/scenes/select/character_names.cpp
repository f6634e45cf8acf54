/*
 * Makes a label for each figure but the selected one. show() replaces all labels with fresh copies
 * of the pattern, and onLateStep() moves them to their figures' places on the screen.
 */
#include "scenes/select/character_names.h"

#include "gfx/camera_manager.h"

namespace morva {

void CharacterNames::show(const std::vector<Ref<Vicinage>>& figures,
                          const Ref<Vicinage>& selected) {
  for (auto& tag : _tags) destroyNow(tag.label->object());
  _tags.clear();
  for (auto& figure : figures) {
    if (figure == selected) continue;
    auto& label = instantiate(_pattern, &object());
    label.text = figure->m_name;
    _tags.push_back({figure, label});
  }
}

void CharacterNames::onLateStep() {
  constexpr Vector3 kOverHead{0, 2.75f, 0};
  auto camera = CameraManager::Instance()->GetMainCamera();
  for (auto& [figure, label] : _tags) {
    label->object().setActive(figure && figure->GetVisible());
    // Figures can go before the next show(): their labels are hidden above and not moved.
    if (!figure) continue;
    const Vector3 place = camera->worldToScreen(figure->object().position() + kOverHead);
    label->rect().setPosition(rectOf(*this).toLocal({place.x, place.y}));
  }
}

}  // namespace morva
