/*
 * Joins two pieces of equipment, with an aid if wanted, in one of two crafts: strength makes the
 * base's star brighter, addition gives it the star of the material. Three slots hold the choice;
 * put, followBag and open change them and each ends in show, which draws the slots, the product
 * and the rate from them. fits and choices decide what may lie together. combineAsync asks the
 * player, sends the wish and leaves the waiting to atWork, which has tellCombination report the
 * result and open clear the bench.
 */
#include "features/production/combination_bench.h"

#include <algorithm>

#include "features/production/at_work.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/strengthen.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/star_bonus.h"
#include "state/news.h"
#include "state/strengthen.h"
#include "ui/icons.h"
#include "ui/items/window_item_list_select.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr int32 kBrightest = 5;

/// Empty for what is no aid.
const char* effectOf(bool adds, const Item& item) {
  const auto aids = Combination::aids(adds);
  const auto aid = std::ranges::find(aids, item.id, &CombinationAid::item);
  return aid == aids.end() ? "" : aid->effect;
}

/// Who is asked for, by place, for either craft. The letters of some are wide ones.
constexpr const char* kTitles[][2] = {
    {"equip_combined_noｔ_item_strength"_text, "equip_combined_noｔ_item_addition"_text},
    {"equip_combined_synthetic_material_not_select"_text,
     "equip_combined_synthetic_material_not_select"_text},
    {"equip_combined_support_item_select"_text, "equip_combined_support_item_select"_text},
};

std::string inRed(const std::string& text) { return AddTextColorTag(text, COLOR_RED); }

/// In the log.
void tellCombination(const EquipSynthesizePacketRes& answer, bool adds, const ItemRef& base,
                     const ItemRef& material) {
  const int32 result = answer.result;
  using Result = EquipSynthesizePacketRes;
  const std::string name = base->getName(), star = getEquipAddBonus(material->star);
  const std::string grown = getRString("equip_combined_strength_success", name),
                    notGrown = getRString("equip_combined_strength_failure", star),
                    notAdded = getRString("equip_combined_append_failure"),
                    worse = getRString("equip_combined_strength_quality"),
                    dimmer = getRString("equip_combined_strength_star_ability");
  const auto added = [&](const std::string& bonus) {
    return getRString("equip_combined_append_success", name, bonus);
  };
  const std::vector<std::string> lines[] = {
      {getRString("product_product_fail")},  // ERROR, which is -1
      {adds ? added(star) : grown},
      {adds ? notAdded : notGrown},
      {notGrown, worse},
      {notGrown, dimmer},
      {notGrown, worse, dimmer},
      {getRString("equip_combined_append_quality")},
      {getRString("equip_combined_append_star_ability"),
       added(getEquipAddBonus(material->star - 1))},
      {notAdded, getRString("equip_combined_append_degradation")},
  };
  if (const auto known = size_t(result - Result::ERROR); known < std::size(lines))
    for (const auto& line : lines[known])
      textLog().SetLog(result == Result::SUCCESS ? MSG_INFO : MSG_ERROR, line);
  showMood(result == Result::SUCCESS || result == Result::A_SUPPORT);
}

}  // namespace

void CombinationBench::open(int32 craft) {
  _craft = craft;
  // Also the way back after a craft, when the items laid may have changed or be used up.
  _slots = {};
  _laying.emplace(object(), [this] {
    return std::ranges::any_of(_slots, [](const ItemRef& item) { return bool(item); });
  });
  listen();
  show();
}

void CombinationBench::listen() {
  // Cleared first, so that opening again doesn't leave two listeners.
  _listening.clear();
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &CombinationBench::followBag));
}

void CombinationBench::followBag() {
  // Looked up by uuid again, so the bench shows each item as the bag has it now.
  for (auto& item : _slots)
    if (item) item = customer().part<ItemBag>().findItemByUUID(item->uuid);
  show();
}

void CombinationBench::put(int32 place, const ItemRef& item) {
  _slots[size_t(place)] = item;
  show();
}

// ---- What goes together

/// Strength wants two of a kind under the same star, addition two under different ones.
bool CombinationBench::fits(const Item& item, int32 place) const {
  const auto& other = _slots[place == BASE ? MATERIAL : BASE];
  // Level 4 can still grow, 5 can't; nor can an item without a star.
  const bool canGrow = item.star && item.getStarLv() < kBrightest;
  if (item.isIslandWeapon() || item.isAvater() || (!adds() && !canGrow)) return false;
  if (adds() && place == MATERIAL && !item.star) return false;
  if (!other) return place == BASE || canGrow;
  // Growing needs equal stars (false == false), adding unequal ones (true == true). A base without
  // a star has 0 and so differs from every material that has one.
  return item.uuid != other->uuid && item.type() == other->type() &&
         (item.star != other->star) == adds();
}

