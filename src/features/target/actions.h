// What the player can do to another one. Each menu that lists players offers some of it, by
// buttons that know what they do.
#pragma once
#include <string>

#include "engine/task/task.h"
#include "features/target/types.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

/// Somebody the player knows, or sees. Nobody else has a name.
TargetPlayer knownPlayer(int32 uuid);

enum class eEditType {
  Chat,
  PartyInvitation,
  GroupInvitation,
  FriendInvitation,
  GuildKick,
  GuildAssignment,  // the member becomes the guild's master
  GuildChangeAuthority,
  GuildInvitation,
  Profile,
  ItemTrade,
  BlackListRegistration,
  TargetSendMail,
  TargetReport,
  TargetChase,
  PersonalFilter,
  FriendDelete,
  BlackListDelete,
  BlackListRegistrationInputCharaUUID,  // of somebody whose ID the player knows
  GroupChatAssignment,
  GroupChatKick,
};
EnumNames<eEditType> enumNames(eEditType);

/// What a feature lets players do to others. It adds its own:
///
///   const auto trading = playerActions({{eEditType::ItemTrade, "trade"_text, {}, {}, tradeWith}});
struct PlayerAction {
  eEditType type;
  const char* label;
  const char* (*refusal)(const TargetPlayer& whom);  // as refusalOf() says it; none: always
  const char* question[2];  // its lines, each with the other's name; none: it isn't asked
  /// True once it is done.
  Task<bool> (*act)(TargetPlayer whom, Ref<SceneObject> menu, CancelToken token);
  uint16 deed = 0;                // nobody is asked while the last one has no answer
  bool isForGameMasters = false;  // who are asked for nothing else
};
constexpr const char* kNotOffered = "";  // a refusal that says nothing

/// At the program's start.
bool playerActions(std::initializer_list<PlayerAction> actions);

/// Beside the button that does it.
class TargetEditButton : public Component {
 public:
  eEditType does{};
  /// What it says, and whether it can be pressed, changes with whom it is done to, and with what
  /// becomes of them meanwhile.
  void update(const TargetPlayer& whom);
  ButtonExpansion& button() { return *sibling<ButtonExpansion>(); }

  MEMBERS(TargetEditButton, Component, does)

 protected:
  void onCreate() override;

 private:
  TargetPlayer _whom;
};

/// Why it can't be done, as a text's key; an empty one says nothing. Null when it can.
const char* refusalOf(eEditType type, const TargetPlayer& whom);

/// Asks the player first where it can't be undone. True once it is done.
Task<bool> ExcutionEvent(eEditType type, TargetPlayer whom, Ref<SceneObject> menu,
                         CancelToken token);

}  // namespace morva
