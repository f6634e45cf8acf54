// The account's characters in a row, which one is selected, and what the player reads about it.
#pragma once
#include "scenes/select/character_names.h"
#include "scenes/select/character_row.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

struct PersonaSlotPacket;

/// Behind the last character there is one more place while the account has room for another.
class CharacterList : public Component {
 public:
  // What the next two change shows with the next refresh.
  /// Takes the characters as the server told them last.
  void load();
  /// The server has told them anew since.
  bool showsOldCatalog() const;
  /// None at the empty place.
  Ref<Vicinage> selected() const { return _row.at(_selected); }
  /// The first one, and false, when there is no such character.
  bool select(int32 uuid);
  /// False when there is none.
  bool selectEmptyPlace();
  void refresh();
  void showFigures(bool shown) { _row.show(shown); }
  bool mayStartIsland() const;

  void OnSelectAddAvatarIndex() { step(1); }
  void OnSelectSubAvatarIndex() { step(-1); }

  /// From now on the steps carry the selected character along the row.
  void beginSort();
  void keepSort();
  void dropSort();
  bool canSort() const;

  MEMBERS(CharacterList, Component, _stringEventAvatarLevel, _stringEventAvatarName,
          _stringEventAvatarJobName, _boolEventExistSlotAvatar, _boolEventEmptySlot, _hasRoom,
          _buttonLeft, _buttonRight, _buttonIslandSelect, _names, OnSelectAddAvatarIndex,
          OnSelectSubAvatarIndex)

 protected:
  void onStep() override { _row.update(); }

 private:
  void step(int32 direction);
  int32 placeCount() const;
  void tellSelected();

  UIEvent<std::string> _stringEventAvatarLevel, _stringEventAvatarName, _stringEventAvatarJobName;
  UIEvent<bool> _boolEventExistSlotAvatar, _boolEventEmptySlot, _hasRoom;
  Ref<ButtonExpansion> _buttonLeft, _buttonRight, _buttonIslandSelect;
  Ref<CharacterNames> _names;

  CharacterRow _row;
  std::shared_ptr<PersonaSlotPacket> _shown;
  int32 _selected = 0;

  struct Unsorted {
    std::vector<Ref<Vicinage>> figures;
    int32 slot;
  };
  std::optional<Unsorted> _unsorted;  // while the player sorts
};

}  // namespace morva
