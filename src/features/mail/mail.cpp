/*
 * Turns the packets of a mail into what players read. The constructors take over the header, and
 * the body of an opened mail, and let repair() bring the type into the range of kMailKinds. Icon,
 * sender, title and text then go by that type, except that senders found in serverMails get their
 * words from there first. That map is shared by all mails and filled by
 * ReadSettingsForEdittingServerMiniMail(), which has to run before such mails are shown.
 */
#include "features/mail/mail.h"

#include "bridge/chara_id.h"
#include "engine/base/global.h"
#include "engine/base/log.h"
#include "engine/base/trimmed.h"
#include "foundation/aes_cipher.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "net/client_socket.h"
#include "state/game_master.h"
#include "ui/log/text_log.h"
#include "ui/ui_utility.h"

namespace morva {
namespace {

// Minutes come first: a party invitation holds for 3, the others for 24 * 60 = 1440, one day.
constexpr Mail::Invitation kParty{3, "resmail_party_invite_success"_text,
                                  "resmail_party_invite_fail"_text, "invite_no_party"_text},
    kGuild{24 * 60, "resmail_guild_invite_success"_text, "resmail_guild_invite_fail"_text,
           "invite_no_party"_text},
    kFriendship{24 * 60, "resmail_friend_invite_success"_text, "resmail_friend_invite_fail"_text,
                "invite_no_friend"_text};

/// Once it is read, or its gift taken; and until then.
struct MailIcons {
  const char *old = "mail_open", *fresh = "mail_normal";
};
constexpr MailIcons kGift{"mail_item_1", "mail_item_0"}, kInvites{"icon_kanyu_0", "icon_kanyu_0"},
    kRefuses{"icon_kanyu_1", "icon_kanyu_1"};

/// By a mail's type.
constexpr struct MailKind {
  const char* letter = nullptr;           // stands before the sender's name, as a title
  std::array<const char*, 3> words = {};  // the first with the sender's name; none: as written
  MailIcons icons;
  const Mail::Invitation* invitation = nullptr;
  const char* title = nullptr;  // whatever the mail says
  const char* text = nullptr;   // with what the mail says
  bool bearsItem = false;
} kMailKinds[] = {
    {.letter = "recvmes_letter"_text},
    {.letter = "recvmes_letter"_text, .icons = kGift, .bearsItem = true},
    {"resmail_template_party_title"_text,
     {"resmail_template_from"_text, "resmail_template_party1"_text, "resmail_template_party3"_text},
     kInvites,
     &kParty},
    {"resmail_template_guild_title"_text,
     {"resmail_template_from_guild"_text, "resmail_template_guild1"_text,
      "resmail_template_guild3"_text},
     kInvites,
     &kGuild},
    {"resmail_template_friend_title"_text,
     {"resmail_template_from"_text, "resmail_template_friend1"_text,
      "resmail_template_friend3"_text},
     kInvites,
     &kFriendship},
    {},
    {"resmail_template_log_title"_text,
     {"resmail_template_mr"_text, "resmail_template_party2"_text},
     kInvites},
    {"resmail_template_log_title"_text,
     {"resmail_template_mr"_text, "resmail_template_guild2"_text},
     kInvites},
    {"resmail_template_log_title"_text,
     {"resmail_template_mr"_text, "resmail_friend_invited"_text},
     kInvites},
    {"resmail_template_logfail_title"_text,
     {"resmail_template_mr"_text, "resmail_party_cancel"_text},
     kRefuses},
    {"resmail_template_logfail_title"_text,
     {"resmail_template_mr"_text, "resmail_guild_cancel"_text},
     kRefuses},
    {"resmail_template_logfail_title"_text,
     {"resmail_template_mr"_text, "resmail_friend_cancel"_text},
     kRefuses},
    {.icons = kGift,
     .title = "mini_mail_login_bonus_title_receive"_text,
     .text = "login_bonus_item"_text,
     .bearsItem = true},
    {.title = "mini_mail_login_bonus_title_report"_text, .text = "login_bonus_exp"_text},
    {.title = "guild_dissolution_send_mail_title"_text},
    {.title = "guild_rename_send_mail_title"_text},
};
// The type is the row number: 3, GUILD_INVITE, finds the guild invitation, so the rows must stay
// in the order of the types. The range isn't checked here; the constructors that take a packet
// have called repair() for that.
const MailKind& mailKind(const Mail& mail) { return kMailKinds[mail.head.type]; }

/// What nobody can read is a letter that says so.
void repair(Mail& mail) {
  // Through uint8 a negative type becomes large, -1 for instance 255, and falls out of the table
  // as well.
  if (size_t(uint8(mail.head.type)) < std::size(kMailKinds)) return;
  mail.head.type = Mail::NORMAL;
  mail.head.title = mail.body = "DATA ERROR";
}

// ---- Mails of the server itself

/// Keys of texts.
struct ServerMail {
  std::string title, sender, body, bodyOnceTaken;
};
Global<std::map<int32, ServerMail>> serverMails;  // by the sender's uuid

const ServerMail* serverMail(const Mail& mail) {
  const auto found = serverMails->find(mail.head.fromavataruuid);
  return found == serverMails->end() ? nullptr : &found->second;
}

/// Its title is the time now, its body that of its end.
std::string serverText(const Mail& mail, const ServerMail& words) {
  // subData is the item's id; below 1 there is none to name, so neither item nor times are looked
  // up.
  if (mail.subData < 1) return getRString(words.bodyOnceTaken);
  const Calendar end = mailTime(mail.body);
  // With 90 minutes left the text gets 1 and 30, past the end 0 and 0.
  const int64 minutes = std::max<int64>(
      (end.getTimeInMillis() - mailTime(mail.head.title).getTimeInMillis()) / 60'000, 0);
  return getRString(words.body, GetItemData(mail.subData)->name,
                    end.GetDateTimeText("yyyy/M/d H:mm"),
                    getRString("mini_mail_time_left_till_expire", minutes / 60, minutes % 60));
}

}  // namespace

void ReadSettingsForEdittingServerMiniMail() {
  // Cleared first: if the archive can't be read, words of an earlier reading are gone too, and
  // mails go by their type alone.
  serverMails->clear();
  const auto file = NativeUnzip::getZipedFile("bin.zip", "bin/MiniMailMessageSettings.dat");
  if (!file) return;
  for (const auto& line : decipheredLines(asText(*file))) {
    const auto fields = splitAt(line, ",");
    // Five fields with a number first, or the line is logged and skipped. Of two lines for one
    // uuid the later counts.
    const auto uuid = fields.size() == 5 ? parseInt(fields[0]) : std::nullopt;
    if (uuid)
      (*serverMails)[*uuid] = {fields[1], fields[2], fields[3], fields[4]};
    else
      logError("ERR InitMiniMailEdit: {}", line);
  }
}

Calendar mailTime(const std::string& text) {
  auto time = Calendar::read(std::string(trimmed(text)));
  // Unreadable text is logged and counts as now, so callers get a time in any case.
  if (!time) {
    logError("ChangeTimeErr: {}", text);
    return Calendar::getInstance();
  }
  // The server's time is taken as UTC. With Japanese as the language, "20260131 150500" becomes
  // 0:05 on 1 February, whatever the device's time zone; other languages get local time.
  constexpr int32 kJapan = 9;  // hours ahead
  if (Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN)
    time->Add(Calendar::HOUR, kJapan);
  else
    time->ToLocalTime();
  return *time;
}

std::string deletionQuestion(const char* question, bool losesGifts) {
  std::string all = getRString(question);
  if (losesGifts) all += "\n" + getRString("receive_message_delete_gifts");
  return all;
}

void echoToGameMaster(int32 to, const std::string& title, const std::string& gift,
                      const std::string& text) {
  if (!isGameMaster()) return;
  const auto tell = [](const char* label, const std::string& what) {
    textLog().SetLog(MSG_ERROR, getRString(label) + what);
  };
  tell("sendmes_address_colon"_text, std::to_string(to));
  tell("sendmes_title_colon"_text, title);
  if (!gift.empty()) tell("sendmes_item_colon"_text, gift);
  tell("sendmes_main_text_colon"_text, text);
}

void tellIfCutOff() {
  const auto link = ClientSocket::Instance();  // none when the game ends
  if (link && !link->Tcp().isOpen()) textLog().say(MSG_ERROR, "sendmes_unknown"_text);
}

Mail::Mail(TitlePacket title) : head(std::move(title)) { repair(*this); }

Mail::Mail(const MailPacket& opened)
    : head(opened.title), body(opened.body), subData(opened.subData) {
  // Must come before itemsLeft(), which looks into the table by type.
  repair(*this);
  // For a gift, unread is also the number left: 3 make an item of three, 0 leaves none. An unknown
  // id leaves the item empty too, though itemsLeft() still counts it.
  if (itemsLeft() > 0 && GetItemData(subData)->isKnown)
    item = std::make_shared<Item>(GetItemData(subData), itemsLeft());
}

bool Mail::bearsItem() const { return mailKind(*this).bearsItem; }
const char* Mail::icon() const {
  const auto& icons = mailKind(*this).icons;
  return head.unread ? icons.fresh : icons.old;
}
const Mail::Invitation* Mail::invitation() const { return mailKind(*this).invitation; }

// Settings come first, then the kinds with a text of their own, which are the login bonuses;
// anyone else goes by name and uuid.
std::string Mail::sender() const {
  if (const auto* words = serverMail(*this)) return getRString(words->sender);
  if (mailKind(*this).text) return getRString("mini_mail_login_bonus_game_manager");
  return ConvertCharaID::getName(head.name, head.fromavataruuid);
}

std::string Mail::title(bool inList) const {
  const auto& kind = mailKind(*this);
  // The order matters: settings, the kind's fixed title, the written title, and last the sender
  // behind a letter. A guild invitation skips the written one, which holds the guild's name and
  // goes into written().
  if (const auto* words = serverMail(*this)) return getRString(words->title);
  if (kind.title) return getRString(kind.title);
  if (head.type != GUILD_INVITE && !head.title.empty())
    return UIUtility::ConvertEOLAndSpaceToNoBreakSpace(head.title);
  // An untitled party invitation has "recvmes_letter" before the sender in a list, and the party
  // title elsewhere. A kind without a letter gives the sender alone.
  const char* letter = inList ? "recvmes_letter"_text : kind.letter;
  return (letter ? getRString(letter) : "") + sender();
}

std::string Mail::text() const { return replaced(written(), "@@", "\n"); }

std::string Mail::written() const {
  const auto& kind = mailKind(*this);
  // Asked before the sign of the uuid, so settings win even for a negative one.
  if (const auto* words = serverMail(*this)) return serverText(*this, *words);
  if (head.fromavataruuid < 0) return body;  // the server has written all of it
  if (kind.text) return getRString(kind.text, body);
  if (!kind.words[0]) return body;
  // Put together in order: the line with the sender, for guilds the name, then up to two more
  // pieces.
  std::string text = getRString(kind.words[0], sender());
  if (head.type == GUILD_INVITE) text += head.title;  // the guild's name
  for (const char* words : {kind.words[1], kind.words[2]})
    if (words) text += getRString(words);
  return text;
}

std::string Mail::itemName() const { return item ? item->getStallName() : ""; }

Calendar Mail::sent() const { return mailTime(head.sendtime); }

Calendar Mail::end() const {
  Calendar end = sent();
  // A party invitation sent at 15:05 ends at 15:08; a mail that invites to nothing ends when it
  // was sent.
  if (invitation()) end.Add(Calendar::MINUTE, invitation()->minutes);
  return end;
}

}  // namespace morva
