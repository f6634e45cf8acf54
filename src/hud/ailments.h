// What somebody suffers, as the HUD shows it: small icons with the seconds left.
#pragma once
#include <span>

#include "engine/ui/sprite.h"
#include "ui/output.h"

namespace morva {

class Monster;

/// The icons of a character's condition, in their order.
void listAilments(int32 condition, std::vector<int32>& icons);
/// The skills that have something in store for the player.
void listStocks(std::vector<int32>& icons);
/// What a monster suffers, as characters' conditions say it.
int32 conditionOf(const Monster& monster);

/// One icon: an ailment's, or a skill's with how often it is in store.
class AbnormalIcon : public Component {
 public:
  /// `entry` is an ailment's icon or a skill. Of a skill only the player has a number.
  void Set(int32 uuid, int32 entry, bool showsNumber = true);

  MEMBERS(AbnormalIcon, Component, _icon, _count)

 private:
  Output<std::shared_ptr<Sprite>> _icon;
  Output<std::string> _count;
  Seen<int32> _shownEntry, _shownNumber;
};

/// A row of them, which grows as needed.
class AbnormalIconList : public Component {
 public:
  /// The player may not want to see ailments; then only those of `always` are shown.
  void show(int32 uuid, std::span<const int32> entries, std::span<const int32> always = {});

  MEMBERS(AbnormalIconList, Component, _icon)

 private:
  Ref<AbnormalIcon> _icon;  // copied for each
  std::vector<Ref<AbnormalIcon>> _icons;
  Seen<size_t> _shown;
};

}  // namespace morva