std::vector<ItemRef> CombinationBench::choices(int32 place) const {
  using Bag = ItemBag;
  std::vector<ItemRef> items;
  if (place == SUPPORT) {
    // One stack stands for each kind of aid, the first found in the bag.
    for (const auto& aid : Combination::aids(adds()))
      if (const auto held = materialsInBag(aid.item); !held.empty()) items.push_back(held.front());
    return items;
  }
  uint32 filter = Bag::MENU_FILTER_SEAL;
  if (place == MATERIAL)  // a lock keeps it from being used up
    filter |= Bag::MENU_FILTER_EQUIP | Bag::MENU_FILTER_LOCK;
  if (place == MATERIAL && !adds())
    filter |= Bag::MENU_FILTER_DISPOSEABLE | Bag::MENU_FILTER_DRESSUP;
  items = customer().part<Bag>().getItemMenuData(Bag::MENU_EQUIP, filter);
  std::erase_if(items, [&](const ItemRef& item) { return !fits(*item, place); });
  return items;
}

Task<> CombinationBench::choose(int32 place) {
  put(place, co_await ask<WindowItemListSelect>({.TitleText = kTitles[place][adds()],
                                                 .ItemList = choices(place),
                                                 .UseDispEquipStarText = true},
                                                object()));
}

// Call it only with base and material laid, as show does; neither is checked. The star that counts
// is the one at stake: the material's when adding, the base's when growing. No aid goes as 0.
int32 CombinationBench::rate() const {
  const auto& [base, material, support] = _slots;
  return Combination{.adds = adds(),
                     .star = (adds() ? material : base)->getStarLv(),
                     .isWeapon = base->isWeapon(),
                     .better = improvementOf(*base),
                     .aid = support ? support->id : 0}
      .rate();
}

// ---- What shows

std::string CombinationBench::note(int32 place) const {
  const auto& item = _slots[size_t(place)];
  if (!item) return "";
  return place == SUPPORT ? getRString(effectOf(adds(), *item)) : getEquipAddBonus(item->star);
}

void CombinationBench::show() {
  _craftName(craftName(_craft));
  _slotList->show(
      _slots,
      {column([](const ItemRef& item) { return item ? itemIcon(*item->kind) : nullptr; }),
       column([](const ItemRef& item) { return item ? item->getDrawName() : ""; }),
       column([this](const ItemRef&, int32 place) { return note(place); }),
       column([](const ItemRef& item) { return bool(item); }),
       column([this](const ItemRef& item, int32 place) {
         return item ? "" : getRString(kTitles[place][adds()]);
       })},
      [this](const ItemRef&, ListChoice choice) {
        if (choice.action) return put(choice.row, nullptr);
        choose(choice.row);
      });
  const auto& [base, material, support] = _slots;
  const bool isReady = base && material;
  const std::string unknown = AddTextColorTag(getRString("equip_combined_unknown"), COLOR_GRAY);
  // Adding shows the material's star, growing the one after the base's: 12 becomes 13.
  _product(isReady ? base->getNameSlotMarka() + " " +
                         getEquipAddBonus(adds() ? material->star : base->star + 1)
                   : unknown);
  _rate(isReady ? fmt::format("{}%", rate()) : unknown);
  _combine->SetInteractable(isReady);
}

// ---- What it does

std::string CombinationBench::question() const {
  const auto& [base, material, support] = _slots;
  const std::string star = inRed(getEquipAddBonus(material->star));
  if (!adds())
    return fillText(getRString("equip_combined_strength_start_check") + "\n" +
                        getRString("equip_combined_strength_start_check2") + "\n" +
                        getRString("equip_combined_strength_start_check3"),
                    inRed(material->getName()));
  // A star already on the base is named along with the new one, as it will be replaced.
  return base->star
             ? getRString("star_combine_check_dialog", inRed(getEquipAddBonus(base->star)), star)
             : getRString("equip_combined_append_start_check_no_over", star);
}

Task<> CombinationBench::combineAsync() {
  // Copies, since the question can stay open for long and the slots are emptied later; wish and
  // log then speak of the same items, even once the material is used up.
  const auto [base, material, support] = _slots;
  if (!base || !material) co_return textLog().say(MSG_ERROR, "equip_combined_item_not_select");
  const char* name = craftName(_craft);
  // The question comes last, so the player isn't asked when there is no kit or an earlier wish is
  // still unanswered.
  if (kitsFor(_craft) == 0 || isStillAsked(PI_EquipAppend, PI_EquipStrengthen) ||
      !co_await agrees(question(), object(), name))
    co_return;
  const EquipSynthesizePacket wish{base->uuid, material->uuid, support ? support->uuid : 0};
  // Without this a change of the bag during the work would run followBag and give the result away.
  // open listens again.
  _listening.clear();  // how it went shows once the work is done
  // The bench may be destroyed before the work ends, hence the test. atWork calls this even if
  // nothing went out, so the slots are emptied then, too.
  const auto goOn = [self = Ref(this)] {
    if (self) self->open(self->_craft);
  };
  auto question =
      adds() ? RequestEquipAppend(wish, whileAlive()) : RequestEquipStrengthen(wish, whileAlive());
  // adds(), base and material go along as values, so tellCombination can still report when the
  // bench is gone.
  co_await atWork(std::move(question), name, name, goOn, whileAlive(), tellCombination, adds(),
                  base, material);
}

}  // namespace morva
