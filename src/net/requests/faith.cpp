/*
 * Asks for a change of faith or of its skills. The second answer is a bare result, so the skills
 * asked for are stored here once granted.
 */
#include "net/requests/faith.h"

#include "net/deed.h"
#include "state/customer.h"

namespace morva {

constexpr Patience kFaithPatience{30};

Settling<FaithChangePacketRes> RequestChangeFaith(int8 faith, CancelToken token) {
  return askAndSettle<FaithChangePacketRes>(FaithChangePacket{faith}, kFaithPatience,
                                            std::move(token), kStoredAlready, kToldWhenAskedAgain);
}

Settling<ResultPacket> RequestChangeFaithSkill(Faith::Skills skills, CancelToken token) {
  // Holds the skills by value, as it may run later. The flag is raised last, so that listeners
  // find the new ones.
  const auto follow = [=] {
    customer().part<Faith>().setSkills(skills);
    customer().raise(CHANGE_FLAG::FAITH_STATUS_INFO);
  };
  const auto [one, two, three, four, five] = skills;
  return askAndSettle<ResultPacket>(FaithChangeSkillPacket{one, two, three, four, five},
                                    kFaithPatience, std::move(token), ifGranted(follow),
                                    kToldWhenAskedAgain);
}

}  // namespace morva
