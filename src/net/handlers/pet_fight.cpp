/*
 * Gathers what happens to pets in the field as one list of reports, in the order in which the
 * packets arrive. Most packets are appended as they are through keepReport(); damage may instead
 * be added to the last report. Nothing is removed here, so whoever shows the reports has to empty
 * the list.
 */
#include "state/pet_fight.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

std::vector<PetReport>& reports() { return customer().part<PetsInField>().reports; }

// PetReport has to be constructible from each record type that is registered below, so a new kind
// of packet needs its place there first.
template <class Record>
void keepReport(const Record& record) {
  reports().emplace_back(record);
}
const auto pets = on<keepReport<PetInstructStatusPacket>>();
const auto accompany = on<keepReport<PetMorvaStatusPacket>>();
const auto attack = on<keepReport<PetAttackPacketRes>>();
const auto heal = on<keepReport<PetHealPacketRes>>();
const auto hpMp = on<keepReport<PetHpMpChangePacketRes>>();
const auto experience = on<keepReport<ExpChangePetPacket>>();
const auto drop = on<keepReport<PetDropItemPacketRes2>>();

/// Blows that come faster than they show are shown as one.
void RecievePetDamage(const PetDamagePacketRes& damage) {
  // Only the very last report is looked at, so any other report in between starts a new blow and
  // the order stays true. The pointer is null when the list is empty or ends with another kind.
  auto* last = reports().empty() ? nullptr : std::get_if<PetDamagePacketRes>(&reports().back());
  if (!last || last->uuid != damage.uuid) return keepReport(damage);
  // The old damage is saved because the assignment overwrites the whole report. Blows of 30 and
  // then 12 on the same pet become one of 42, with all other fields from the newer packet.
  const int32 before = last->dmg;
  *last = damage;
  last->dmg += before;
}
const auto damage = on<RecievePetDamage>();

void RecievePetReturn(const ResultPacket& answer) {
  // A refusal adds no report, so the pet isn't shown as leaving.
  if (answer.result == 0) reports().emplace_back(PetIsSentHome());
}
const auto sentHome = on<RecievePetReturn>(PI_PetReturn);

void RecieveOldPetDropItem(const PetDropItemPacketRes&) {}  // the newer one tells it, too
const auto oldDrop = on<RecieveOldPetDropItem>();

}  // namespace
}  // namespace morva
