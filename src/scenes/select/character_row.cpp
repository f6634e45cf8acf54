/*
 * Places the figures along the x axis around the selected slot, at once with layOut() or by a
 * tween with select() and carry(). The order of `figures` is the order of the slots; carry() swaps
 * two entries and lets glide() bring the bodies after. One tween is kept, and a new movement stops
 * the one before, so that two never write the same positions.
 */
#include "scenes/select/character_row.h"

#include "characters/avatar_catalog.h"

namespace morva {
namespace {

constexpr float kInterval = 2.5f, kBehindCarried = -.75f;
constexpr int32 kKeepSet = -1, kStand = 0, kWalk = 1;

// 2.5 apart: with slot 2 selected, slot 0 stands at -5 and slot 3 at 2.5.
float placeOf(int32 slot, int32 selected) { return float(slot - selected) * kInterval; }

void act(Vicinage& figure, float yaw, int32 action) {
  figure.setRotation(yaw);
  if (figure.getAvatar().m_animIndex != action) figure.setMtraAnime(kKeepSet, action);
}

}  // namespace

void CharacterRow::load() {
  for (auto& figure : figures) figure->Dispose();
  figures.clear();
  for (auto& character : NativeConnection::getAvatarCatalogFormNative())
    figures.push_back(character.avatar);
}

Ref<Vicinage> CharacterRow::at(int32 slot) const {
  return slot >= 0 && slot < count() ? figures[size_t(slot)] : nullptr;
}

int32 CharacterRow::slotOf(int32 uuid) const {
  auto found = std::ranges::find_if(figures, [&](auto& figure) { return figure->uuid == uuid; });
  return found == figures.end() ? -1 : int32(found - figures.begin());
}

void CharacterRow::update() {
  for (auto& figure : figures) figure->update();
}

void CharacterRow::show(bool shown) {
  for (auto& figure : figures) figure->SetVisible(shown);
}

void CharacterRow::layOut(int32 selected) {
  if (_glide) _glide->stop();
  for (int32 slot = 0; slot < count(); ++slot) {
    figures[size_t(slot)]->setPosition({placeOf(slot, selected), 0, 0});
    act(*figures[size_t(slot)], 0, kStand);
  }
}

void CharacterRow::select(int32 selected) { glide(selected); }

void CharacterRow::carry(int32 from, int32 to) {
  if (!at(from) || !at(to)) return;
  std::swap(figures[size_t(from)], figures[size_t(to)]);
  for (int32 slot = 0; slot < count(); ++slot)
    figures[size_t(slot)]->m_position.z = slot == to ? 0 : kBehindCarried;
  glide(to);
  // Comes after glide(), which turns everybody to stand at yaw 0. A step to the right gives 1 * 90
  // for the carried figure and -90 for its neighbour, so they face opposite ways.
  const auto way = float(to - from) * 90;
  act(*at(to), way, kWalk);
  act(*at(from), -way, kWalk);
}

void CharacterRow::glide(int32 selected) {
  constexpr float kSeconds = .25f;
  if (_glide) _glide->stop();
  struct Way {
    Ref<Vicinage> figure;
    float from, to;
  };
  // Starts from where each figure is now, so a glide cut short goes on without a jump. The tween
  // outlives this call and holds its own copies.
  std::vector<Way> ways;
  for (int32 slot = 0; slot < count(); ++slot) {
    auto& figure = figures[size_t(slot)];
    act(*figure, 0, kStand);
    ways.push_back({figure, figure->m_position.x, placeOf(slot, selected)});
  }
  _glide = tween(kSeconds,
                 [ways](float part) {
                   for (auto& [figure, from, to] : ways)
                     if (figure) figure->m_position.x = std::lerp(from, to, part);
                 })
               .curve(Curve::OutQuart)
               .then([ways] {
                 for (auto& way : ways)
                   if (way.figure) act(*way.figure, 0, kStand);
               });
}

}  // namespace morva
