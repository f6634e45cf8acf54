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

void say(Person& who, std::istream& words) {
  std::string text;
  std::getline(words >> std::ws, text);
  for (const auto& other : who.world().people())
    if (!other->isPlayed() && other->place.area == who.place.area)
      return who.send(PI_VoiceSay, VoicePacket{other->uuid(), other->figure.name, text});
}
const auto saying = order<say>("say WORDS");

}  // namespace
}  // namespace morva::sample
