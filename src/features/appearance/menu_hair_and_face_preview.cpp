// Hair styles, hair colours and faces that the player has as items: the first tap tries one on, a
// second one uses it.
#include "characters/player.h"
#include "characters/player_avater_view.h"
#include "characters/preview_head.h"
#include "features/item/item_manager.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/text.h"
#include "net/requests/billing.h"
#include "state/avatar.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// By PreviewHeadData::TYPE.
constexpr struct LookKind {
  const char *name, *current;
  // Points to the member, not to a value, so each read through ownFigure() gives what the
  // character has at that moment.
  int16 PersonaFigure::* own;
} kLookKinds[] = {
    {"appearance_hair"_text, "appearance_current_hair"_text, &PersonaFigure::hairType},
    {"appearance_hair_color"_text, "appearance_current_hair_color"_text, &PersonaFigure::hairColor},
    {"appearance_face"_text, "appearance_current_face"_text, &PersonaFigure::faceType},
};

struct LookItem {
  ItemRef item;
  PreviewHeadData look;
};

const PersonaFigure& ownFigure() { return *customer().part<MorvaAvatar>().figure; }

/// The last line is what can't be taken back.
std::string question(const Item& item) {
  // A text without a line break is a single line, which then turns red as a whole.
  auto lines = splitAt(
      getRString("appearance_confirm_dialog"_text, item.getName(), item.getHaveNum()), "\n");
  lines.back() = AddTextColorTag(lines.back(), COLOR_RED);
  return fmt::format("{}", fmt::join(lines, "\n"));
}

