#include "island/stall/unsent_shelf.h"

#include "foundation/localized_text.h"
#include "net/requests/stall.h"
#include "state/customer.h"
#include "state/per_character.h"

namespace morva {
namespace {

struct Unsent {
  StallDraft draft;
  int32 shelf;
};
/// Over the title, too: the line may be dead for longer than the game tries.
PerCharacter<std::optional<Unsent>> unsent;

}  // namespace

void keepUnsentShelf(StallDraft draft, int32 shelf) { *unsent = {std::move(draft), shelf}; }

/// It stays until there is an answer: the link may be lost again.
Task<> sendUnsentShelf() {
  auto kept = *unsent;
  if (!kept || !co_await RequestOwnStall({})) co_return;
  kept->draft.heedSales(customer().part<Stalls>().goods);
  co_await SendShelf(kept->draft.shelf(kept->shelf), {}).tells([](const ResultPacket& answer) {
    logDeed("stall_edit_shelf"_text, answer.result == 0);
  });
  unsent->reset();
}

}  // namespace morva
