/*
 * Takes the player's words to the server and lets listeners in the game react to them. say() sends
 * one line and sayInPieces() several short ones. Both clean the text and end in deliver(), which
 * holds ordinary players to bans and repetition and runs game masters' commands before the packet
 * goes out. The last line and its count are kept per login and shared by both ways.
 */
#include "features/chat/speech.h"

#include "characters/player.h"
#include "engine/base/global.h"
#include "features/chat/chat_events.h"
#include "features/chat/flood_lock.h"
#include "features/mascot/mascot_manager.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/requests/chat.h"
#include "state/account_ban.h"
#include "state/game_master.h"
#include "text/word_check.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

constexpr int32 kSameVoiceMax = 3;
struct LastLine {
  std::string text;
  int32 count = 0;  // how often in a row
};
PerLogin<LastLine> lastLine;
Global<CallbackList<const std::string&>> listeners;

bool isAloud(const ChatChannel& channel) {
  return channel.type == MSG_SAY || channel.type == MSG_SHOUT || channel.type == MSG_TRADE;
}

/// The operators and the others' patience set limits. True when it may be heard.
bool mayBeHeard(const ChatChannel& channel, const std::string& text) {
  // Another text starts again at 0, so the same line passes with the counts 1, 2 and 3 and is
  // refused from the fourth on. Refused lines count, too.
  if (lastLine->text != text) *lastLine = {text};
  const bool isRepeated = ++lastLine->count > kSameVoiceMax;
  // A ban closes all channels. Without mayShout() only shouting and trade are closed.
  const bool isForbidden =
      isBanned() || (!mayShout() && isAloud(channel) && channel.type != MSG_SAY);
  if (isForbidden)
    textLog().say(MSG_ERROR, "ban_mes");
  else if (isRepeated)
    textLog().say(MSG_ERROR, "format_native_cant_say", kSameVoiceMax);
  return !isForbidden && !isRepeated;
}

/// Whoever listens to what the player says aloud.
void tellListeners(const std::string& text) {
  CheckChatBuffEventNew(text);
  const auto mascots = MascotManager::Instance();
  if (mascots && Player::Instance()->guise().isItself()) mascots->speech.listen(text);
}

void deliver(const ChatChannel& channel, const std::string& text, int32 target = 0) {
  if (text.empty()) return;
  if (!isGameMaster()) {
    if (!mayBeHeard(channel, text)) return;
  } else if (channel.type != MSG_TELL) {
    gamemasterOnlyCommand(text);
    // A slash keeps the line from the others, whatever became of the command.
    if (text.starts_with('/')) return;
  }
  SendChat(channel.packet, text, target);
  if (channel.type == MSG_SAY || channel.type == MSG_SHOUT) playerSpeaks()(text);
}

}  // namespace

CallbackList<const std::string&>& playerSpeaks() { return *listeners; }

void say(const ChatChannel& channel, const std::string& text, int32 target) {
  if (channel.type == MSG_SAY) tellListeners(text);
  deliver(channel, cleaned(text), target);
}

void sayInPieces(const ChatChannel& channel, const std::string& text) {
  constexpr int32 kPiece = 26;
  const bool isLimited = isAloud(channel) && !isGameMaster();
  bool isFirst = true;
  for (std::string left = cleaned(text); !left.empty(); isFirst = false) {
    // Asked before each piece: a refusal drops all that is left, and at the first piece the
    // listeners hear nothing either.
    if (isLimited && !ChatFloodLock::Instance()->pass()) return;
    if (isFirst && channel.type == MSG_SAY) tellListeners(text);
    const std::string piece = shortened(left, kPiece);
    deliver(channel, piece);
    left.erase(0, piece.size());
  }
}

}  // namespace morva
