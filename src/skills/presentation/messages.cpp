#include "skills/presentation/messages.h"

#include <unordered_map>

#include "engine/base/log.h"
#include "engine/base/refuse_to_start.h"
#include "skills/presentation/dispatch.h"
#include "state/customer.h"

namespace morva {
namespace {

std::unordered_map<PacketIdToClient, MessagePresenter>& presentersById() {
  static std::unordered_map<PacketIdToClient, MessagePresenter> all;
  return all;
}

void skillUsed(const SkillExercisePacketRes& use) {
  SkillExercise exercise{use.skillid, uint8(use.ownerkind), use.owneruuid};
  exercise.targetarray.reserve(use.targetarray.size());
  for (const auto& target : use.targetarray)
    exercise.addTarget(uint8(target.kind), target.uuid, target.value);
  SkillManager::addSkillExercise(std::move(exercise));
}
const auto showsSkillUsed = shows<skillUsed>(PI_SkillExercise);

}  // namespace

void detail::show(PacketIdToClient id, MessagePresenter presenter) {
  if (!presentersById().emplace(id, presenter).second)
    refuseToStart("two presenters show {}", nameOf(id));
}

void NativeConnection::getServerMessageFromNative() {
  const auto& presenters = presentersById();
  for (const auto& message : customer().part<ServerMessageManager>().take()) {
    const auto presenter = presenters.find(message.id);
    if (presenter == presenters.end()) continue;
    try {
      presenter->second(message.body);
    } catch (...) {  // the others are still to be seen
      logException(std::current_exception(), "showing " + nameOf(message.id));
    }
  }
}

}  // namespace morva
