/*
 * Decides whether a pet may go into the storage, and tells the room there, the price and the
 * tickets at hand. load() brings in what the server knows, and size() and isFull() then read it
 * from the shared pet-care state, so it has to run before them. agrees() asks the player first and
 * then has refusal() check room and payment.
 */
#include "island/pet_care/pet_storage.h"

#include "foundation/localized_text.h"
#include "net/requests/pet_care.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/pet_care.h"
#include "state/settings/feature_config.h"
#include "state/status.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"

namespace morva::PetStorage {
namespace {

constexpr int32 kTicket = 10748;

const char* refusal(bool withTicket) {
  // Lack of room is told before lack of payment, and a ticket replaces the money check altogether.
  if (isFull()) return "island_deposit_pet_more"_text;
  if (withTicket) return tickets() ? nullptr : "island_pet_storage_not_have_ticket"_text;
  return customer().part<PlayerStatus>().status.bMoney < petCare().storingFee()
             ? "island_not_enough_money"_text
             : nullptr;
}

}  // namespace

Task<bool> load(CancelToken token) {
  // Being a local of the coroutine, this lasts until both requests are over.
  const UntilAnswered block;
  if (!co_await RequestStoredPets(token)) co_return false;
  // Pets can be fetched whether or not the server tells how many there is room for
  if (featureConfig().isUseWorldIntegration == 1) co_await RequestPetStorageSize(token);
  co_return true;
}

int32 size() {
  constexpr int32 kUsual = 100;
  return featureConfig().isUseWorldIntegration == 1 ? petCare().storageSize : kUsual;
}
bool isFull() { return int32(petCare().stored.size()) >= size(); }

int32 ticket() {
  const auto found = customer().part<ItemBag>().findItemsByID(kTicket);
  // Any ticket will do, so the first one found gives the uuid.
  return found.empty() ? 0 : found.front()->uuid;
}
int32 tickets() { return customer().part<ItemBag>().getItemAllSlotNum(kTicket); }

Task<bool> agrees(int32 pet, bool withTicket, Ref<SceneObject> owner) {
  const auto* sent = petCare().find(pet);
  // Each that is stored makes the next one dearer
  if (!sent || isStillAsked(PI_DepositStragePet)) co_return false;
  const auto price = withTicket
                         ? getRString("ticket_one_use"_text)
                         : getRString("island_commission_spinas"_text, petCare().storingFee());
  const auto question =
      sent->status.status.name + "\n" + getRString("island_is_pet_deposit"_text) + "\n" + price;
  if (!co_await agrees(question, owner, "island")) co_return false;
  // Checked after the answer, since room, tickets and money may change while the question is open.
  const char* no = refusal(withTicket);
  if (no) co_await tell(no, owner);
  co_return !no;
}

}  // namespace morva::PetStorage
