// Who sits on the player's shoulders and walks behind: places, the mascots that fit there, and what
// the player wants to see of all of them.
#include "characters/player_avater_view.h"
#include "features/mascot/mascot_avater_view.h"
#include "features/mascot/mascot_manager.h"
#include "features/mascot/settings.h"
#include "foundation/localized_text.h"
#include "net/requests/mascot.h"
#include "state/customer.h"
#include "state/mascot.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

// All pages work on one _wish. Choosing a place leads to the mascots that fit it; put writes the
// choice into _wish, has MascotManager show it at once and returns to the places. The server hears
// of it only through tellServer, when the menu pauses or closes, so several changes go out as one
// list.
class MenuMascot : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // Filled before the first page turns up, since showPlaces reads it.
    _wish = customer().part<OwnMascots>().wanted();
    turnTo(PLACES);
    return UIHierarchyMenu::InitializeAsync();
  }

  /// However it closes, what was changed holds.
  void onDestroy() override {
    tellServer();
    UIHierarchyMenu::onDestroy();
  }
  /// The link may be gone before the menu closes.
  void onPause() override { tellServer(); }

  void onLateStep() override {
    // These copies belong to the menu and not to MascotManager, whose update doesn't move them;
    // without this they wouldn't keep to the figure.
    for (const auto& mascot : _worn) mascot->standBeside(_person->PlayerAvatar);
  }

  void goBack() {
    // Going back from the mascots drops what was picked and leaves _wish alone; from the options
    // it also sends the settings.
    if (_page == PLACES) return Destory();
    if (_page == OPTIONS) NativeConnection::SendMascotSetting();
    turnTo(PLACES);
  }

  void setOptions() { turnTo(OPTIONS); }

  /// The first row leaves the place empty.
  Task<> put() {
    // Nothing picked differs from mascot 0 picked: the first ends here, the second empties the
    // place.
    if (!_picked) co_return;
    UnitMascotInformationEquipPacket one{.mascotID = _picked->mascotID};
    // For mascot 0 no number is asked. Any answer below 1 leaves the wish as it was.
    if (one.mascotID && (one.equipNum = co_await askHowMany(*_picked)) < 1) co_return;
    _wish.place[size_t(_place)] = one;
    _isChanged = true;
    // Has to come before turnTo, because the places page copies the mascots that MascotManager
    // holds by then.
    MascotManager::Instance()->equip(_wish);
    turnTo(PLACES);
  }

  MEMBERS(MenuMascot, UIHierarchyMenu, _places, _mascots, _person, _mascot, _placeName, _comment,
          _canPut, _pages, goBack, setOptions, put)

 private:
  enum Page { PLACES, MASCOTS, OPTIONS };
  using Owned = MascotEquipableNumPacketUnit;

  void turnTo(Page page) {
    _page = page;
    // The number of a Page is its index in _pages, so both must keep the same order.
    for (size_t i = 0; i < _pages.size(); ++i) _pages[i]->setActive(i == size_t(page));
    if (page == PLACES) showPlaces();
    if (page == MASCOTS) showMascots();
  }

  void showPlaces() {
    showPerson();
    _places->show(std::views::iota(0, MascotPlace::kPlaces),
                  {column([](int32 place) { return kMascotPlaces[size_t(place)].name; }),
                   column([this](int32 place) { return describe(_wish.place[size_t(place)]); })},
                  [this](int32 place) {
                    _place = place;
                    turnTo(MASCOTS);
                  });
  }

  /// The player, with copies of the mascots that they have.
  void showPerson() {
    // The copies come from own() and not from _wish, so the figure shows what equip let through,
    // without mascots that aren't owned. The earlier copies are disposed of first, or they would
    // pile up each time the page opens.
    _person->showPlayer();
    for (const auto& mascot : std::exchange(_worn, {})) mascot->Dispose();
    for (const auto& mascot : MascotManager::Instance()->own())
      if (mascot) {
        auto& copy = Mascot::create(mascot->kind, mascot->place, _person->stand());
        copy.object().setLayer(_person->stand().layer(), true);
        _worn.push_back(copy);
      }
  }

  static std::string describe(const UnitMascotInformationEquipPacket& one) {
    if (!one.mascotID) return getRString("mascot_equip_none"_text);
    return fmt::format("{} ×{}", mascotKind(one.mascotID)->name, one.equipNum);
  }

  void showMascots() {
    // Starts with one blank entry, whose mascotID of 0 makes it the row for removing.
    std::vector<Owned> fitting{{}};
    for (const auto& one : customer().part<OwnMascots>().owned)
      if (mascotKind(one.mascotID)->fits(_place)) fitting.push_back(one);
    _placeName(getRString(kMascotPlaces[size_t(_place)].name));
    // Forgets the choice made for another place, so that a first tap here can't put anything.
    pick(std::nullopt);
    _mascots->show(
        fitting,
        {column([](const Owned& one) {
           return one.mascotID ? mascotKind(one.mascotID)->name
                               : getRString("mascot_equip_remove"_text);
         }),
         column([this](const Owned& one) { return _picked && one.mascotID == _picked->mascotID; }),
         column(
             [](const Owned& one) { return one.mascotID ? std::to_string(one.mascotNum) : ""; })},
        [this](const Owned& one) {
          // The first tap on a row picks it and a second tap on the same row puts it.
          if (_picked && _picked->mascotID == one.mascotID)
            put();
          else
            pick(one);
        });
    _mascots->toStart();
  }

  // Without a value nothing is chosen and the button is off. With mascot 0 there is no kind to
  // show either, but the button is on, for removing is a choice too.
  void pick(std::optional<Owned> one) {
    _picked = one;
    const auto kind = one && one->mascotID ? mascotKind(one->mascotID) : nullptr;
    _mascot->show(kind);
    _comment(kind ? kind->comment : "");
    _canPut(one.has_value());
  }

  /// As many as don't sit elsewhere.
  Task<int32> askHowMany(Owned one) {
    // With 5 owned, 3 of them in other places and 4 allowed in one, 2 are free, so the window
    // offers 1 to 2. What sits in this place isn't taken off, because the new number replaces it.
    // If none are free, both ends are 0 and put changes nothing.
    const int32 most = customer().part<OwnMascots>().mostInPlace;
    int32 free = one.mascotNum;
    for (int32 place = 0; place < MascotPlace::kPlaces; ++place)
      if (const auto& other = _wish.place[size_t(place)];
          place != _place && other.mascotID == one.mascotID)
        free -= other.equipNum;
    const int32 least = free > 0;
    return ask<WindowInputNumber>({.WindowTitle = "mascot_select_equip_num"_text,
                                   .Message = getRString("mascot_equip_able_max"_text, most),
                                   .Current = least,
                                   .Min = least,
                                   .Max = std::clamp(free, 0, most),
                                   .EnterButtonText = "mascot_equip_confirm_yes"_text,
                                   .CancelButtonText = "mascot_equip_confirm_no"_text},
                                  object());
  }

  void tellServer() {
    // goBack has already sent the settings when the player left the options that way; this is for
    // a menu that pauses or closes while they are open. The wish goes out whole, so sending it
    // again after a pause tells the server the same state.
    if (_page == OPTIONS) NativeConnection::SendMascotSetting();
    if (_isChanged) SendEquipMascotList(_wish);
  }

  Ref<ListScroll> _places, _mascots;
  Ref<PlayerAvaterView> _person;
  std::vector<Ref<Mascot>> _worn;  // as the player's figure shows them
  Ref<MascotAvaterView> _mascot;
  UIEvent<std::string> _placeName, _comment;
  UIEvent<bool> _canPut;
  std::vector<Ref<SceneObject>> _pages;
  MascotInformationEquipPacket _wish;
  bool _isChanged = false;  // by the player
  Page _page = PLACES;
  int32 _place = 0;
  std::optional<Owned> _picked;  // mascot 0 is none
};

const auto inMenus = menuRows({{46, CHARACTER_LIST, "mascot_string"_text, "UI_Menu_Mascot"}});

}  // namespace
}  // namespace morva
