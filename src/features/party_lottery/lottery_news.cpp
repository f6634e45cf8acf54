/*
 * Writes the stages of a party lottery into the text log: its start, the winning numbers, and the
 * player's own result. The texts draw on the stored lottery state, which has to be filled in
 * before these are called.
 */
#include "features/party_lottery/lottery_news.h"

#include <fmt/ranges.h>

#include "foundation/localized_text.h"
#include "net/packets/party.h"
#include "state/customer.h"
#include "state/party_lottery.h"
#include "ui/log/text_log.h"
#include "world/people.h"

namespace morva::NativeConnection {

void BeginPartyLotteryResult() {
  const auto who = people().character(customer().part<PartyLottery>().beginner);
  // Whoever began it may not be among the characters present, and without a name nothing is
  // logged.
  if (!who) return;
  textLog().SetLog(MSG_GM_COLOR, getRString("party_recruitment_chat_target"), 0,
                   {.name = who->m_name});
}

void AddPartyLotteryWinningNumbersTextLog() {
  const auto& numbers = customer().part<PartyLottery>().winningNumbers;
  // Avoids a heading with no numbers after it.
  if (numbers.empty()) return;
  textLog().SetLog(
      MSG_SYSTEM,
      fmt::format("{}{}", getRString("party_recruitment_chat_result"),
                  fmt::join(numbers, getRString("party_recruitment_chat_separator"_text))));
}

void AddPartyLotteryResultLog() {
  using enum PartyLotteryNoticeResultPacket::NoticeResultStatus;
  const auto& lottery = customer().part<PartyLottery>();
  // A cancelled draw has no winners to tell of, so this one line is all.
  if (lottery.noticeResult == CANCEL)
    return textLog().say(MSG_SYSTEM, "party_recruitment_chat_cancel");
  // The numbers come first, so that the player can compare them with their own in the line below.
  AddPartyLotteryWinningNumbersTextLog();
  const bool isIn = lottery.noticeResult == WINNER;
  const auto key =
      isIn ? "party_recruitment_chat_winner"_text : "party_recruitment_chat_loser"_text;
  textLog().say(MSG_SYSTEM, key, lottery.applicationNumber);
}

}  // namespace morva::NativeConnection
