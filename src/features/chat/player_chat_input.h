// What the player says, and to whom.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "ui/log/message_types.h"

namespace morva {

class PlayerChatInput : public Singleton<PlayerChatInput> {
 public:
  int32 ChatType() const { return _chatType; }
  /// False if nobody would hear it, or the player wouldn't read the answers. Then the player reads
  /// so, or sees where there is somebody to talk to.
  bool setChatType(int32 type);
  CallbackList<> OnChangedChatTypeAction;

  /// Of whispers. Only friends and members of the guild can be whispered to; 0 is nobody.
  int32 TellTargetUUID() const;
  void setTellTargetUUID(int32 uuid) { _tellTarget = uuid; }
  /// Lets the player write to them. Who thinks better of it goes on with the one before.
  Task<> whisper(int32 uuid);

  /// Lets the player write a line, which goes out in the present channel, or in `channel`.
  void KeyBoardOpen(int32 channel = kPresent);
  static constexpr int32 kPresent = -1;
  bool isWriting() const { return _isWriting; }

  MEMBERS(PlayerChatInput, Singleton<PlayerChatInput>)

 protected:
  void onCreate() override;
  void onDestroy() override;

 private:
  std::string audience(int32 channel) const;
  int32 idOfHearers(int32 channel) const;
  /// True once the line is on its way.
  Task<bool> write(int32 channel);
  void speakIn(int32 type);
  void leaveEmptyChannel();
  Task<> goOnTalking();

  int32 _chatType = MSG_SAY, _tellTarget = 0;
  int32 _nextTellTarget = 0;  // whom a whisper is being written to. The link may break first
  bool _isWriting = false;
};

}  // namespace morva
