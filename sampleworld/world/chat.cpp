// What is said: the operators' notices, and whatever a person types for a resident to say.
#include "net/packets/chat.h"

#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

const auto noticeSwitches =
    settingLines(SettingsFile::Game, "isUseNoticeChatLog=1\nisUseNoticeChatLogFromServer=1");

void tellNotices(Person& who) {
  who.send(NoticeChatLogPacketArray{{
      {"港のお祭りは、今夜からです。", "20991231 2359"},
      {"森が暗くなりました。灯りを忘れずに。", "20991224 1800"},
  }});
}
const auto notices = answers<tellNotices>(PI_NoticeChatLog);

/// Whoever plays in the area hears it, the speaker too.
template <int voice>
void pass(Person& who, const ChatPacket& said) {
  for (const auto& other : who.world().people())
    if (other->isPlayed() && other->place.area == who.place.area)
      other->send(voice, VoicePacket{who.uuid(), who.figure.name, said.message});
}
const auto saying = answers<pass<PI_VoiceSay>>(PI_ChatSay);
const auto shouting = answers<pass<PI_VoiceShout>>(PI_ChatShout);
const auto trading = answers<pass<PI_VoiceTrade>>(PI_ChatTrade);
const auto planning = answers<pass<PI_VoiceParty>>(PI_ChatParty);
const auto meeting = answers<pass<PI_VoiceGuild>>(PI_ChatGuild);

void say(Person& who, std::istream& words) {
  std::string text;
  std::getline(words >> std::ws, text);
  for (const auto& other : who.world().people())
    if (!other->isPlayed() && other->place.area == who.place.area)
      return who.send(PI_VoiceSay, VoicePacket{other->uuid(), other->figure.name, text});
}
const auto speaking = order<say>("say WORDS");

}  // namespace
}  // namespace morva::sample
