// The small pictures by which players know skills, items, ailments and functions.
#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/object/singleton.h"

namespace morva {

struct ItemDB;
struct Sprite;

/// assets/ui/sprites/icons/NAME.svg; none when there is no such picture.
std::shared_ptr<Sprite> icon(const std::string& name);

/// That of a blow for a skill without one of its own.
std::shared_ptr<Sprite> skillIcon(int32 skill);
/// Its own where it has one, else that of all such things.
std::shared_ptr<Sprite> itemIcon(const ItemDB& item);
/// By the item's type, for what can be worn.
std::shared_ptr<Sprite> equipmentIcon(int32 type);
/// 1 to 12, as listAilments() numbers them; 12 is a monster that can't turn.
std::shared_ptr<Sprite> ailmentIcon(int32 kind);
/// 0 to 7, as the server numbers them.
std::shared_ptr<Sprite> onlineStatusIcon(int32 status);

/// Pictures that the archives tell of.
class ShortCutIconResourceManager : public Singleton<ShortCutIconResourceManager> {
 public:
  static constexpr const char *HEAL_HP = "118", *HEAL_MP = "119", *HEAL_HP_AND_MP = "120";

  std::shared_ptr<Sprite> GetItemIdIcon(int32 item);
  /// Whether it heals HP, MP or both, which is how automatic use knows it.
  std::string GetAutoItemIdIconName(int32 item);
  /// Into whom the item turns; 0 turns back.
  std::shared_ptr<Sprite> GetTransformIdIcon(int32 item);

  MEMBERS(ShortCutIconResourceManager, Singleton<ShortCutIconResourceManager>)

 private:
  const std::map<int32, std::string>& itemIcons();

  std::optional<std::map<int32, std::string>> _itemIcons;  // names, by items
  std::map<int32, std::shared_ptr<Sprite>> _transforms;    // by items
};

}  // namespace morva
