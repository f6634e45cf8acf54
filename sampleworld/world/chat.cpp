// What is said: the operators' notices, and whatever a person types for a resident to say.
#include "net/packets/chat.h"

#include "net/packets/buff.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/areas.h"
#include "sampleworld/world/buffs.h"
#include "sampleworld/world/familiars.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/orders.h"
#include "sampleworld/world/parties.h"
#include "sampleworld/world/residents.h"
#include "sampleworld/world/trades.h"

namespace morva::sample {
namespace {

const auto noticeSwitches =
    settingLines(SettingsFile::Game, "isUseNoticeChatLog=1\nisUseNoticeChatLogFromServer=1");

/// "20261224 1800", so many days from now.
std::string evening(int days) {
  const std::time_t then = std::time(nullptr) + days * 86400;
  std::tm date{};
  localtime_r(&then, &date);
  // tm counts years from 1900 and months from 0, so 126, 11 and 24 give 20261224. The hour is
  // fixed, whatever the time is now.
  return fmt::format("{:04}{:02}{:02} 1800", date.tm_year + 1900, date.tm_mon + 1, date.tm_mday);
}

void tellNotices(Person& who) {
  who.send(NoticeChatLogPacketArray{{
      {spoken("港のお祭りは、今夜からです。~The harbour festival begins tonight."), evening(7)},
      {spoken(
           "森が暗くなりました。足もとに気をつけて。~It is dark in the wood now. Watch your step."),
       evening(1)},
  }});
}
const auto notices = answers<tellNotices>(PI_NoticeChatLog);

const auto celebrations = settingLines(SettingsFile::Game, "chatEventBuff1=こんにちは,good night");

VoicePacket voiceOf(const Person& who, const std::string& text) {
  return {who.uuid(), who.figure.name, text};
}

// Reaches only people of the speaker's own world, and of these only those whom areTogether()
// accepts.
void tellAround(Person& who, PacketIdToClient voice, const VoicePacket& said) {
  for (const auto& other : who.world().people())
    if (areTogether(who, *other)) other->send(voice, said);
}

/// The speaker hears it, too.
template <PacketIdToClient voice>
void pass(Person& who, const ChatPacket& said) {
  tellAround(who, voice, voiceOf(who, said.message));
}
const auto shouting = answers<pass<PI_VoiceShout>>(PI_ChatShout);

// Goes to the whole party without asking areTogether(), so it doesn't matter where the members
// are.
void speakToParty(Person& who, const ChatPacket& said) {
  for (const auto& other : wholePartyOf(who))
    other->send(PI_VoiceParty, voiceOf(who, said.message));
}
const auto planning = answers<speakToParty>(PI_ChatParty);

// Without a guild the words go nowhere, and the speaker gets no answer.
void speakToGuild(Person& who, const ChatPacket& said) {
  if (const auto* guild = guildOf(who))
    tellMembers(who.world(), *guild, PI_VoiceGuild, voiceOf(who, said.message));
}
const auto meeting = answers<speakToGuild>(PI_ChatGuild);

/// Whoever speaks of trade is taken at their word.
void speakOfTrade(Person& who, const ChatPacket& said) {
  pass<PI_VoiceTrade>(who, said);
  beAskedToTrade(who);
}
const auto speakingOfTrade = answers<speakOfTrade>(PI_ChatTrade);

/// Whoever stands nearest greets back. Familiars don't speak.
void speak(Person& who, const ChatPacket& said) {
  // Before the greeting, so that everybody hears the words first and the answer after them.
  pass<PI_VoiceSay>(who, said);
  constexpr double kEarshot = 12;
  // Measured flat, over x and z alone. Somebody 9 away in x and 8 in z is at about 12.04, just out
  // of earshot.
  const auto distance = [&](Person& other) {
    return std::hypot(other.place.x - who.place.x, other.place.z - who.place.z);
  };
  // The comparison is strict, so of two residents equally near the first in people() answers.
  Person* nearest = nullptr;
  for (const auto& other : who.world().people())
    if (!other->isPlayed() && !isFamiliar(*other) && areTogether(who, *other) &&
        distance(*other) < kEarshot && (!nearest || distance(*other) < distance(*nearest)))
      nearest = other.get();
  // The greeting goes around the speaker, not around the resident: whoever heard the words hears
  // the answer. Its format is chosen while running, which fmt accepts only through fmt::runtime.
  // The name is an argument, so braces in it aren't read as format.
  if (nearest)  // who may be on other islands, too
    tellAround(
        who, PI_VoiceSay,
        voiceOf(*nearest, fmt::format(fmt::runtime(spoken("こんにちは、{}さん。~Hello, {}!")),
                                      who.figure.name)));
}
const auto saying = answers<speak>(PI_ChatSay);

/// To whoever plays, in whatever world. Those who live here whisper back.
void whisper(Person& who, const ChatUuidPacket& said) {
  // Looks beyond the speaker's world. A target that isn't found, or doesn't play, is passed over
  // without a word to the sender.
  const auto other = who.world().findAnywhere(said.targetuuid);
  if (!other || !plays(*other)) return;
  // The sender gets a copy, under their own name, to see what they whispered.
  who.send(PI_VoiceTell, voiceOf(who, said.message));
  other->send(PI_VoiceTell, voiceOf(who, said.message));
  // plays() lets residents through as well as players; isPlayed() tells them apart, and only
  // residents answer by themselves.
  if (!other->isPlayed())
    who.send(
        PI_VoiceTell,
        voiceOf(*other, spoken("あとで、港で会いましょう。~Let's meet at the harbour later.")));
}
const auto whispering = answers<whisper>();

void celebrate(Person& who, const ChatBuffPacket& event) {
  constexpr int16 kChatEvent = 74;
  // Half an hour. As addBuff() keeps one buff to a category, a second event replaces the first and
  // starts the time anew.
  addBuff(who, {.category = kChatEvent, .buff = event.buff_id, .remainTime = 1800});
}
const auto celebrating = answers<celebrate>();

/// Somebody doesn't know when to stop.
void advertise(GameServer& world) {
  // Calls the handler as if he had typed the words himself, so they reach the same people as a
  // player's shout.
  for (const auto& who : world.people())
    if (who->figure.name == "Emil")
      pass<PI_VoiceShout>(*who, {spoken("魚はいかが。とれたての魚！~Fish! Fresh fish!")});
}
const auto advertising = every<advertise>(40);

/// Somebody near does.
template <PacketIdToClient voice>
void say(Person& who, std::istream& words) {
  std::string text;
  // Takes the rest of the line with its spaces, after skipping those in front.
  std::getline(words >> std::ws, text);
  // The first resident in people() who is together with the person speaks, not the nearest. Only
  // the person who gave the order hears it, and without such a resident nothing happens.
  for (const auto& other : who.world().people())
    if (!other->isPlayed() && areTogether(who, *other))
      return who.send(voice, voiceOf(*other, text));
}
const auto speaking = order<say<PI_VoiceSay>>("say WORDS");
const auto announcing = order<say<PI_VoiceGM>>("notice WORDS");

}  // namespace
}  // namespace morva::sample
