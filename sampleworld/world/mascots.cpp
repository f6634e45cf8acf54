// Mascots, and who has which of them.
#include "net/packets/account.h"
#include "net/packets/mascot.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

// Kept with the character as a whole. bringMascots() takes the two members apart by position, so
// their order matters there.
struct Menagerie {
  std::vector<MascotEquipableNumPacketUnit> owned;
  MascotInformationEquipPacket equipped;
};

// The name is the key in memories(); a second part under the same one would not be taken in.
const auto rememberedMascots = remembers<Menagerie>("mascots");

void bringMascots(Person& who) {
  auto& [owned, equipped] = who.part<Menagerie>();
  // The pairs are mascot and number, so {1, 3} is mascot 1 three times. Filled while the list is
  // empty, so that later entries don't reset what has been gained.
  if (who.figure.name == "Mira" && owned.empty()) owned = {{1, 3}, {2, 1}, {3, 1}};
  who.send(MascotEquipableNumPacket{owned});
  who.send(equipped);
}
const auto mascotGreeting = whenEntering<bringMascots>(43);

template <int32 mascot>
void befriendMascot(Person& who) {
  auto& owned = who.part<Menagerie>().owned;
  const auto found = std::ranges::find(owned, mascot, &MascotEquipableNumPacketUnit::mascotID);
  // Each mascot has one row: the first gain adds it with 1, further ones raise its number. The
  // client then gets the whole list, not the change.
  if (found == owned.end())
    owned.push_back({mascot, 1});
  else
    ++found->mascotNum;
  who.send(MascotEquipableNumPacket{owned});
  tellNote(who, spoken("新しいマスコットが、いっしょに来たがっています。~"
                       "You have a new mascot: it wants to come along."));
}
const auto whistle = whenUsed(8311, befriendMascot<1>), bell = whenUsed(8312, befriendMascot<2>);

// The choice is stored before it is told, so showMascots() gives later askers the same as those
// now in the area. The player gets the result instead of the broadcast.
void equip(Person& who, const MascotEquipChangePacket& wish) {
  who.part<Menagerie>().equipped = wish.equipData;
  tellResult(who, PI_MascotChangeEquip);
  for (const auto& other : who.world().people())
    if (other.get() != &who && other->place.area == who.place.area)
      other->send(MascotOtherEquipInfomationPacket{who.uuid(), wish.equipData});
}
const auto equipping = answers<equip>();

void showMascots(Person& who, const AvatarUuidPacket& whose) {
  const auto found = who.world().find(whose.uuid);
  if (!found) return;
  // A reference, so what is set below stays in that person's part. Asking again sets the same
  // value.
  auto& equipped = found->part<Menagerie>().equipped;
  if (found->figure.name == "Emil") equipped.place[5] = {2, 1};  // a cat follows who sells fish
  who.send(MascotOtherEquipInfomationPacket{whose.uuid, equipped});
}
const auto mascotsAsked = answers<showMascots>(PI_MascotOtherEquipInfo);

// Acknowledged and nothing more: no setting is stored or passed on here.
void limitMascots(Person& who) { tellResult(who, PI_MascotDispSetting); }
const auto limitingMascots = answers<limitMascots>(PI_MascotDispSetting);

}  // namespace
}  // namespace morva::sample
