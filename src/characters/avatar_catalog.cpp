/*
 * Makes a new character from each record that sortedAvatars() gives, in the same order.
 */
#include "characters/avatar_catalog.h"

#include "bridge/avatar_catalog.h"
#include "characters/vicinage.h"
#include "net/packets/figure.h"

namespace morva::NativeConnection {
namespace {

Vicinage& makeCharacter(const PersonaFigure& figure) {
  auto& character = ModelFactory::Instantiate<Vicinage>();
  character.initialize();
  character.uuid = figure.uuid;
  character.m_name = figure.name;
  character.m_Lv = figure.level;
  const auto& equip = figure.equip;
  // The pieces follow the order weapon, armour, hat, decoration, so EQ_APPEND goes in as the hat
  // and EQ_ACCESSORY as the decoration.
  character.load(figure.gender, figure.hairType, figure.hairColor, equip[PersonaFigure::EQ_WEAPON],
                 equip[PersonaFigure::EQ_BODY], equip[PersonaFigure::EQ_APPEND],
                 equip[PersonaFigure::EQ_ACCESSORY], figure.faceType);
  return character;
}

}  // namespace

std::vector<AvatarCatalog> getAvatarCatalogFormNative() {
  std::vector<AvatarCatalog> characters;
  // Naming just the avatar leaves job at -1.
  for (const auto& figure : sortedAvatars()) characters.push_back({makeCharacter(figure)});
  return characters;
}

}  // namespace morva::NativeConnection
