/*
 * Asks the server for changes to a character's growth and repeats the granted ones in the
 * customer's Zuridodur part. The functions that return a Settling give askAndSettle the packet,
 * the patience, the token, what to do with the answer and, except for the page, a function that
 * asks for the same data anew. RequestZuridodurStatus stores nothing itself; it only sends the
 * four questions.
 */
#include "net/requests/zuridodur.h"

#include "net/deed.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/zuridodur.h"

namespace morva {
namespace {

constexpr Patience kLong{30};

auto& growth() { return customer().part<Zuridodur>(); }

void raiseGrowth() { customer().raise(CHANGE_FLAG::ZURIDODUR); }

/// Once the server grants the wish, `follow` does the same to what is kept here.
auto growIfGranted(auto follow) {
  // Captured by value, since the answer comes after the function that built this has returned.
  return ifGranted([=] {
    follow();
    raiseGrowth();
  });
}

// A template argument is a constant, which Sent needs to check the id while compiling; a function
// parameter would not do.
template <PacketIdToClient all>
void readAnew() {
  send(all);
}

}  // namespace

void RequestZuridodurStatus() {
  for (const Sent id :
       std::initializer_list<Sent>{PI_ReleaseStatus, PI_ExtraStatus, PI_Ignite, PI_Arucrista})
    send(id);
}

Settling<ResultPacket> RequestArucristaAttach(int32 crystal, int16 place, CancelToken token) {
  const auto* item = customer().part<ItemBag>().find(crystal);  // it leaves the bag first
  // If the bag has no such crystal, the unit is empty and a grant clears the place.
  const auto unit =
      item ? ArucristaUnitPacket{item->id, int8(item->attack)} : ArucristaUnitPacket{};
  return askAndSettle<ResultPacket>(ArucristaAttachPacket{crystal, place}, kLong, std::move(token),
                                    growIfGranted([=] { growth().set(place, unit); }),
                                    readAnew<PI_Arucrista>);
}

/// A crystal that isn't had is lost all the same, unless there was no room for it.
Settling<ArucristaExtractPacketRes> RequestArucristaExtract(int32 tool, int16 place,
                                                            CancelToken token) {
  using Answer = ArucristaExtractPacketRes;
  // The crystal is gone after both SUCCESS and FAILURE, so both clear the place; with another
  // result it stays.
  const auto settle = [=](const Answer& answer) {
    if (answer.result == Answer::SUCCESS || answer.result == Answer::FAILURE)
      growth().set(place, {});
    raiseGrowth();
  };
  return askAndSettle<Answer>(ArucristaExtractPacket{place, tool}, kLong, std::move(token), settle,
                              readAnew<PI_Arucrista>);
}

/// One that doesn't take the colour may break.
Settling<ArucristaChangePacketRes> RequestArucristaChange(int32 tool, int16 place,
                                                          CancelToken token) {
  using Answer = ArucristaChangePacketRes;
  const auto settle = [=](const Answer& answer) {
    // Only the colour changes, so the item id is read back from the page.
    if (answer.result == Answer::SUCCESS && answer.color > 0)
      growth().set(place, {growth().page().arucrista.at(size_t(place)).itemid, answer.color});
    // A failure with colour 0 clears the place; one with another colour leaves it as it is.
    if (answer.result == Answer::FAILURE && answer.color == 0) growth().set(place, {});
    raiseGrowth();
  };
  return askAndSettle<Answer>(ArucristaChangePacket{place, tool}, kLong, std::move(token), settle,
                              readAnew<PI_Arucrista>);
}

Settling<ResultPacket> RequestArucristaPage(int16 page, CancelToken token) {
  return askAndSettle<ResultPacket>(ArucristaPagePacket{page}, kLong, std::move(token),
                                    growIfGranted([=] { growth().turnTo(page); }), kToldOnlyOnce);
}

Settling<ResultPacket> RequestQuotaExperience(int16 mode, CancelToken token) {
  return askAndSettle<ResultPacket>(QuotaExperiencePacket{mode}, kLong, std::move(token),
                                    growIfGranted([=] { growth().release.mode = mode; }),
                                    readAnew<PI_ReleaseStatus>);
}

Settling<ResultPacket> RequestExtraAllocation(ExtraStatus totals, CancelToken token) {
  // A grant replaces the kept values instead of adding to them, as the record carries totals.
  return askAndSettle<ResultPacket>(PI_ExtraStatusAllocation, totals, kLong, std::move(token),
                                    growIfGranted([=] { growth().setExtra(totals.exstatus); }),
                                    readAnew<PI_ExtraStatus>);
}

void SendActiveIgnite() { send(PI_ActiveIgnite); }

}  // namespace morva
