// What the operators and the server tell in their own words.
#pragma once
#include <memory>
#include <vector>

namespace morva {

struct DisplayMessagePacketRes;
struct NoticeChatLogPacketArray;

struct Notices {
  std::shared_ptr<NoticeChatLogPacketArray> chatLog;                      // of the operators
  std::vector<std::shared_ptr<DisplayMessagePacketRes>> displayMessages;  // to be shown

  void atLogin() {}
};

}  // namespace morva
