/*
 * Shows the owner one place after another and lets the owner put land there, clear it, set the
 * entrances or move there. What is on view hangs on _shown: look() changes the scene to that
 * place, and show() then sets texts and buttons to match. Putting and clearing share settle(),
 * which waits for the verdict and, after a yes, reads the lists anew and looks again. _from
 * remembers where the menu was opened and _isChanged whether the scene has been replaced since,
 * and leave() needs both to choose between closing and a move.
 */
#include "island/visit/menu_island_login_select.h"

#include "bridge/connection.h"
#include "characters/vicinage_manager.h"
#include "foundation/localized_text.h"
#include "island/inventory/window_island_item_menu.h"
#include "island/land/island_area_manager.h"
#include "island/things/close_up.h"
#include "island/things/island_layout.h"
#include "island/things/island_object_manager.h"
#include "island/visit/enter.h"
#include "net/requests/island.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/island.h"
#include "ui/awaited.h"
#include "ui/menu_rows.h"
#include "ui/windows/ask.h"
#include "ui/windows/island_words.h"

namespace morva {
namespace {

using IslandWords::isDone;

constexpr int32 kPlaces = IslandAreaManager::kPlaces;

// Takes for granted that there is an area manager. Code that may run without one, like
// isOutdoors() and clears(), asks Instance() itself and checks it.
IslandAreaManager& places() { return *IslandAreaManager::Instance(); }
bool isOwner() { return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT; }

std::string nameIn(int32 place) {
  const auto land = FindIslandItemData(places().itemIn(place));
  return land ? land->name : "";
}
bool isLand(int32 place) { return IslandAreaManager::isLand(places().itemIn(place)); }
// An item of 0 is an empty place, so it is neither land nor house; whatever else isn't land counts
// as a house.
bool isHouse(int32 place) { return places().itemIn(place) != 0 && !isLand(place); }

/// Who comes in there.
std::string comers(int32 place) {
  // One number holds both entrances: the guests' place in the hundreds, the owner's in the last
  // two digits. With 301, guests come in at place 3 and the owner at place 1.
  const int32 starts = customer().part<IslandState>().islands.invite;
  const std::string guests = starts / 100 == place ? getRString("island_invite_mode_oth"_text) : "",
                    owner = starts % 100 == place ? getRString("island_invite_mode_my"_text) : "";
  return guests + (guests.empty() || owner.empty() ? "" : "    ") + owner;
}

/// All of the land that is shown.
CloseUp::View fromAbove() {
  constexpr int32 kSmallLand = 50001;
  constexpr float kHeight = 200, kTilt = 3.f / 32;
  // The middle of the land along both sides. The upper point lies a little off it, at z = 64 *
  // 35/32 = 70, or 35 on the small land, so that the view isn't straight down.
  const float middle = places().getItemID() == kSmallLand ? 32 : 64;
  return {{middle, kHeight, middle * (1 + kTilt)},
          {middle, places().ground.getHeight(middle, middle), middle}};
}

// Without an area manager there is no house to be in, so that counts as outdoors.
bool isOutdoors() {
  const auto area = IslandAreaManager::Instance();
  return !area || !area->isInHouse();
}
constexpr MenuRow::Condition kOutdoors{isOutdoors, "only_outdoors"_text};
const auto inMenus = menuRows({{.id = 36,
                                .list = ISLAND_MOVE_LIST,
                                .label = "island_sub_another"_text,
                                .menu = "UI_Menu_IslandLoginSelect",
                                .places = MenuRow::ISLAND,
                                .only = &kOutdoors}});

}  // namespace

Task<bool> MenuIslandLoginSelect::InitializeAsync() {
  // Comes before all else, while the player's things still stand: the first look() disposes of
  // them.
  co_await answered(IslandLayout::saveAloud(whileAlive()));
  _from = _shown = places().islandNo();
  _edits(isOwner());
  showStarts(false);
  offerStarts();
  _sight = std::make_shared<CloseUp>(nullptr, fromAbove());
  show();
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

// ---- Looking about

void MenuIslandLoginSelect::look(int32 place) {
  // exchange() hands back the old value, so only the first look takes the player away and disposes
  // of the objects. The flag stays set, and from then on leave() has to move.
  if (!std::exchange(_isChanged, true)) {
    _away.emplace(object());
    IslandObjectManager::Instance()->Dispose();
  }
  if (auto people = VicinageManager::Instance()) people->ClearList();
  _shown = place;
  places().MoveIndexMap(place);
  if (!isLand(place)) places().look.setBackColor(0, 0, 0, 255);
  // fromAbove() asks the manager for the land's size and the height of its ground, so this has to
  // follow MoveIndexMap().
  _sight->move(fromAbove());
  show();
}

// Places count from 1, the remainder from 0. With four places, a step of 1 from place 4 gives (3 +
// 4 + 1) % 4 + 1 = 1, and -1 from place 1 gives (0 + 4 - 1) % 4 + 1 = 4. Adding kPlaces keeps a
// step back from turning negative.
void MenuIslandLoginSelect::turn(int32 step) { look((_shown - 1 + kPlaces + step) % kPlaces + 1); }

void MenuIslandLoginSelect::show() {
  const std::string name = nameIn(_shown);
  _heading(fmt::format("{}  {}", _shown, name.empty() ? getRString("empty") : name));
  _hint(isHouse(_shown) ? getRString("area_use_house"_text) : comers(_shown));
  _put->SetInteractable(!isHouse(_shown));
  // The first place can't be cleared, nor the one that the menu was opened at, nor one without
  // land.
  _clear->SetInteractable(_shown != 1 && _shown != _from && isLand(_shown));
  _go->SetInteractable(isLand(_shown));
}

Task<> MenuIslandLoginSelect::move(int32 place) {
  const UntilAnswered block;
  NativeConnection::tellWhyNot(co_await NativeConnection::moveToIsland(place, whileAlive()),
                               object());
}

Task<> MenuIslandLoginSelect::go() {
  if (co_await agrees(getRString("island_move_this_island"_text, nameIn(_shown)), object(), ""))
    co_await move(_shown);
}

Task<> MenuIslandLoginSelect::leave() {
  // Nothing else was looked at, so the player's island still stands and closing is enough.
  // Otherwise a no keeps the menu open, and a yes moves back to _from, or to place 1 if no land
  // lies at _from.
  if (!_isChanged) co_return Destory();
  if (co_await agrees(getRString("island_move_back_island"_text), object(), ""))
    co_await move(isLand(_from) ? _from : 1);
}

void MenuIslandLoginSelect::back() {
  if (_choosesStarts)
    showStarts(false);
  else
    leave();
}

// ---- What lies there

namespace {

/// By what the server says to it.
const char* refusalOf(int32 result, const char* otherwise) {
  // Null means that the server agreed, so there is nothing to tell. Results other than 0, 2 and 3
  // get the words that the caller brings.
  return result == 0   ? nullptr
         : result == 2 ? "island_bag_no_space"_text
         : result == 3 ? "island_error_put_house"_text
                       : otherwise;
}

/// What stood there is in the bag. Who has closed the menu meanwhile may be there still.
std::function<void()> clears(int32 place, Ref<SceneObject> menu) {
  // Copies what it needs, because it may run after the menu is gone. The stored layout is
  // forgotten first, so that standAsStored() doesn't bring the old things back. With the menu
  // still open nothing is restored here, since settle() shows the place anew.
  return [=] {
    IslandLayout::forget(place);
    const auto area = IslandAreaManager::Instance();
    if (!menu && area && area->islandNo() == place) IslandLayout::standAsStored();
  };
}

}  // namespace

/// Says why not, if so. What was refused changed nothing. A late yes shows, too.
Task<> MenuIslandLoginSelect::settle(Deed<Verdict<IslandAddPacketRes>> deed, const char* failure) {
  // An answer in time is handled below, a later one by the lambda, which first checks that the
  // menu still exists. A late refusal is passed over in silence.
  const auto answer = co_await answeredInTime(
      std::move(deed), [self = Ref(this)](const Verdict<IslandAddPacketRes>& late) {
        if (self && late->result == 0) self->readAnew();
      });
  if (!answer) co_return;
  const int32 result = (*answer)->result;
  if (const char* refusal = refusalOf(result, failure)) tell(refusal, object());
  if (result == 0) co_await readAnew();
}

/// The island that lay there is to be had again.
Task<> MenuIslandLoginSelect::readAnew() {
  co_await RequestIslandPaidItems(whileAlive());
  if (!co_await RequestIslandList(whileAlive())) IslandWords::tellSilence(object());
  // offerStarts() sets both steppers back to what is stored, so it waits while the owner is
  // choosing there.
  if (!_choosesStarts) offerStarts();
  // Counts as looking about even if the place is the same, so after a change the menu is left by a
  // move.
  look(_shown);
}

/// Who doesn't want one after all, or can't use it yet, chooses another.
Task<int32> MenuIslandLoginSelect::chooseIsland() {
  using Setting = IslandInventorySetting;
  // Only a yes ends the loop with an item. Sealed land, for anybody but a game master, and a no
  // both lead back to the choice.
  for (;;) {
    const auto chosen = co_await ask<WindowIslandItemMenu>(
        {.Setting = {.categories = {IslandCategory::LANDS},
                     .commands = {Setting::PUT},
                     .heading = "island_please_select_put_island"_text}},
        object());
    const Item& land = *chosen[0];
    if (land.isSeal() && !isGameMaster()) {
      co_await tell("island_not_using_item"_text, object());
      continue;
    }
    const std::string question =
        isLand(_shown) ? getRString("island_AtoB"_text, nameIn(_shown), land.getName()) + "\n" +
                             getRString("island_change_set_island"_text)
                       : getRString("island_AtoB_put"_text, _shown, land.getName()) + "\n" +
                             getRString("island_are_you_put"_text);
    if (co_await agrees(question, object(), "")) co_return land.id;
  }
}

Task<> MenuIslandLoginSelect::putIsland() {
  const int32 land = co_await chooseIsland();
  co_await settle(SendIslandAdd(_shown, land, clears(_shown, object()), whileAlive())
                      .named("island_login_put"_text),
                  "server_refused"_text);
}

Task<> MenuIslandLoginSelect::clearPlace() {
  if (!co_await agrees(getRString("island_move_init_this_island"_text, _shown) + "\n" +
                           getRString("island_move_pick_obj_all"_text),
                       object(), ""))
    co_return;
  co_await settle(SendIslandDestruction(_shown, clears(_shown, object()), whileAlive())
                      .named("island_login_clear"_text),
                  "island_init_miss"_text);
}

// ---- Where one comes in

/// Nobody comes in where no island is.
void MenuIslandLoginSelect::offerStarts() {
  _entrances.clear();
  std::vector<std::string> names;
  for (int32 place = 1; place <= kPlaces; ++place) {
    // _entrances and names grow together, as saveStarts() finds the place by the index of the
    // chosen name. With land in 1 and 3 only, index 1 means place 3.
    if (place != 1 && !isLand(place)) continue;  // the first is always there
    _entrances.push_back(place);
    names.push_back(fmt::format("{}  {}", place, nameIn(place)));
  }
  const int32 starts = customer().part<IslandState>().islands.invite;
  const auto indexOf = [&](int32 place) {
    return int32(std::ranges::find(_entrances, place) - _entrances.begin());
  };
  _own->offer(names, indexOf(starts % 100));
  _guests->offer(names, indexOf(starts / 100));
}

Task<> MenuIslandLoginSelect::saveStarts() {
  const auto startOf = [&](const ChoiceStepper& choice) {
    return _entrances[size_t(choice.chosen())];
  };
  // Packs the two as comers() takes them apart: guests at 2 and the owner at 4 make 2 * 100 + 4 =
  // 204.
  const int32 starts = startOf(*_guests) * 100 + startOf(*_own);
  // After a refusal the panel stays open with the choice as it was.
  if (!co_await isDone(SendIslandFirstLogin(starts, whileAlive()), object())) co_return;
  offerStarts();
  showStarts(false);
  show();
}

}  // namespace morva
