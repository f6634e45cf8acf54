// Who has turned into something else, and with what.
#include "sampleworld/world/forms.h"

#include "net/packets/transform.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/memory.h"
#include "sampleworld/world/orders.h"

namespace morva::sample {
namespace {

// Stands for one's own shape, also in the packets of formOf.
constexpr TransformItemKeyPacket kNoForm{-1, -1};

// syntheses counts failed ones too, as combine goes by it. bringForms unpacks the fields by their
// order, so a new field has to be added there as well.
struct Wardrobe {
  TransformItemKeyPacket form = kNoForm;
  std::vector<TransformItemPacket> items;
  int32 syntheses = 0;
};

const auto rememberedForms = remembers<Wardrobe>("forms");

TransformResultPacket formOf(Person& who) {
  return {.key = who.part<Wardrobe>().form, .avataruuid = who.uuid()};
}

void bringForms(Person& who) {
  auto& [form, items, syntheses] = who.part<Wardrobe>();
  // The form is remembered with the rest, but whoever enters begins in their own shape.
  form = kNoForm;
  if (who.figure.name == "Mira" && items.empty())
    items = {{{1, 0}, 3, 1}, {{1, 4}, 2}, {{2, 0}, 1}, {{3, 0}, 2}};
  who.send(TransformItemListPageNoticePacketRes{.totalpage = 1, .array = {items}});
}
const auto formGreeting = whenEntering<bringForms>(44);

void showForm(Person& who, const PacketInt& whom) {
  // Somebody untransformed is answered with kNoForm; if nobody is found, no answer goes out.
  if (auto found = who.world().find(whom.value)) who.send(PI_OtherTransform, formOf(*found));
}
const auto formsAsked = answers<showForm>(PI_OtherTransform);

void takeForm(Person& who, const TransformItemKeyPacket& form) {
  // Has to come before the telling, since formOf reads the form from the wardrobe.
  who.part<Wardrobe>().form = form;
  if (form == kNoForm)
    return who.world().tellArea(who.place.area, TransformOffPacketRes{.avataruuid = who.uuid()});
  // The same form goes out under two ids: to the character as the answer, to the others in the
  // area as a notice.
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area)
      other->send(other.get() == &who ? PI_TransformOn : PI_TransformIsOnNotice, formOf(who));
}
const auto taking = answers<takeForm>(PI_TransformOn);

void turnBack(Person& who) { takeForm(who, kNoForm); }
const auto turningBack = answers<turnBack>(PI_TransformOff);

void transform(Person& who, std::istream& words) {
  int16 item = 0;
  // No number, or one below 1, gives the own shape back.
  takeForm(who, words >> item && item > 0 ? TransformItemKeyPacket{item, 1} : kNoForm);
}
const auto transforming = order<transform>("transform ITEM");

// ---- What becomes of the items

/// The record as it is then.
TransformItemPacket addForm(Person& who, const TransformItemKeyPacket& key, int count,
                            int favorites) {
  auto& items = who.part<Wardrobe>().items;
  auto found = std::ranges::find(items, key, &TransformItemPacket::key);
  // The iterator from insert replaces the old one, which the vector may have left behind.
  if (found == items.end()) found = items.insert(found, {key});
  found->num = int16(found->num + count);
  found->favoriteNum = int16(found->favoriteNum + favorites);
  // Copied before the erasing, so the client still hears of a record that has come to 0 and can
  // drop it.
  const auto now = *found;
  if (now.num == 0) items.erase(found);
  return now;
}

// change is 1 or -1. The count of items is passed as 0, so only the favorites move.
template <int change>
void mark(Person& who, const TransformItemKeyPacket& item) {
  who.send(change > 0 ? PI_TransformFavoriteOn : PI_TransformFavoriteOff,
           TransformFavoriteResultPacket{.diff = {{addForm(who, item, 0, change)}}});
}
const auto marking = answers<mark<1>>(PI_TransformFavoriteOn);
const auto unmarking = answers<mark<-1>>(PI_TransformFavoriteOff);

/// A level more, or, at the end of its rank, the next of its kind.
TransformItemKeyPacket improved(TransformItemKeyPacket form) {
  const auto about = [&](const char* column) {
    return masterNumber("TransformItemMaster", form.transformItemID, column);
  };
  // With an initial speed of 10 and a limit of 14, level 3 gives 13 and rises to level 4; there 14
  // isn't below 14, and the next item begins at level 0.
  const int32 most = masterNumber("TransformItemRankMaster", about("Rank"), "MaxMoveSpeed");
  if (about("InitialMoveSpeed") + form.lv < most) return {form.transformItemID, int8(form.lv + 1)};
  return {int16(about("NextRankTransformItemID")), 0};
}

/// Each fourth one fails.
void combine(Person& who, const TransformCompositePacket& wish) {
  if (wish.targets.array.empty()) return;
  const auto& base = wish.targets.array[0];
  // Counted first, so the fourth, eighth and so on fail. A failure gives back the base, but the
  // other targets are used up.
  const bool fails = ++who.part<Wardrobe>().syntheses % 4 == 0;
  TransformCompositePacketRes made{.resultCode = int8(fails),
                                   .after = fails ? base : improved(base)};
  // Compared by address, not by key: several targets may be of the same kind, and the favorite
  // mark must leave the base only once. It passes to the result below.
  for (const auto& used : wish.targets.array)
    made.diff.array.push_back(addForm(who, used, -1, &used == &base ? -wish.isBeforeFavorite : 0));
  made.diff.array.push_back(addForm(who, made.after, 1, wish.isBeforeFavorite));
  who.send(made);
}
const auto combining = answers<combine>();
const auto combinesNothing = refuses(PI_TransformComposite, TransformCompositePacketRes{2, {}, {}});

void disguise(Person& who, std::istream& words) {
  int32 model = -1;
  // A word that isn't a number makes the extraction write 0, so -1 is set again. The disguise
  // isn't stored: who comes later doesn't see it.
  if (!(words >> model)) model = -1;
  for (auto& other : who.world().people())
    if (other->place.area == who.place.area)
      other->send(PI_MagicalCookie, MagicalCookiePacketRes{who.uuid(), model});
}
const auto disguising = order<disguise>("disguise MODEL");

}  // namespace

void leaveForm(Person& who) {
  // Without this test the area would be told of a change that didn't happen.
  if (who.part<Wardrobe>().form != kNoForm) turnBack(who);
}

}  // namespace morva::sample
