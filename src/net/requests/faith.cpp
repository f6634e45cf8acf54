#include "net/requests/faith.h"

#include "state/customer.h"

namespace morva {

constexpr Patience kFaithPatience{30};

Task<Reply<FaithChangePacketRes>> RequestChangeFaith(int8 faith, CancelToken token) {
  return ask<FaithChangePacketRes>(FaithChangePacket{faith}, kFaithPatience, std::move(token));
}

Task<Reply<ResultPacket>> RequestChangeFaithSkill(Faith::Skills skills, CancelToken token) {
  const auto [one, two, three, four, five] = skills;
  auto answer = co_await ask<ResultPacket>(FaithChangeSkillPacket{one, two, three, four, five},
                                           kFaithPatience, std::move(token));
  if (answer && answer->result == 0) customer().part<Faith>().setSkills(skills);
  co_return answer;
}

}  // namespace morva
