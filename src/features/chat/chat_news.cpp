/*
 * Empties the customer's chat lines into the message log. Lines of the server that name their own
 * type are logged under that type; the others keep the type and speaker they came with.
 */
#include "features/chat/chat_news.h"

#include "bridge/chara_id.h"
#include "foundation/parse.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "ui/log/text_log.h"

namespace morva::NativeConnection {
namespace {

constexpr int32 kSoon = 10;  // milliseconds

/// The server itself speaks as nobody, and writes "#8,text" for a line of type 8.
bool isOfServer(const ChatLog::Line& line) {
  return line.type == ChatLog::SAY && line.speaker == 0 && line.name.empty() &&
         line.text.starts_with('#');
}

bool tellTyped(std::string_view text) {
  const auto comma = text.find(',');
  if (comma == text.npos) return false;
  // Starts at 1 to skip the "#" that isOfServer has made sure of: in "#8,text" the comma is at 2,
  // so one character, "8", is read.
  const auto type = parseInt(text.substr(1, comma - 1));
  if (type) textLog().AddLogAddWait(*type, std::string(text.substr(comma + 1)), kSoon);
  return bool(type);
}

}  // namespace

void getChatInfoFromNative() {
  // The list is emptied first, so no line is told twice and lines that arrive meanwhile wait for
  // the next call.
  for (const auto& line : std::exchange(customer().part<ChatLog>().lines, {})) {
    const bool isServer = isOfServer(line);
    if (isServer && tellTyped(line.text)) continue;
    // Also takes a server line without a readable type, with its "#" still in front.
    textLog().SetLog(line.type, line.text, isServer ? kSoon : 0,
                     {line.speaker, ConvertCharaID::getName(line.name, line.speaker)});
  }
}

}  // namespace morva::NativeConnection
