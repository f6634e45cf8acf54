/*
 * Answers what a type of message looks like and how chat treats it, from one constant table. The
 * four getters each read one field of the row that messageRow() finds, so they agree about unknown
 * types too: white, no short name, no chat, no filter bit.
 */
#include "ui/log/message_types.h"

#include <array>

namespace morva {
namespace {

// A row's place is its type, so the two empty rows have to stay: they hold 16 and 17, and without
// them MSG_GROUP would no longer be found at 18.
constexpr struct MessageRow {
  uint32 color = 0xFFFFFFFF;
  std::string_view shortName = {};
  bool isChat = false;
  int32 filterBit = -1;
} kMessageRows[] = {
    {0xFFFFFFFF},                    // MSG_SYSTEM
    {0xFFF0F0F0, "SAY", true, 0},    // MSG_SAY
    {0xFFFFA028, "SHOUT", true, 1},  // MSG_SHOUT
    {0xFFB48CD2, "TELL", true, 2},   // MSG_TELL
    {0xFF28B4FA, "PARTY", true, 3},  // MSG_PARTY
    {0xFF28DC6E, "GUILD", true, 4},  // MSG_GUILD
    {0xFFFFF082},                    // MSG_LOG
    {0xFF7676D6},                    // MSG_INFO
    {0xFFFF1E8C},                    // MSG_ERROR
    {0xFF808080, "ALL"},             // MSG_ALL
    {0xFFFFF082, {}, false, 6},      // MSG_BLOG
    {0xFFFFF082},                    // MSG_ITEM
    {0xFFBEF000, "TRADE", true, 5},  // MSG_TRADE
    {0xFF28DC6E},                    // MSG_G_MSG
    {0xFFFA9696, {}, true},          // MSG_GM
    {0xFFFFF082},                    // MSG_BATTLE
    {},
    {},
    {0xFFFFFF00, "GROUP", true},  // MSG_GROUP
    {0xFFFA9696},                 // MSG_GM_COLOR
    {0xFFF0F0F0},                 // MSG_G_TELL
    {0xFFF0F0F0},                 // MSG_R_TELL
    {0xFFCDFFCD},                 // MSG_RELEASE
    {0xFFE6E0F8},                 // MSG_FAITH
};

// Types 10000 and 99 lie far behind the 24 rows and are asked for first. A negative number or 24
// gets kOther.
const MessageRow& messageRow(int32 type) {
  static constexpr MessageRow kOther, kNpc{0xFFFFFFFF, "NPC"}, kNumber99{0xFFFAF082};
  if (type == MSG_NPC) return kNpc;
  if (type == 99) return kNumber99;
  return type >= 0 && type < int32(std::size(kMessageRows)) ? kMessageRows[type] : kOther;
}

}  // namespace

uint32 GetColorCode(int32 type) { return messageRow(type).color; }
std::string_view GetTypeNameShort(int32 type) { return messageRow(type).shortName; }
bool GetUserChatFlag(int32 type) { return messageRow(type).isChat; }
int32 GetChatFilterBit(int32 type) { return messageRow(type).filterBit; }

}  // namespace morva
