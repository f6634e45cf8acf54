#include "net/requests/zuridodur.h"

#include "state/bag.h"
#include "state/customer.h"
#include "state/zuridodur.h"

namespace morva {
namespace {

constexpr Patience kLong{30};

auto& growth() { return customer().part<Zuridodur>(); }
bool isGranted(const auto& answer) { return answer && answer->result == 0; }

}  // namespace

void RequestZuridodurStatus() {
  for (const auto id : {PI_ReleaseStatus, PI_ExtraStatus, PI_Ignite, PI_Arucrista}) send(id);
}

Task<Reply<ResultPacket>> RequestArucristaAttach(int32 crystal, int16 place, CancelToken token) {
  const auto* item = customer().part<ItemBag>().find(crystal);  // it leaves the bag first
  const auto unit =
      item ? ArucristaUnitPacket{item->id, int8(item->attack)} : ArucristaUnitPacket{};
  auto answer =
      co_await ask<ResultPacket>(ArucristaAttachPacket{crystal, place}, kLong, std::move(token));
  if (isGranted(answer)) growth().set(place, unit);
  co_return answer;
}

/// A crystal that isn't had is lost all the same, unless there was no room for it.
Task<Reply<ArucristaExtractPacketRes>> RequestArucristaExtract(int32 tool, int16 place,
                                                               CancelToken token) {
  using Answer = ArucristaExtractPacketRes;
  auto answer = co_await ask<Answer>(ArucristaExtractPacket{place, tool}, kLong, std::move(token));
  if (answer && (answer->result == Answer::SUCCESS || answer->result == Answer::FAILURE))
    growth().set(place, {});
  co_return answer;
}

/// One that doesn't take the colour may break.
Task<Reply<ArucristaChangePacketRes>> RequestArucristaChange(int32 tool, int16 place,
                                                             CancelToken token) {
  using Answer = ArucristaChangePacketRes;
  auto answer = co_await ask<Answer>(ArucristaChangePacket{place, tool}, kLong, std::move(token));
  if (!answer) co_return answer;
  if (answer->result == Answer::SUCCESS && answer->color > 0)
    growth().set(place, {growth().page().arucrista.at(size_t(place)).itemid, answer->color});
  if (answer->result == Answer::FAILURE && answer->color == 0) growth().set(place, {});
  co_return answer;
}

Task<Reply<ResultPacket>> RequestArucristaPage(int16 page, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(ArucristaPagePacket{page}, kLong, std::move(token));
  if (isGranted(answer)) growth().turnTo(page);
  co_return answer;
}

Task<Reply<ResultPacket>> RequestQuotaExperience(int16 mode, CancelToken token) {
  auto answer = co_await ask<ResultPacket>(QuotaExperiencePacket{mode}, kLong, std::move(token));
  if (isGranted(answer)) growth().release.mode = mode;
  co_return answer;
}

Task<Reply<ResultPacket>> RequestExtraAllocation(ExtraStatus totals, CancelToken token) {
  auto answer =
      co_await ask<ResultPacket>(PI_ExtraStatusAllocation, totals, kLong, std::move(token));
  if (isGranted(answer)) growth().setExtra(totals.exstatus);
  co_return answer;
}

void SendActiveIgnite() { send(PI_ActiveIgnite); }

}  // namespace morva
