// Letters between those who play here, and what the world itself writes.
#include "sampleworld/world/mail.h"

#include "net/packets/mail.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/block.h"
#include "sampleworld/world/friends.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/parties.h"

namespace morva::sample {
namespace {

using enum MailType;
constexpr int32 kServer = -1, kAda = 2001, kCleo = 2003, kDina = 2005, kHerb = 1;

// In a letter with a gift, title.unread is also the number of items, and 0 once they are taken.
struct Letter {
  TitlePacket title;
  std::string body;
  // The item's id for a gift. For an invitation 0 until it is answered, then 1.
  int32 subData = 0;
  ItemPacket item;
};
struct MailBox {
  // Kept by post alone; mailGift goes past it.
  static constexpr size_t kMost = 120;
  bool isBegun = false;
  std::vector<Letter> letters;  // the newest first
};
const auto rememberedMails = remembers<MailBox>("mails");

struct MailNews {
  int8 isUntold = true;  // a letter came while nobody played; everybody begins with some
};
const auto rememberedNews = remembers<MailNews>("mail news");

// In UTC and with fixed width, so that comparing two texts compares the times: 090000 sorts before
// 100000. isTooLate and takeGift rely on this.
std::string timeText(time_t time) {
  char text[32];
  tm parts{};
  gmtime_r(&time, &parts);
  return {text, strftime(text, sizeof text, "%Y%m%d %H%M%S", &parts)};
}

// Looks only at what is in the box and doesn't fill it as boxOf does. The iterator is lost as soon
// as a letter is added or erased.
auto findLetter(Person& who, int32 from, const std::string& time) {
  return std::ranges::find_if(who.part<MailBox>().letters, [&](const Letter& letter) {
    return letter.title.fromavataruuid == from && letter.title.sendtime == time;
  });
}

/// A mail is known by its sender and its time: no two have the same.
void deliver(Person& who, Letter letter) {
  auto& letters = who.part<MailBox>().letters;
  time_t time = std::time(nullptr);
  // Tries one second later until the sender has no letter with that time. Two from the same sender
  // at 09:00:00 become 09:00:00 and 09:00:01, so a time can run a little ahead of the clock.
  do letter.title.sendtime = timeText(time++);
  while (findLetter(who, letter.title.fromavataruuid, letter.title.sendtime) != letters.end());
  letters.insert(letters.begin(), std::move(letter));
}

Letter withItem(int32 from, const char* name, MailType type, ItemPacket item) {
  return {{.fromavataruuid = from, .name = name, .type = int8(type), .unread = int8(item.GetNum())},
          "",
          item.id,
          item};
}

MailBox& boxOf(Person& who) {
  auto& box = who.part<MailBox>();
  // The first call finds false, sets the mark and goes on to put in the first letters; later calls
  // return here.
  if (std::exchange(box.isBegun, true)) return box;
  const ItemPacket herbs{.id = kHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE};
  auto ofServer = withItem(kServer, "", DAILY_GIFT, herbs);
  constexpr time_t kThreeDays = 3 * 24 * 3600;
  ofServer.title.title = timeText(std::time(nullptr));
  // The body of a letter from kServer is the time until which takeGift hands out the item.
  ofServer.body = timeText(std::time(nullptr) + kThreeDays);
  // Each delivery goes to the front, so the last one below, Ada's welcome, ends up on top.
  deliver(who, ofServer);
  deliver(who, withItem(0, "", DAILY_GIFT, herbs));
  // An open invitation, as subData is 0. Like others of its type it can be accepted for a day.
  deliver(who, {{.fromavataruuid = kDina, .name = "Dina", .type = int8(FRIEND), .unread = 1}});
  auto gift = withItem(kCleo, "Cleo", GIFT, herbs);
  gift.title.title = spoken("森のおみやげ~From the wood"),
  gift.body = spoken("たくさん摘めたので、少しどうぞ。~I picked plenty. These are for you.");
  deliver(who, gift);
  deliver(
      who,
      {{.fromavataruuid = kAda, .name = "Ada", .title = spoken("ようこそ~Welcome"), .unread = 1},
       spoken("ようこそ。@@困ったことがあれば、声をかけてください。~Welcome!@@Ask me whenever you "
              "need help.")});
  return box;
}

void tellTitles(Person& who) {
  TitleArrayPacket list;
  // Through boxOf, so that a player who asks for the first time finds the first letters.
  for (const auto& letter : boxOf(who).letters) list.array.push_back(letter.title);
  who.send(list);
}
const auto titles = answers<tellTitles>(PI_MailTitleList);

void tellLetter(Person& who, const PrimalKeyPacket& key) {
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  if (letter == who.part<MailBox>().letters.end()) return;
  // A copy, so the current time that replaces the title of kServer's letters is sent but not
  // stored.
  auto title = letter->title;
  if (title.fromavataruuid == kServer) title.title = timeText(std::time(nullptr));
  who.send(MailPacket{title, letter->body, letter->subData});
  // Letters with an item stay unread when opened, since takeGift takes 0 to mean that the item is
  // gone.
  if (!letter->item.id) letter->title.unread = 0;
}
const auto reading = answers<tellLetter>(PI_MailReadBody);

void tellGift(Person& who, const PrimalKeyPacket& key) {
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  if (letter != who.part<MailBox>().letters.end()) who.send(PI_MailItemInfo, letter->item);
}
const auto lookingAtGift = answers<tellGift>(PI_MailItemInfo);

void deliverNow(Person& to, Letter letter) {
  // Makes a plain letter unread and leaves the item count of a gift as it is.
  letter.title.unread = std::max(letter.title.unread, int8(1));
  deliver(to, std::move(letter));
  // If nobody plays the character, tellNews makes up for it on the next request.
  to.part<MailNews>().isUntold = !to.isPlayed();
  to.send(PI_MailNewRecieve, ZeroPacket{});
}

/// False when there is no room for it.
bool post(Person& to, Letter letter) {
  // boxOf puts in the first letters before counting, so they take up room as well. With 119
  // letters one more fits, with 120 none.
  if (boxOf(to).letters.size() >= MailBox::kMost) return false;
  deliverNow(to, std::move(letter));
  return true;
}

/// As games count what is typed.
size_t lengthOf(const std::string& text) {
  // Counts UTF-16 units in UTF-8 text: one for each byte that begins a character, and one more for
  // characters of four bytes, which need two units. One Latin letter, one kanji and one emoji make
  // 3 + 1 = 4.
  return size_t(std::ranges::count_if(text, [](char c) { return (c & 0xC0) != 0x80; }) +
                std::ranges::count_if(text, [](char c) { return (c & 0xF8) == 0xF0; }));
}

int writeTo(Person& who, const WritePacket& mail) {
  constexpr size_t kLongestTitle = 16, kLongestBody = 112;
  const auto other = who.world().findAnywhere(mail.targetavataruuid);
  if (!other) return MailError::ERR_TargetLost;
  if (isBlocked(*other, who)) return MailError::ERR_Authority;
  const bool isGift = mail.type == int8(GIFT);
  // Players can write letters and gifts only, so an invitation can't be made up by hand.
  if ((mail.type != int8(LETTER) && !isGift) || lengthOf(mail.title) > kLongestTitle ||
      lengthOf(mail.body) > kLongestBody)
    return MailError::ERR_OtherError;
  Letter letter{{.fromavataruuid = who.uuid(),
                 .name = who.figure.name,
                 .title = mail.title,
                 .type = mail.type},
                mail.body};
  auto& bag = who.part<Bag>();
  if (isGift) {
    // Here subData is the uuid of the item in the sender's bag; in the letter it becomes the
    // item's id.
    const auto* item = bag.find(mail.subData);
    // The number must lie between 1 and what is there, and an item that is locked or worn can't be
    // given away.
    if (!item || mail.itemnum < 1 || item->GetNum() < mail.itemnum || item->IsLock() ||
        bag.wears(item->uuid))
      return MailError::ERR_Item;
    letter.item = *item;
    // Of a stack of 5 of which 3 are sent, the letter gets a copy with 3. The bag isn't touched
    // yet.
    if (item->IsStackable()) letter.item.slotnum = mail.itemnum;
    letter.title.unread = mail.itemnum;
    letter.subData = item->id;
  }
  // Posted before anything is taken, so a full mailbox costs the sender nothing.
  if (!post(*other, letter)) return MailError::ERR_MailboxFull;
  if (isGift) take(who, mail.subData, mail.itemnum);
  return MailError::ERR_Success;
}
void write(Person& who, const WritePacket& mail) {
  tellResult(who, PI_MailWrite,
             mail.type == int8(REPORT) ? MailError::ERR_Success : writeTo(who, mail));
}
const auto writing = answers<write>();

// ---- Answers

bool isInvitation(const Letter& letter) {
  // Needs the invitations to stand next to each other in MailType, from PARTY to FRIEND.
  return letter.title.type >= int8(PARTY) && letter.title.type <= int8(FRIEND);
}

/// As the letter says.
bool isTooLate(const Letter& letter) {
  constexpr time_t kMinute = 60, kDay = 24 * 60 * kMinute;
  const time_t patience = letter.title.type == int8(PARTY) ? 3 * kMinute : kDay;
  // A party invitation sent at 10:00:00 still holds at 10:03:00 and is too late a second after.
  return letter.title.sendtime < timeText(std::time(nullptr) - patience);
}

int acceptInvitation(Person& who, const Letter& letter) {
  const auto from = who.world().findAnywhere(letter.title.fromavataruuid);
  if (!from) return MailError::ERR_Invite_Lost;
  if (isTooLate(letter)) return MailError::ERR_Expired;
  if (letter.title.type == int8(FRIEND)) return befriend(who, *from), MailError::ERR_Success;
  if (letter.title.type == int8(PARTY)) {
    // For a party the inviter must be found in this very world; for friends and guilds anywhere
    // will do.
    if (!who.world().find(from->uuid())) return MailError::ERR_Invite_Lost;
    // Joining is tried first, and only a failure is explained: already in a party, or else no
    // room.
    return joinParty(who, *from) ? MailError::ERR_Success
           : isInParty(who)      ? MailError::ERR_Invite_NotFree
                                 : MailError::ERR_Invite_Full;
  }
  // The letter doesn't name the guild, so the one that the inviter has now counts.
  auto* guild = guildOf(who.world(), from->uuid());
  if (!guild) return MailError::ERR_Invite_Lost;
  return guildOf(who)                          ? MailError::ERR_Invite_NotFree
         : joinGuild(who.world(), who, *guild) ? MailError::ERR_Success
                                               : MailError::ERR_Invite_Full;
}

/// An invitation is answered once, and whoever invited hears of it.
int answerInvitation(Person& who, Letter& letter, bool accepts) {
  // The mark is set before the outcome is known, so an attempt that fails, as with a full party,
  // uses up the invitation too.
  if (std::exchange(letter.subData, 1)) return MailError::ERR_MailLost;
  const int result = accepts ? acceptInvitation(who, letter) : MailError::ERR_Success;
  const auto from = who.world().findAnywhere(letter.title.fromavataruuid);
  // Refusing counts as success and is reported as well. Residents who invited get no letter.
  if (result == MailError::ERR_Success && from && !from->isResident) {
    // The distance from an invitation to its answer: PARTY becomes ANSWERED_PARTY or
    // REFUSED_PARTY, and later types move by the same step. The answers must therefore stand in
    // MailType in the order of the invitations.
    const int first = int(accepts ? ANSWERED_PARTY : REFUSED_PARTY) - int(PARTY);
    post(*from, {{.fromavataruuid = who.uuid(),
                  .name = who.figure.name,
                  .type = int8(letter.title.type + first)}});
  }
  return result;
}

int takeGift(Person& who, Letter& letter) {
  // Nothing enclosed, or already taken: done without giving anything, so a second request yields
  // no second item.
  if (!letter.item.id || !letter.title.unread) return MailError::ERR_Success;
  if (letter.title.fromavataruuid == kServer && letter.body < timeText(std::time(nullptr)))
    return MailError::ERR_Expiration_Over;
  // If it can't be given the letter stays as it is, and the player can try again.
  if (!give(who, letter.item)) return MailError::ERR_Item;
  letter.title.unread = 0, letter.subData = 0;
  return MailError::ERR_Success;
}
// Serves both answers, each under its own id. Refusing matters for invitations only; a refused
// gift stays in its letter and can still be taken.
template <PacketIdToClient question>
void answerLetter(Person& who, const PrimalKeyPacket& key) {
  constexpr bool accepts = question == PI_MailAssent;
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  const bool isThere = letter != who.part<MailBox>().letters.end();
  tellResult(who, question,
             !isThere                ? MailError::ERR_MailLost
             : isInvitation(*letter) ? answerInvitation(who, *letter, accepts)
             : accepts               ? takeGift(who, *letter)
                                     : MailError::ERR_Success);
  // Follows each assent, also one that failed or concerned no item.
  if (accepts) who.send(PI_ItemList, ItemArray{who.part<Bag>().items});
}
const auto accepting = answers<answerLetter<PI_MailAssent>>(PI_MailAssent);
const auto refusing = answers<answerLetter<PI_MailOpposition>>(PI_MailOpposition);

void erase(Person& who, const PrimalKeyArrayPacket& keys) {
  bool isDone = true;
  // A missing letter doesn't stop the others from being erased, but the answer then is
  // ERR_MailLost. Each key is looked up anew, because erasing moves the letters behind it.
  for (const auto& key : keys.array) {
    const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
    if (letter == who.part<MailBox>().letters.end())
      isDone = false;
    else
      who.part<MailBox>().letters.erase(letter);
  }
  tellResult(who, PI_MailErase, isDone ? MailError::ERR_Success : MailError::ERR_MailLost);
}
const auto erasing = answers<erase>();

/// Of each letter once, however often the player arrives somewhere.
void tellNews(Person& who) {
  boxOf(who);
  // Reads and clears the mark in one step. It begins as true, so the first request always brings
  // news of the first letters.
  if (std::exchange(who.part<MailNews>().isUntold, int8(false)))
    who.send(PI_MailNewRecieve, ZeroPacket{});
}
const auto askingForNews = answers<tellNews>(PI_MailCheckRequest);

}  // namespace

// Turns an invitation into a letter that can be answered later. subData stays 0, which
// answerInvitation takes as unanswered.
int postpone(Person& who, const Person& inviter, MailType invitation, const std::string& title) {
  const bool isPosted = post(who, {{.fromavataruuid = inviter.uuid(),
                                    .name = inviter.figure.name,
                                    .title = title,
                                    .type = int8(invitation)}});
  return isPosted ? MailError::ERR_Success : MailError::ERR_MailboxFull;
}

void mailGift(Person& who, const ItemPacket& gift) {
  boxOf(who);  // with what everybody begins with
  // Not through post, so a full mailbox doesn't refuse the gift. That is why boxOf has to be
  // called first; otherwise the first letters would later be put on top of it.
  deliverNow(who, withItem(0, "", DAILY_GIFT, gift));
}

}  // namespace morva::sample
