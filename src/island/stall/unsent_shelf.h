// What the owner of a stall had arranged when the link was lost. The server hears of it once they
// are back on their island, and the log says what came of it.
#pragma once
#include "engine/task/task.h"
#include "island/stall/stall_draft.h"

namespace morva {

void keepUnsentShelf(StallDraft draft, int32 shelf);
Task<> sendUnsentShelf();

}  // namespace morva
