/*
 * Draws a slot's content by asking the `SlotKind` of its type, and hands a press to `chosen`.
 * `refresh` also remembers whether the content is usable, and `OnSelect` goes by that, so a slot
 * has to be refreshed when the player's state changes.
 */
#include "hud/shortcuts/shortcut_unit.h"

#include "hud/shortcuts/slot_kind.h"

namespace morva {

void ShortCutUnit::hold(const ShortCutSaveDataUnit& content) {
  _content = content;
  // New content is never selected, even if the old was.
  select(false);
  refresh();
}

bool ShortCutUnit::isEmpty() const { return !slotKind(_content.Type); }

void ShortCutUnit::refresh() {
  constexpr Color kUnusable{.6f, .6f, .6f, .6f};
  const auto* kind = slotKind(_content.Type);
  _isUsable = kind && kind->isUsable(_content);
  const auto icon = kind ? kind->icon(_content) : nullptr;
  _hasIcon(bool(icon));
  // The old caption and picture stay set; `_hasIcon` already says that there is none. Past this
  // line `kind` can't be null.
  if (!icon) return;
  const auto [text, color, name] = kind->caption(_content);
  _caption(text);
  _name(name);
  _captionColor(Color::argb(color));
  _icon->sprite = icon;
  _icon->color = _isUsable ? Color(1, 1, 1, 1) : kUnusable;
}

void ShortCutUnit::select(bool selected) {
  _isSelected = selected;
  _selected(selected);
}

void ShortCutUnit::OnSelect() {
  if ((_isUsable || isInMenu) && chosen) chosen(*this);
}

std::vector<Ref<ShortCutUnit>> makeSlots(const Ref<ShortCutUnit>& original,
                                         const std::vector<Ref<SceneObject>>& places,
                                         const std::function<void(ShortCutUnit&)>& chosen) {
  // Slots per place, 20 in all, in the order of `ShortCutManager::Places`: the first pair gets
  // slots 15 and 16, the automatic item 19. Fewer than six places throw.
  constexpr int kIn[] = {5, 5, 5, 2, 2, 1};
  std::vector<Ref<ShortCutUnit>> slots;
  for (size_t place = 0; place < std::size(kIn); ++place)
    for (int i = 0; i < kIn[place]; ++i) {
      auto& slot = instantiate(original, places.at(place).get());
      slot.object().setName("slot" + std::to_string(slots.size()));
      slot.chosen = chosen;
      slot.object().setActive(true);
      slots.emplace_back(&slot);
    }
  return slots;
}

}  // namespace morva
