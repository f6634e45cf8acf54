// A mail as players read it. Much of that goes by its type: invitations, gifts and notices have
// words of their own.
#pragma once
#include <optional>

#include "foundation/calendar.h"
#include "net/packets/mail.h"
#include "state/item.h"

namespace morva {

struct Mail {
  enum Type : int8 { NORMAL, ITEM, PARTY_INVITE, GUILD_INVITE, FRIEND_INVITE };

  /// What the player is asked before answering, and reads after refusing.
  struct Invitation {
    int32 minutes;  // that it holds
    const char *acceptance, *refusal, *refused;
  };

  TitlePacket head;
  std::string body;  // empty, like all below, until it is opened
  int32 subData = 0;
  ItemRef item;  // what comes with it; none too once it is taken

  Mail() = default;
  explicit Mail(TitlePacket title);
  explicit Mail(const MailPacket& opened);

  PrimalKeyPacket key() const { return {head.fromavataruuid, head.sendtime}; }
  bool isFromPlayer() const { return head.fromavataruuid > 0; }
  bool bearsItem() const;
  /// How many the player can still take.
  int32 itemsLeft() const { return bearsItem() ? head.unread : 0; }
  const Invitation* invitation() const;
  const char* icon() const;  // of ui/icons.h

  std::string sender() const;
  std::string title(bool inList = false) const;
  std::string text() const;
  /// What comes with it; empty without anything.
  std::string itemName() const;
  Calendar sent() const;
  /// Until when an invitation holds.
  Calendar end() const;

 private:
  std::string written() const;  // "@@" begins a new line
};

/// A server's time, "20260131 150500", on the player's clock. Now, if it is none.
Calendar mailTime(const std::string& text);

/// What is asked before letters go. Gifts that nobody has taken go with them, which is said.
std::string deletionQuestion(const char* question, bool losesGifts);

/// Game masters read what they send: to whom, what it is called, what comes with it, if anything.
void echoToGameMaster(int32 to, const std::string& title, const std::string& gift,
                      const std::string& text);

/// For who has sent something and waits for the answer: without a link they can't know whether it
/// has arrived.
void tellIfCutOff();

/// Mails of the server itself bear times, and get their words from an archive. Read anew at each
/// start.
void ReadSettingsForEdittingServerMiniMail();

}  // namespace morva
