/*
 * Shows messages that arrive as a number with parameters. ReadServerMessageData builds the table
 * of colors, texts and commands, and has to run before any number means something.
 * DisplayMessageFromServer takes the waiting messages and gives them to ExecuteMessage, which
 * finds out what the placeholders stand for, writes the filled lines and then runs the commands.
 * Text and commands draw on the same parameters.
 */
#include "skills/presentation/server_messages.h"

#include <optional>

#include "bridge/chara_id.h"
#include "characters/mascot_kind.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "foundation/lines.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "net/packets/message.h"
#include "presentation/effects/effect_manager.h"
#include "skills/stage.h"
#include "state/customer.h"
#include "state/message.h"
#include "state/party.h"
#include "state/script_state.h"
#include "state/transform_kind.h"
#include "ui/ui_surroundings.h"
#include "world/people.h"

namespace morva {
namespace {

Global<ServerMessages> theMessages;
using Parameters = std::span<const int32>;

std::string nameOr(const std::string& name, std::string_view otherwise) {
  // The second argument is the key of a text, looked up only when there is no name.
  return name.empty() ? getRString(otherwise) : name;
}

std::string characterName(int32 uuid) {
  const auto who = people().character(uuid);
  return nameOr(who ? who->getName() : "", "server_message_cant_get_player_name");
}
/// However far away.
std::string memberName(int32 uuid) {
  const auto* who = customer().part<Party>().find(uuid);
  return nameOr(who ? ConvertCharaID::getName(who->name, uuid) : "",
                "server_message_cant_get_player_name");
}
std::string transformationName(int32 id) {
  return nameOr(transformKind(id)->name(), "server_message_cant_get_trans_name");
}
std::string mascotName(int32 id) {
  return nameOr(mascotKind(id)->name, "server_message_cant_get_mascot_name");
}

/// What stands in a message's placeholders.
using Meanings = std::map<std::string, std::string, std::less<>>;

Meanings meaningsOf(std::string_view message, Parameters parameters) {
  // These bear no number: each is about the next parameter that no numbered place names.
  constexpr std::pair<std::string_view, std::string (*)(int32)> kNames[] = {
      {"(VICINAGE{0})", characterName},
      {"(PARTY{0})", memberName},
      {"(TRANSNAME)", transformationName},
      {"(MASCOTNAME)", mascotName}};
  // Without a player the placeholder is still known, so it vanishes from the text instead of being
  // printed.
  Meanings meanings{{"(PLAYER)", people().player ? people().player->getName() : ""}};
  auto names = std::begin(kNames);
  // A parameter goes to its numbered place first, then to its numbered neighbour, then to the next
  // name without a number. For "(0) (TRANSNAME)" with 25 and 3, the first becomes "25" and the
  // second the name of transformation 3.
  for (size_t i = 0; i < parameters.size(); ++i) {
    const auto number = fmt::format("({})", i), neighbour = fmt::format("(VICINAGE{})", i);
    if (message.find(number) != message.npos) {
      meanings[number] = std::to_string(parameters[i]);
    } else if (message.find(neighbour) != message.npos) {
      meanings[neighbour] = characterName(parameters[i]);
    } else {
      // The search goes on from the last name used and follows the order of kNames, not that of
      // the text. When the names run out, later parameters may still have numbered places, so the
      // loop continues.
      names = std::find_if(names, std::end(kNames), [&](const auto& name) {
        return message.find(name.first) != message.npos;
      });
      if (names == std::end(kNames)) continue;
      meanings[std::string(names->first)] = names->second(parameters[i]);
      ++names;
    }
  }
  return meanings;
}

/// In one pass: what a name holds is never read as a placeholder.
std::string filled(std::string_view text, const Meanings& meanings) {
  std::string result;
  for (size_t open; (open = text.find('(')) != text.npos;) {
    result += text.substr(0, open);
    text.remove_prefix(open);
    const auto close = text.find(')');
    const auto found =
        close == text.npos ? meanings.end() : meanings.find(text.substr(0, close + 1));
    // A parenthesis that opens no known place is copied alone, and the search resumes right behind
    // it. So "((0)" with 25 for "(0)" becomes "(25".
    const bool isPlace = found != meanings.end();
    result += isPlace ? std::string_view(found->second) : "(";
    text.remove_prefix(isPlace ? close + 1 : 1);
  }
  return result.append(text);
}

/// A command's numbers; those that are missing are 0. None when one is no number, or too many.
template <size_t count>
std::optional<std::array<int32, count>> numbersOf(std::string_view text) {
  // For two numbers, "5" gives 5 and 0, while "1,2,3" gives none.
  std::array<int32, count> numbers{};
  const auto pieces = splitAt(text, ",");
  if (pieces.size() > count) return std::nullopt;
  for (size_t i = 0; i < pieces.size(); ++i) {
    const auto number = parseInt(pieces[i]);
    if (!number) return std::nullopt;
    numbers[i] = *number;
  }
  return numbers;
}

void run(std::string_view command, Parameters parameters) {
  const auto blank = command.find(' ');
  // A command is a word, a blank and numbers parted by commas. Without the blank nothing runs, and
  // unknown words are passed over.
  if (blank == command.npos) return;
  const auto word = command.substr(0, blank);
  command.remove_prefix(blank + 1);
  if (word == "EFFECTPLAYER") {
    const auto& player = people().player;
    const auto n = numbersOf<5>(command);
    if (!n || !player) return;
    // Sizes are in hundredths, so 150 means 1.5. One that is left out counts as 0, not as 100.
    const auto [id, x, y, z, turn] = *n;
    stage().effect({.id = id,
                    .from = player,
                    .to = player,
                    .place = EFFECT_AT_USER,
                    .turn = turn,
                    .scale = Vector3{float(x), float(y), float(z)} / 100});
  } else if (word == "PLAYSOUND") {
    if (const auto n = numbersOf<2>(command)) stage().systemSound((*n)[0], (*n)[1]);
  } else if (word == "SHAKE") {
    // The second number is in tenths: 15 means 1.5.
    if (const auto n = numbersOf<2>(command)) stage().shake((*n)[0], float((*n)[1]) / 10);
  } else if (word == "SETCLONE") {
    // The number is a place among the message's parameters, not the value itself: 1 with the
    // parameters 7 and 42 passes on 42. Places outside the list do nothing.
    const auto n = numbersOf<1>(command);
    if (n && (*n)[0] >= 0 && size_t((*n)[0]) < parameters.size())
      customer().part<ScriptState>().SetOnesDouble(parameters[size_t((*n)[0])]);
  }
}

}  // namespace

ServerMessages& serverMessages() { return *theMessages; }

void ServerMessages::ReadServerMessageData() {
  const auto file = NativeUnzip::getZipedFile("bin.zip", "bin/ServerMessages.dat");
  if (!file || file->empty()) return;
  _messages.clear();
  for (const auto line : linesOf(asText(*file))) {
    const auto fields = splitAt(line, ",");
    // A line with another count of fields is skipped, but a bad number below ends the reading:
    // earlier lines stay in the table, later ones are not read.
    if (fields.size() != 3) continue;
    const auto id = parseInt(fields[0]), color = parseInt(fields[1]);
    if (!id || !color) {
      logError("err RSMD file: {}", line);
      return;
    }
    const auto text = getRString(fields[2]);
    if (text.empty()) continue;
    // The text holds the message and, behind each "_", a command: "Boo_SHAKE 3,15" says "Boo" and
    // shakes. NOMSG in the first piece leaves the message empty, so just the commands run.
    const auto pieces = splitAt(text, "_");
    MessageDetails details{.color = *color};
    if (pieces[0].find("NOMSG") == std::string::npos) details.message = pieces[0];
    details.expansion.assign(pieces.begin() + 1, pieces.end());
    _messages[*id] = std::move(details);
  }
}

void ServerMessages::ExecuteMessage(int16 id, std::span<const int32> parameters) const {
  const auto found = _messages.find(id);
  if (found == _messages.end()) return;
  const auto& [color, message, expansion] = found->second;
  if (!message.empty()) {
    // Meanings come from the whole message before it is cut into lines, since a parameter's place
    // may be in any of them.
    const auto meanings = meaningsOf(message, parameters);
    for (const auto& line : getRStringSplitfromString(message))
      stage().line(color, filled(line, meanings));
  }
  for (const auto& command : expansion) run(command, parameters);
}

void DisplayMessageFromServer() {
  // The list is taken away first, so whatever is queued while these are shown waits for the next
  // call.
  auto messages = std::exchange(customer().part<ServerMessageManager>().displayMessages, {});
  // The try stands inside the loop: a message that throws is logged, and those behind it are still
  // shown.
  for (const auto& message : messages) try {
      serverMessages().ExecuteMessage(message->mesid, message->parameter);
    } catch (...) {
      logException(std::current_exception(), fmt::format("message {}", message->mesid));
    }
}

}  // namespace morva
