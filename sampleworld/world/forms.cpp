// Who has turned into something else.
#include "net/packets/transform.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

struct Form {
  int16 item = -1;  // -1 is none
};

TransformResultPacket formOf(Person& who) {
  return {.key = {who.part<Form>().item, 1}, .avataruuid = who.uuid()};
}

void showForm(Person& who, const PacketInt& whom) {
  if (auto found = who.world().find(whom.value)) who.send(PI_OtherTransform, formOf(*found));
}
const auto formsAsked = answers<showForm>(PI_OtherTransform);

void transform(Person& who, std::istream& words) {
  auto& item = who.part<Form>().item;
  if (!(words >> item) || item < 1) item = -1;
  for (auto& other : who.world().people())
    if (other->place.area != who.place.area)
      continue;
    else if (item == -1)
      other->send(TransformOffPacketRes{.avataruuid = who.uuid()});
    else
      other->send(other.get() == &who ? PI_TransformOn : PI_TransformIsOnNotice, formOf(who));
}
const auto transforming = order<transform>("transform ITEM");

void disguise(Person& who, std::istream& words) {
  int32 model = -1;
  if (!(words >> model)) model = -1;
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area)
      other->send(PI_MagicalCookie, MagicalCookiePacketRes{who.uuid(), model});
}
const auto disguising = order<disguise>("disguise MODEL");

}  // namespace
}  // namespace morva::sample
