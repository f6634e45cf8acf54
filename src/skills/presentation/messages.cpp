#include "skills/presentation/messages.h"

#include <array>

#include "engine/base/log.h"
#include "engine/base/refuse_to_start.h"
#include "skills/presentation/dispatch.h"
#include "state/customer.h"
#include "state/monster.h"

namespace morva {
namespace {

/// By the messages' ids; null for what doesn't show.
std::array<MessagePresenter, 0x10000>& presentersById() {
  static std::array<MessagePresenter, 0x10000> all{};
  return all;
}

void skillUsed(SkillExercisePacketRes&& use) {
  SkillManager::addSkillExercise(
      {use.skillid, uint8(use.ownerkind), use.owneruuid, std::move(use.targetarray)});
}
const auto showsSkillUsed = shows<skillUsed>(PI_SkillExercise);

}  // namespace

void detail::show(PacketIdToClient id, MessagePresenter presenter) {
  if (std::exchange(presentersById()[id], presenter))
    refuseToStart("two presenters show {}", nameOf(id));
}

void NativeConnection::getServerMessageFromNative() {
  const auto& presenters = presentersById();
  for (auto& message : customer().part<ServerMessageManager>().take()) {
    const auto presenter = presenters[message.id];
    if (!presenter) continue;
    try {
      presenter(message.body);
    } catch (...) {  // the others are still to be seen
      logException(std::current_exception(), "showing " + nameOf(message.id));
    }
  }
  customer().part<NativeMonsterManager>().former.clear();  // what comes next has their new uuids
}

}  // namespace morva
