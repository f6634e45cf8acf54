#include "skills/stage.h"

#include "engine/base/global.h"
#include "state/chat_log.h"
#include "state/customer.h"

namespace morva {
namespace {
Global<Stage> theStage;
}

void Stage::line(int32 type, std::string_view text, int32) {
  customer().part<ChatLog>().add(type, std::string(text));
}

Stage& stage() { return *theStage; }

}  // namespace morva
