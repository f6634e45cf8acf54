#include "net/requests/faith.h"

#include "net/deed.h"
#include "state/customer.h"

namespace morva {

constexpr Patience kFaithPatience{30};
/// Who hears nothing asks again: that says all of it anew, and costs nothing.
constexpr Reread kUntilAskedAgain = [] {};

Settling<FaithChangePacketRes> RequestChangeFaith(int8 faith, CancelToken token) {
  return askAndSettle<FaithChangePacketRes>(FaithChangePacket{faith}, kFaithPatience,
                                            std::move(token), kStoredAlready, kUntilAskedAgain);
}

Settling<ResultPacket> RequestChangeFaithSkill(Faith::Skills skills, CancelToken token) {
  const auto follow = [=] {
    customer().part<Faith>().setSkills(skills);
    customer().raise(CHANGE_FLAG::FAITH_STATUS_INFO);
  };
  const auto [one, two, three, four, five] = skills;
  return askAndSettle<ResultPacket>(FaithChangeSkillPacket{one, two, three, four, five},
                                    kFaithPatience, std::move(token), ifGranted(follow),
                                    kUntilAskedAgain);
}

}  // namespace morva
