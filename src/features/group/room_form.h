// What a room to chat in is like: its name, what it is for, who gets in. Players fill it in to make
// one, and to change theirs.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/input_field.h"
#include "net/packets/group.h"

namespace morva {

/// What a room is for, as a text's key; 0 is every kind.
const char* groupCategory(int32 category);
constexpr int32 kTradeRoom = 3;

/// Four digits, or nothing. For all else the player reads why it is no password.
Task<std::string> askForRoomPassword(const char* title, Ref<SceneObject> owner);

class RoomForm : public Component {
 public:
  void fill(const GroupSetting& setting);
  /// None, and the player reads so, for a name that can't be shown to others.
  std::optional<GroupSetting> read() const;

  void stepCategory(int32 by);
  void stepPeople(int32 by);
  Task<> choosePassword();

  MEMBERS(RoomForm, Component, _title, _category, _people, _password, stepCategory, stepPeople,
          choosePassword)

 private:
  void show();

  Ref<InputField> _title;
  UIEvent<std::string> _category, _people, _password;
  GroupSetting _setting;
};

}  // namespace morva
