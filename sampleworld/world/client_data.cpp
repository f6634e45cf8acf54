/*
 * Keeps what a character's client wants stored, and returns it on request. Shortcuts and the
 * automatic item live in the ClientData part, which is remembered between runs, and pass through
 * here without being looked into. Only firstShortcuts() composes a record itself, as the default
 * for a character who has saved none.
 */
#include "sampleworld/world/client_data.h"

#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

const auto rememberedClient = remembers<ClientData>("client data");

struct Shortcut {
  uint8 type = 255;  // none
  int32 id = -1;
  int16 value = 0;
};
// written() turns this into the bytes that the client gets, so the order and widths of the fields
// are the format.
struct Shortcuts {
  int32 kind = 100, length = 633;
  uint8 mark = 55;
  std::array<Shortcut, 15> firstPage;  // rows of 5
  std::array<Shortcut, 5> expansion;
  std::array<Shortcut, 60> otherPages;
  uint8 lastColumn = 2, expansionPairs = 1;
  std::array<uint8, 70> unused{};
};

void load(Person& who) { who.send(PI_ClientDataLoad, who.part<ClientData>().shortcuts); }
const auto loading = answers<load>(PI_ClientDataLoad);

void save(Person& who, const ClientDataPacket& data) {
  who.part<ClientData>().shortcuts = data;
  tellResult(who, PI_ClientDataSave);
}
const auto saving = answers<save>(PI_ClientDataSave);

void loadAutoItem(Person& who) { who.send(PI_LoadAutoItemData, who.part<ClientData>().autoItem); }
const auto loadingAutoItem = answers<loadAutoItem>(PI_LoadAutoItemData);

// Unlike the shortcuts, this is stored without a result being sent.
void saveAutoItem(Person& who, const AutoUseItemPacket& item) {
  who.part<ClientData>().autoItem = item;
}
const auto savingAutoItem = answers<saveAutoItem>(PI_SaveAutoItemData);

}  // namespace

ClientDataPacket firstShortcuts() {
  enum : uint8 { ATTACK = 0, SKILL = 1, HEALING_ITEM = 3, EMOTION = 6, PAGE = 8, SYSTEM = 11 };
  Shortcuts all;
  auto& slots = all.firstPage;
  slots[0] = {ATTACK, 1, 1}, slots[1] = {SKILL, 7366, 1}, slots[2] = {SKILL, 5001, 1};
  slots[5] = {HEALING_ITEM, 9001}, slots[6] = {EMOTION, 0, 1}, slots[7] = {ATTACK, 3};
  slots[10] = {PAGE, 0}, slots[11] = {SYSTEM, 0};
  // Pages begin at 0, 15, 30 and 45. Slots 0, 5 and 10 are the first of each row, so the second
  // page gets its copies at 15, 20 and 25.
  for (size_t page = 0; page < all.otherPages.size(); page += slots.size())
    for (size_t slot : {0, 5, 10}) all.otherPages[page + slot] = slots[slot];  // the way on, too
  return {written(all)};
}

}  // namespace morva::sample
