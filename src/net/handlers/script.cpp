// The server's share in scripts.
#include "net/packets/script.h"

#include "net/on.h"
#include "net/packets/message.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

// A refusal, which is any result but 0, leaves the serverValues of an earlier start in place, so
// they mean something only together with EVENT_EXE_SUCCESS.
void RecieveEventStart(const EventStartPacketRes& answer) {
  auto& scripts = customer().part<ScriptState>();
  if (answer.result != 0) {
    scripts.eventExe = ScriptState::EVENT_EXE_FAIL;
    return;
  }
  scripts.eventExe = ScriptState::EVENT_EXE_SUCCESS;
  scripts.serverValues = answer.servervalue;
}
const auto eventStart = on<RecieveEventStart>();

// The list replaces all flags known before: one that isn't in it is gone.
void RecieveEventFlagList(const FlagListPacket& flags) {
  customer().part<ScriptState>().flags = flags.array;
  customer().raise(CHANGE_FLAG::EVENT_FLAG);
}
const auto eventFlags = on<RecieveEventFlagList>();

// Requests are added at the back in the order in which they came, and two alike are both kept.
void RecieveEventExecuteRequest(const EventExecuteRequestPacketRes& request) {
  customer().part<ScriptState>().requests.push_back(request);
  customer().raise(CHANGE_FLAG::EVENT_EXECUTE);
}
const auto executeRequest = on<RecieveEventExecuteRequest>();

// Only a failure has an effect here; a result of 0 passes without a word.
void RecieveQuestGiveup(const ResultPacket& answer) {
  if (answer.result != 0) customer().part<ChatLog>().error(IDIOM_QUEST_DRP_FAIL);
}
const auto questGiveup = on<RecieveQuestGiveup>(PI_QuestGiveup);

void RecieveMesEventFieldTimeOut(const ZeroPacket&) {
  customer().part<ChatLog>().error(IDIOM_EVENT_TIME_OUT);
}
const auto fieldTimeOut = on<RecieveMesEventFieldTimeOut>(PI_MesEventFieldTimeOut);

}  // namespace
}  // namespace morva
