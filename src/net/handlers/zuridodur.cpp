/*
 * Brings what the server tells of pages, releases, extras and ignition into the customer's one
 * Zuridodur part. Each handler changes that part first and calls tell last, so that whoever reacts
 * to the flag finds the new values.
 */
#include "state/zuridodur.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

auto& zuridodur() { return customer().part<Zuridodur>(); }
void tell() { customer().raise(CHANGE_FLAG::ZURIDODUR); }

void ReceiveArucristaStatus(const ArucristaArrayPacket& all) {
  zuridodur().pages = all.array;
  tell();
}
const auto arucristas = on<ReceiveArucristaStatus>();

void ReceiveReleaseStatus(const ReleaseStatus& now) {
  // Both rows start with an unused 0 and must keep the same order, since a place in one belongs to
  // the same place in the other: exVit and exVitExp are both at index 3.
  zuridodur().release = {
      now.expmode,
      {0, now.exStr, now.exInt, now.exVit, now.exAgi, now.exDex, now.exLuk},
      {0, now.exStrExp, now.exIntExp, now.exVitExp, now.exAgiExp, now.exDexExp, now.exLukExp}};
  tell();
}
const auto releases = on<ReceiveReleaseStatus>();

void ReceiveReleaseChangeExp(const ReleaseExpChangePacketRes& exp) {
  zuridodur().gain(exp);
  tell();
}
const auto releaseExp = on<ReceiveReleaseChangeExp>();

/// Without any, there are none.
void ReceiveExtraStatus(const ExtraStatus& now) {
  std::vector<ExtraStatusUnit> none;
  // Makes a unit of value 0 for each index from EXPUP to ARU_BLUE, both included, so that an empty
  // answer still sets every one of them.
  for (int16 index = ExtraStatus::EXPUP; index <= ExtraStatus::ARU_BLUE; ++index)
    none.push_back({index, 0});
  zuridodur().setExtra(now.exstatus.empty() ? none : now.exstatus);
  tell();
}
const auto extras = on<ReceiveExtraStatus>(PI_ExtraStatus);

void ReceiveIgnite(const IgniteStatusPacket& now) {
  zuridodur().setIgnite(now);
  tell();
}
const auto ignition = on<ReceiveIgnite>();

}  // namespace
}  // namespace morva
