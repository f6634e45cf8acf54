// Letters that wait for whoever wasn't there, or wanted to think.
#pragma once
#include "net/packets/item.h"
#include "sampleworld/world/person.h"

namespace morva::sample {

/// To each invitation belong an answer, four further on, and a refusal, seven further on.
enum class MailType : int8 {
  LETTER,
  GIFT,
  PARTY,
  GUILD,
  FRIEND,
  REPORT,
  ANSWERED_PARTY,
  REFUSED_PARTY = 9,
  DAILY_GIFT = 12,
};

struct MailError {
  enum ERR : int8 {
    ERR_Success = 0,
    ERR_TargetLost = 1,
    ERR_MailboxFull = 2,
    ERR_MailLost = 3,
    ERR_Expired = 4,
    ERR_Item = 5,
    ERR_Authority = 6,
    ERR_Invite_Lost = 8,
    ERR_Invite_NotFree = 9,
    ERR_Invite_Full = 10,
    ERR_Expiration_Over = 11,  // of a gift
    ERR_OtherError = 99,
  };
};

/// The invitation becomes a letter to whoever answers it later. A guild's bears its name as title.
int postpone(Person& who, const Person& inviter, MailType invitation,
             const std::string& title = "");
/// The world's own, which finds a place in any box.
void mailGift(Person& who, const ItemPacket& gift);

}  // namespace morva::sample
