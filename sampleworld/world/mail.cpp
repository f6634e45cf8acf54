// Letters between those who play here, and what the world itself writes.
#include "net/packets/mail.h"

#include "sampleworld/world/bag.h"
#include "sampleworld/world/friends.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/parties.h"

namespace morva::sample {
namespace {

enum MailType : int8 { LETTER, GIFT, PARTY = 2, FRIEND = 4, REPORT = 5, DAILY_GIFT = 12 };
constexpr int8 kBoxFull = 2, kNoSuchMail = 3, kNoRoom = 5;
constexpr int32 kServer = -1, kAda = 2001, kCleo = 2003, kDina = 2005, kHerb = 1;

struct Letter {
  TitlePacket title;
  std::string body;
  int32 subData = 0;
  ItemPacket item;
};
struct MailBox {
  static constexpr size_t kMost = 120;
  bool isBegun = false;
  std::vector<Letter> letters;  // the newest first
};
const auto rememberedMails = remembers<MailBox>("mails");

std::string timeText(time_t time) {
  char text[32];
  tm parts{};
  gmtime_r(&time, &parts);
  return {text, strftime(text, sizeof text, "%Y%m%d %H%M%S", &parts)};
}

auto findLetter(Person& who, int32 from, const std::string& time) {
  return std::ranges::find_if(who.part<MailBox>().letters, [&](const Letter& letter) {
    return letter.title.fromavataruuid == from && letter.title.sendtime == time;
  });
}

/// A mail is known by its sender and its time: no two have the same.
void deliver(Person& who, Letter letter) {
  auto& letters = who.part<MailBox>().letters;
  time_t time = std::time(nullptr);
  do letter.title.sendtime = timeText(time++);
  while (findLetter(who, letter.title.fromavataruuid, letter.title.sendtime) != letters.end());
  letters.insert(letters.begin(), std::move(letter));
}

Letter withItem(int32 from, const char* name, MailType type, ItemPacket item) {
  return {{.fromavataruuid = from, .name = name, .type = type, .unread = int8(item.slotnum)},
          "",
          item.id,
          item};
}

MailBox& boxOf(Person& who) {
  auto& box = who.part<MailBox>();
  if (std::exchange(box.isBegun, true)) return box;
  const ItemPacket herbs{.id = kHerb, .slotnum = 5, .flag = ItemPacket::STACKABLE};
  auto ofServer = withItem(kServer, "", DAILY_GIFT, herbs);
  constexpr time_t kThreeDays = 3 * 24 * 3600;
  ofServer.title.title = timeText(std::time(nullptr));
  ofServer.body = timeText(std::time(nullptr) + kThreeDays);
  deliver(who, ofServer);
  deliver(who, withItem(0, "", DAILY_GIFT, herbs));
  deliver(who, {{.fromavataruuid = kDina, .name = "Dina", .type = FRIEND, .unread = 1}});
  deliver(who, {{.fromavataruuid = kAda, .name = "Ada", .type = PARTY, .unread = 1}});
  auto gift = withItem(kCleo, "Cleo", GIFT, herbs);
  gift.title.title = "森のおみやげ", gift.body = "たくさん摘めたので、少しどうぞ。";
  deliver(who, gift);
  deliver(who, {{.fromavataruuid = kAda, .name = "Ada", .title = "ようこそ", .unread = 1},
                "港の村へようこそ。@@困ったことがあれば、声をかけてください。"});
  return box;
}

void tellTitles(Person& who) {
  TitleArrayPacket list;
  for (const auto& letter : boxOf(who).letters) list.array.push_back(letter.title);
  who.send(list);
}
const auto titles = answers<tellTitles>(PI_MailTitleList);

void tellLetter(Person& who, const PrimalKeyPacket& key) {
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  if (letter == who.part<MailBox>().letters.end()) return;
  who.send(MailPacket{letter->title, letter->body, letter->subData});
  if (!letter->item.id) letter->title.unread = 0;
}
const auto reading = answers<tellLetter>(PI_MailReadBody);

void tellGift(Person& who, const PrimalKeyPacket& key) {
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  if (letter != who.part<MailBox>().letters.end()) who.send(PI_MailItemInfo, letter->item);
}
const auto lookingAtGift = answers<tellGift>(PI_MailItemInfo);

int8 writeTo(Person& who, const WritePacket& mail) {
  const auto other = who.world().findAnywhere(mail.targetavataruuid);
  if (!other) return 1;
  if (boxOf(*other).letters.size() >= MailBox::kMost) return kBoxFull;
  Letter letter{{.fromavataruuid = who.uuid(),
                 .name = who.figure.name,
                 .title = mail.title,
                 .type = mail.type,
                 .unread = 1},
                mail.body};
  if (mail.type == GIFT) {
    const auto* item = who.part<Bag>().find(mail.subData);
    if (!item || mail.itemnum < 1 || item->slotnum < mail.itemnum) return kNoRoom;
    letter.item = *item;
    letter.item.slotnum = letter.title.unread = mail.itemnum;
    letter.subData = item->id;
    take(who, mail.subData, mail.itemnum);
  }
  deliver(*other, letter);
  other->send(PI_MailNewRecieve, ZeroPacket{});
  return 0;
}
void write(Person& who, const WritePacket& mail) {
  tellResult(who, PI_MailWrite, mail.type == REPORT ? 0 : writeTo(who, mail));
}
const auto writing = answers<write>();

int8 take(Person& who, Letter& letter) {
  const auto from = who.world().find(letter.title.fromavataruuid);
  if (letter.title.type == PARTY && from) gather(*from, {who.figure.name});
  if (letter.title.type == FRIEND && from) befriend(who, *from);
  if (!letter.item.id || !letter.title.unread) return 0;
  if (!give(who, letter.item)) return kNoRoom;
  letter.title.unread = 0, letter.subData = 0;
  return 0;
}
template <PacketIdToClient question>
void answerLetter(Person& who, const PrimalKeyPacket& key) {
  const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
  const bool isThere = letter != who.part<MailBox>().letters.end();
  tellResult(who, question,
             !isThere                    ? kNoSuchMail
             : question == PI_MailAssent ? take(who, *letter)
                                         : 0);
  if (question == PI_MailAssent) who.send(PI_ItemList, ItemArray{who.part<Bag>().items});
}
const auto accepting = answers<answerLetter<PI_MailAssent>>(PI_MailAssent);
const auto refusing = answers<answerLetter<PI_MailOpposition>>(PI_MailOpposition);

void erase(Person& who, const PrimalKeyArrayPacket& keys) {
  bool isDone = true;
  for (const auto& key : keys.array) {
    const auto letter = findLetter(who, key.fromavataruuid, key.sendtime);
    if (letter == who.part<MailBox>().letters.end())
      isDone = false;
    else
      who.part<MailBox>().letters.erase(letter);
  }
  tellResult(who, PI_MailErase, isDone ? 0 : kNoSuchMail);
}
const auto erasing = answers<erase>();

void tellNews(Person& who) {
  if (std::ranges::any_of(boxOf(who).letters, [](auto& one) { return one.title.unread != 0; }))
    who.send(PI_MailNewRecieve, ZeroPacket{});
}
const auto askingForNews = answers<tellNews>(PI_MailCheckRequest);

}  // namespace
}  // namespace morva::sample
