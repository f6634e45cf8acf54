// What is said in the game.
#pragma once
#include <memory>

namespace morva {

struct NoticeChatLogPacketArray;

struct OperatorNotices {
  std::shared_ptr<NoticeChatLogPacketArray> chatLog;

  void atLogin() {}
};

}  // namespace morva
