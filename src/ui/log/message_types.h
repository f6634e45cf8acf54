// Kinds of lines in the message log, and how each looks.
#pragma once
#include <string_view>

#include "engine/math/color.h"

namespace morva {

enum MessageType : int32 {
  MSG_SYSTEM = 0,
  MSG_SAY = 1,
  MSG_SHOUT = 2,
  MSG_TELL = 3,
  MSG_PARTY = 4,
  MSG_GUILD = 5,
  MSG_LOG = 6,
  MSG_INFO = 7,
  MSG_ERROR = 8,
  MSG_ALL = 9,
  MSG_BLOG = 10,  // of battles
  MSG_ITEM = 11,
  MSG_TRADE = 12,
  MSG_G_MSG = 13,
  MSG_GM = 14,
  MSG_BATTLE = 15,
  MSG_GROUP = 18,
  MSG_GM_COLOR = 19,
  MSG_G_TELL = 20,
  MSG_R_TELL = 21,
  MSG_RELEASE = 22,
  MSG_FAITH = 23,
  MSG_NPC = 10000,
};

/// 0xAARRGGBB; what no type has is white.
uint32 GetColorCode(int32 type);
/// Stands on the buttons that choose whom one speaks to; mostly empty.
std::string_view GetTypeNameShort(int32 type);
/// Somebody said it: their name stands before it.
bool GetUserChatFlag(int32 type);
/// Which bit of the player's chat filter hides it; -1 for none.
int32 GetChatFilterBit(int32 type);

}  // namespace morva
