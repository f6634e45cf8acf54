#include "net/requests/faith.h"

#include "net/send.h"
#include "state/customer.h"
#include "state/faith.h"

namespace morva {
namespace {

void askFaith(const auto& wish) {
  customer().part<Faith>().request = 1;
  send(wish);
}

}  // namespace

void SendChangeFaith(int16 faith) { askFaith(FaithChangePacket{faith}); }
void SendChangeFaithSkill(const FaithChangeSkillPacket& skills) { askFaith(skills); }

}  // namespace morva
