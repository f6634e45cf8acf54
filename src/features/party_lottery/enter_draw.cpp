// Enters the draw for a place in a game master's party.
#include "features/target/actions.h"
#include "foundation/localized_text.h"
#include "net/requests/party_lottery.h"
#include "state/customer.h"
#include "state/party.h"
#include "state/party_lottery.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

// Gives null, meaning no objection, only if this game master's draw is running and the player has
// no party.
const char* drawRefusal(const TargetPlayer& whom) {
  const auto& lottery = customer().part<PartyLottery>();
  // The key is checked first because at throws for a game master without an entry. An entry that
  // is false counts as closed.
  const bool isOpen = lottery.running.contains(whom.uuid) && lottery.running.at(whom.uuid);
  return isOpen && customer().part<Party>().members.empty() ? nullptr : kNotOffered;
}

void tellOfDraw(const EnterPartyLotteryPacketResultPacket& answer, const std::string& gameMaster) {
  constexpr std::pair<int32, const char*> kRefusals[] = {
      {-1, "targetmenu_not_party_application"_text},
      {-2, "targetmenu_party_application_already_applied"_text},
      {-3, "targetmenu_party_application_not_exist_game_master"_text},
  };
  // 0 is success: one line names the game master, and the next gives the player's number in the
  // draw.
  if (answer.result == 0) {
    textLog().say(MSG_SYSTEM, "party_recruitment_chat_wait_result", gameMaster);
    textLog().say(MSG_SYSTEM, "party_recruitment_chat_your_num", answer.applicationNumber);
    return;
  }
  // Stands for any result not in the table above, so an unknown refusal still gets a message.
  const char* why = "server_refused"_text;
  for (const auto& [result, text] : kRefusals)
    if (answer.result == result) why = text;
  textLog().say(MSG_ERROR, why);
}

Task<bool> enterDraw(TargetPlayer whom, Ref<SceneObject>, CancelToken token) {
  const auto answer = co_await awaited(
      RequestEnterPartyLottery(whom.uuid, token).tells(tellOfDraw, whom.shownName()));
  co_return answer->result == 0;
}

// Has the same type as the plain party invitation, and is marked as being for game masters.
const auto drawing = playerActions({{.type = eEditType::PartyInvitation,
                                     .label = "targetmenu_party_application"_text,
                                     .refusal = drawRefusal,
                                     .question = {"targetmenu_party_application_dialog"_text},
                                     .act = enterDraw,
                                     .isForGameMasters = true}});

}  // namespace
}  // namespace morva