// Everything on the screen is drawn by show() from _kind, _pick, _owned and the premium box, so
// whatever changes one of these calls it afterwards. The look tried on lives only in the figure's
// avatar; the customer's own figure is read but not written here, which is why reset can go back
// to it.
class MenuHairAndFacePreview : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    constexpr double kPatience = 30;
    // Must be there before readItems, which keeps only the items found in this table.
    _table = ReadItemTypeData();
    // The answer's value isn't looked at: the menu opens in either case, and show() tells from the
    // box's items whether there was one.
    co_await awaited(RequestPremiumBox(kPatience, whileAlive()));
    onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &MenuHairAndFacePreview::readItems));
    readItems();
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }

  void turn(int32 way) {
    constexpr int32 kCount = int32(std::size(kLookKinds));
    // Adding kCount keeps the sum from going negative for a step back: from 0 with way -1 it is (0
    // - 1 + 3) % 3 = 2, the last kind.
    _kind = (_kind + way + kCount) % kCount;
    // The choice belongs to the list that is being left.
    _pick = {};
    show();
    _list->toStart();
  }

  void reset() {
    _pick = {};
    for (int32 kind = 0; kind < int32(std::size(kLookKinds)); ++kind)
      tryOn(kind, ownFigure().*kLookKinds[kind].own);
    // Once, after all kinds are back to the character's own.
    _figure->rebuild();
    show();
  }

  MEMBERS(MenuHairAndFacePreview, UIHierarchyMenu, _figure, _list, _name, _current, _nothing,
          _isEmpty, turn, reset)

 private:
  void readItems() {
    auto& manager = *ItemManager::Instance();
    manager.getChargeItemListFromNative();
    auto items = customer().part<ItemBag>().getItemMenuData(ItemBag::MENU_USE,
                                                            ItemBag::MENU_FILTER_IDUNIQUE);
    // Appended behind the bag's items, which gives _owned its order; the list of charge items is
    // fetched above for this.
    std::ranges::copy(manager.chargeItem, std::back_inserter(items));
    _owned.clear();
    for (const auto& item : items) {
      // An item that isn't in the table has no look to try on and is left out of the menu.
      const auto look = std::ranges::find(_table, item->id, &PreviewHeadData::itemID);
      if (look != _table.end()) _owned.push_back({item, *look});
    }
    // Before show(), which reads the choice for the name and for the marks in the list.
    _pick.follow(items);
    show();
  }

  /// What the character has now; nobody knows a name for some of it.
  std::string currentName() const {
    // Hair numbers are compared by the figure they lead to, so the name is found by either number;
    // colours and faces are compared as they are.
    const auto shown = [this](int32 look) {  // hair has two numbers for the same
      return _kind == PreviewHeadData::TYPE_HAIR ? _figure->PlayerAvatar->hairFigure(look) : look;
    };
    const auto same = std::ranges::find_if(_table, [&](const PreviewHeadData& look) {
      return look.type == _kind && shown(look.dataID) == shown(ownFigure().*kLookKinds[_kind].own);
    });
    // Empty when no row of the table fits; show() then leaves the whole line out.
    return same == _table.end() ? "" : GetItemData(same->itemID)->name;
  }

  void show() {
    const auto kind = getRString(kLookKinds[_kind].name);
    auto shown =
        _owned | std::views::filter([this](auto& look) { return look.look.type == _kind; });
    _name(kind);
    // The item being tried on goes before what the character has.
    const auto current = _pick ? _pick.chosen()->getName() : currentName();
    _current(current.empty() ? "" : getRString(kLookKinds[_kind].current, current));
    // Without the box's items nobody can say that the player has none, so the text speaks of the
    // missing answer instead.
    _nothing(customer().part<PremiumBox>().items ? getRString("do_not_have", kind)
                                                 : getRString("timeouted_signal"));
    _isEmpty(shown.empty());
    _list->show(shown,
                {column([](const LookItem& look) { return look.item->getName(); }),
                 column([this](const LookItem& look) { return _pick.isChosen(look.item); }),
                 column([this](const LookItem& look) {
                   const auto count = std::to_string(look.item->getHaveNum());
                   // The chosen row offers the use along with the count, since the next tap on it
                   // uses the item.
                   return _pick.isChosen(look.item) ? getRString("appearance_use"_text, count)
                                                    : count;
                 })},
                bind(this, &MenuHairAndFacePreview::choose));
  }

  // Changes only the avatar's values. Callers rebuild the figure afterwards, so reset can set all
  // kinds and rebuild once.
  void tryOn(int32 kind, int32 look) {
    auto& avatar = *_figure->PlayerAvatar;
    if (kind == PreviewHeadData::TYPE_HAIR) avatar.setHairType(look);
    if (kind == PreviewHeadData::TYPE_HAIRCOLOR) avatar.m_hairBmp = look;
    if (kind == PreviewHeadData::TYPE_FACE) avatar.m_faceBmp = look;
  }

  void choose(const LookItem& look) {
    // The task is let go, so this returns while use may still wait for the player's answer.
    if (_pick.tap(look.item)) return void(use(look.item));
    tryOn(look.look.type, look.look.dataID);
    _figure->rebuild();
    show();
  }

  /// Whatever becomes of it, the menu closes, unless the player has gone on.
  Task<> use(ItemRef item) {
    auto& items = *ItemManager::Instance();
    // Items with a uuid are used through the item manager and share the player's delay; those
    // without one go through billing, where this delay isn't asked for.
    if (item->uuid && Player::Instance()->itemDelay.left > 0)
      co_return textLog().say(MSG_ERROR, "not_reused"_text);
    // An item whose use is still under way isn't asked about again. If the player declines, the
    // menu stays open with the look tried on.
    if ((item->uuid ? items.isStillUsed(item->id) : isStillAsked(PI_BillingWithdraw)) ||
        !co_await agrees(question(*item), object(), "appearance_used_check"))
      co_return;
    if (item->uuid) {
      // Looked at again, because the choice may be gone or the delay running by the time the
      // player has agreed. The item is then kept, but the menu still closes.
      if (!isOutdated(!_pick || Player::Instance()->itemDelay.left > 0)) items.useItem(item->uuid);
    } else if (!items.useModoki(*item)) {
      const auto tell = [](const ResultPacket& answer, const std::string& name) {
        // 0 is success; every other result is told as a refusal, with the item's name.
        const bool isUsed = answer.result == 0;
        textLog().say(
            isUsed ? MSG_ITEM : MSG_ERROR,
            isUsed ? "appearance_format_use_charge_item"_text : "premium_item_refused"_text, name);
      };
      const auto answer = co_await awaited(
          RequestBillingUse(item->id, 1, whileAlive()).tells(tell, item->getName()));
      // A late answer leaves the menu as it is; one in time closes it, even a refusal.
      if (answer.isLate) co_return;
    }
    Destory();
  }

  Ref<PlayerAvaterView> _figure;
  Ref<ListScroll> _list;
  UIEvent<std::string> _name, _current, _nothing;
  UIEvent<bool> _isEmpty;
  std::vector<PreviewHeadData> _table;
  std::vector<LookItem> _owned;  // of the bag, then of the box
  // Both the row of kLookKinds and the type that looks are compared with, so the two must keep the
  // same order.
  int32 _kind = 0;
  ItemPick _pick;
};

const auto inMenus =
    menuRows({{48, CHARACTER_LIST, "hair_and_face"_text, "UI_Menu_HairAndFacePreview"}});

}  // namespace
}  // namespace morva
