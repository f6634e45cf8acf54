/*
 * Runs the menu around a glass board: a bar of pages decides what can be done with crystals, and a
 * strip of tools below offers the steps that fit the moment. Taps arrive in choose(), in a tool's
 * use or in expand(), and work that asks the server goes through attempt(), which lets one thing
 * run at a time and closes with endWork(). That calls refresh(), which copies the server's state
 * into the board and the lists and draws from it. The row, the hand on the board and the busy flag
 * are shared by nearly all of this, so a step that changes them has to be followed by a redraw.
 */
#include "features/relic/menu_relic_glass.h"

#include <algorithm>
#include <functional>

#include "audio/se_manager.h"
#include "characters/player.h"
#include "features/relic/window_relic_crystal.h"
#include "features/relic/window_relic_help.h"
#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/news.h"
#include "state/relic.h"
#include "state/settings/feature_config.h"
#include "ui/menu_rows.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

const RelicGlass& serversGlass() { return customer().part<RelicGlass>(); }

// Works on a copy, so the server's bag keeps its unsound stacks. Rows count within this shortened
// list and must not be used as places in the bag.
std::vector<RelicCrystalItemPacket> soundStacks() {
  auto stacks = serversGlass().bag;
  std::erase_if(stacks, [](const auto& stack) { return !glassTables().isSound(kindOf(stack)); });
  return stacks;
}

/// Once that many missions are done.
template <int32 FeatureConfig::* missions>
bool isReached() {
  // The limit is a template argument, so each limit gets a plain function that fits
  // PageKind::isOffered. Reaching the number is enough: with a limit of 50, 50 missions count and
  // 49 do not.
  return Player::Instance()->missionsCleared >= featureConfig().*missions;
}
bool always() { return true; }

// The values are places in kTools, so both orders must change together. GAP has an entry there
// too, as its label and its usability are read like those of the others.
enum Tool : int32 {
  TURN_RIGHT,
  TURN_LEFT,
  PUT,
  CANCEL,
  OPERATE,
  UP,
  DOWN,
  LEFT,
  RIGHT,
  PLACE_BY_ITSELF,
  STORE,
  STORE_ALL,
  GAP
};

// Here the number itself is not enough: 168 missions keep the row shut, 169 open it. Without a
// player the condition fails before anything is read from it.
constexpr MenuRow::Condition kRelicGlass{[] {
                                           constexpr int32 kMissions = 168;
                                           const auto player = Player::Instance();
                                           return player && player->missionsCleared > kMissions;
                                         },
                                         "button_error_relic"_text, true};

const auto inMenus = menuRows({{.id = 53,
                                .list = CHARACTER_LIST,
                                .label = "relic_glass"_text,
                                .menu = "UI_Menu_RelicGlass",
                                .places = MenuRow::GAME,
                                .only = &kRelicGlass}});

}  // namespace

// isOffered is asked once, while the menu is being set up. Missions finished while it stands open
// add no page.
struct RelicGlassMenu::PageKind {
  const char *picture, *title;
  bool (*isOffered)();
};
// Indexed by Page, so the order must be that of the enum. The first five are offered without
// condition, which guarantees that the bar has the third place page() reads from.
const RelicGlassMenu::PageKind RelicGlassMenu::kPages[] = {
    {"type_release", "relic_glass_release"_text, always},
    {"type_equip", "relic_glass_equip"_text, always},
    {"type_unpack_equip", "relic_glass_remove_equip"_text, always},
    {"type_expansion", "relic_glass_expansion"_text, always},
    {"type_conversion", "relic_glass_conversion"_text, always},
    {"type_discoloration", "relic_glass_discoloration"_text,
     isReached<&FeatureConfig::relicGlassChangeColor>},
    {"type_transformation", "relic_glass_transformation"_text,
     isReached<&FeatureConfig::relicGlassChangeType>},
    {"type_re_seal", "relic_glass_re_seal"_text, isReached<&FeatureConfig::relicGlassReSeal>},
};

// Both functions are plain pointers, so the entries can't capture anything and get the menu handed
// in. A null use is allowed only beside an isUsable that is false, as with GAP.
struct RelicGlassMenu::ToolKind {
  const char *picture, *label;
  bool (*isUsable)(const RelicGlassMenu& menu);
  void (*use)(RelicGlassMenu& menu);

  // The step is a template argument because a capturing lambda would not turn into a function
  // pointer. y grows downwards, so up is {0, -1}.
  template <int32 x, int32 y>
  static ToolKind arrow(const char* picture, const char* label) {
    return {picture, label, [](const RelicGlassMenu& menu) { return menu._board->canStep({x, y}); },
            [](RelicGlassMenu& menu) { menu.step({x, y}); }};
  }
  template <int32 quarters>
  static ToolKind turn(const char* picture, const char* label) {
    return {picture, label, [](const RelicGlassMenu& menu) { return menu._board->canTurn(); },
            [](RelicGlassMenu& menu) { menu.turnHand(quarters); }};
  }
  // Sends the work through attempt(), so it is dropped while other work runs and the menu is
  // redrawn when it ends. Arrows and turns need neither and call the menu directly.
  template <Task<> (RelicGlassMenu::*work)()>
  static void does(RelicGlassMenu& menu) {
    menu.attempt([&menu] { return (menu.*work)(); });
  }
};
const RelicGlassMenu::ToolKind RelicGlassMenu::kTools[] = {
    ToolKind::turn<-1>("rotation_right", "relic_glass_spin_right"_text),
    ToolKind::turn<1>("rotation_left", "relic_glass_spin_left"_text),
    {"ok", "relic_glass_ok"_text,
     [](const RelicGlassMenu& menu) {
       // hasHand() has to come first, since the hand is dereferenced right after it.
       return menu.hasHand() && menu._board->fits(menu._board->hand()->crystal);
     },
     ToolKind::does<&RelicGlassMenu::put>},
    {"cancel", "relic_glass_cancel"_text, [](const RelicGlassMenu& menu) { return menu.hasHand(); },
     [](RelicGlassMenu& menu) { menu.letGo(); }},
    {"operation", "relic_glass_operation"_text,
     [](const RelicGlassMenu& menu) { return menu.mayOperate(); },
     ToolKind::does<&RelicGlassMenu::operate>},
    ToolKind::arrow<0, -1>("button_up", "relic_glass_up"_text),
    ToolKind::arrow<0, 1>("button_down", "relic_glass_down"_text),
    ToolKind::arrow<-1, 0>("button_left", "relic_glass_left"_text),
    ToolKind::arrow<1, 0>("button_right", "relic_glass_right"_text),
    {"auto", "relic_glass_auto_placement"_text,
     [](const RelicGlassMenu& menu) { return menu.mayPlaceByItself(); },
     ToolKind::does<&RelicGlassMenu::placeByItself>},
    {"storage", "relic_glass_to_storage"_text,
     [](const RelicGlassMenu& menu) { return menu.mayStore(); },
     ToolKind::does<&RelicGlassMenu::store>},
    {"button_all_pickup", "relic_glass_all_pickup"_text,
     [](const RelicGlassMenu& menu) { return !menu._board->placed().empty(); },
     [](RelicGlassMenu& menu) { menu.attempt([&menu] { return menu._work->pickUpAll(); }); }},
    {"", "", [](const RelicGlassMenu&) { return false; }, nullptr},  // GAP
};

/// What shows below, by what the player is doing.
const std::vector<int32>& RelicGlassMenu::tools() const {
  // Built once, so the returned reference stays good. GAP in kNew stands in for the one tool it
  // has fewer than kLifted: in both lists the arrows take places 5 to 8 and don't jump.
  static const std::vector<int32> kNew{CANCEL, PUT,  TURN_LEFT, TURN_RIGHT, GAP,
                                       UP,     DOWN, LEFT,      RIGHT},
      kLifted{CANCEL, STORE, PUT, TURN_LEFT, TURN_RIGHT, UP, DOWN, LEFT, RIGHT},
      kChoosing{PLACE_BY_ITSELF, OPERATE}, kRemoving{STORE, OPERATE},
      kRemovingAll{STORE, OPERATE, STORE_ALL}, kOpening{OPERATE}, kNone;
  // A hand goes before the page. Its from is set when the crystal was lifted off the glass, and
  // only then is STORE among the tools.
  if (hasHand()) return _board->hand()->from ? kLifted : kNew;
  if (page() == OPEN) return kOpening;
  if (page() == EXPANSION) return kNone;
  if (page() != REMOVE) return kChoosing;
  return featureConfig().isUseRelicGlassAllPickup == 1 ? kRemovingAll : kRemoving;
}

// ---- Pages

Task<bool> RelicGlassMenu::InitializeAsync() {
  // Has to exist before anything else here: the glass shows it, and hasHand() and refresh() read
  // it without a test.
  _board = std::make_shared<GlassBoard>(glassTables(), featureConfig().relicGlassCap);
  _glass->show(_board);
  _glass->moved = bind(this, &RelicGlassMenu::showHand);
  constexpr const char* kFrames[] = {"Outer_frame", "Decoration_frame", "Inner_frame"};
  for (size_t i = 0; i < _frames.size(); ++i) _frames[i]->texture = glassPicture(kFrames[i]);
  // The pages go in by enum order and are then rotated until OPEN is in the shown place, the
  // third. Five pages 0 1 2 3 4 become 3 4 0 1 2 after three turns. The loop ends because OPEN is
  // offered without condition.
  for (int32 page = OPEN; page <= RE_SEAL; ++page)
    if (kPages[page].isOffered()) _pages.push_back(Page(page));
  while (page() != OPEN) std::ranges::rotate(_pages, _pages.begin() + 1);
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &RelicGlassMenu::refresh));
  refresh();
  co_await UIHierarchyMenu::InitializeAsync();
  // Not awaited, so setting up doesn't wait for the server. What refresh() drew above is what the
  // client already held; the end of this work draws it again.
  attempt([this] { return _work->read(); });
  co_return true;
}

// The remainder of a negative number is negative in C++, hence the added page count: with five
// pages a way of -1 gives 4, and rotating left by 4 is one step back. The row is dropped because
// it counts in the list of the page being left.
void RelicGlassMenu::turn(int32 way) {
  if (_isBusy) return;
  if (hasHand()) _board->letGo();
  const int32 pages = int32(_pages.size());
  std::ranges::rotate(_pages, _pages.begin() + (way % pages + pages) % pages);
  _row = -1;
  _list->toStart();
  refresh();
}

// Topics follow the order of Page, so EQUIP, which is 1, opens topic 3.
void RelicGlassMenu::help() {
  constexpr int32 kFirst = 2;  // the topics before it are about no page
  CreateWindow<WindowRelicHelp>({kFirst + page()}, object());
}

// With a crystal in hand, going back only lets go of it, and during work letGo() does nothing. It
// takes an empty hand to close the menu.
void RelicGlassMenu::goBack() {
  if (hasHand()) return letGo();
  Destory();
}

// Names must keep the order of _sealed, placed() and _stacks, because _row is used as an index
// into those as well. EXPANSION gives no rows.
std::vector<std::string> RelicGlassMenu::rows() const {
  std::vector<std::string> names;
  if (page() == OPEN)
    for (const auto& item : _sealed)
      names.push_back(fmt::format("{}×{}", item->getName(), item->getHaveNum()));
  else if (page() == REMOVE)
    for (const auto& crystal : _board->placed()) names.push_back(crystalName(kindOf(crystal)));
  else if (page() != EXPANSION)
    for (const auto& stack : _stacks)
      names.push_back(fmt::format("{}×{}", crystalName(kindOf(stack)), stack.num));
  return names;
}

// A _row of -1 becomes a huge number as size_t, so the one comparison catches both no choice and a
// row past the end.
std::optional<RelicCrystalPacket> RelicGlassMenu::chosen() const {
  const auto at = [this](const auto& crystals) -> std::optional<RelicCrystalPacket> {
    if (size_t(_row) >= crystals.size()) return {};
    return kindOf(crystals[size_t(_row)]);
  };
  if (page() == OPEN || page() == EXPANSION) return {};
  return page() == REMOVE ? at(_board->placed()) : at(_stacks);
}

// ---- What may be done

bool RelicGlassMenu::mayOperate() const {
  // OPEN is judged by _sealed, since chosen() is empty there. That also makes EXPANSION false.
  // EQUIP asks the board in addition whether this crystId would be one too many.
  if (hasHand()) return false;
  if (page() == OPEN) return size_t(_row) < _sealed.size();
  const auto crystal = chosen();
  return crystal && (page() != EQUIP || !_board->isOneTooMany({.crystId = crystal->crystId}));
}

// mayConvert() has to stand first: it ensures that chosen() holds something to dereference.
bool RelicGlassMenu::mayPlaceByItself() const {
  return mayConvert() && _board->freePlace(*chosen());
}

bool RelicGlassMenu::mayConvert() const { return !hasHand() && page() != REMOVE && chosen(); }

// A crystal fresh from the bag passes as well, but tools() doesn't offer STORE for it.
bool RelicGlassMenu::mayStore() const { return hasHand() || (page() == REMOVE && chosen()); }

// Both the cell and the cost can be missing, and then nothing can grow. Points equal to the cost
// suffice: 30 points pay for a cost of 30.
bool RelicGlassMenu::mayExpand() const {
  const auto cost = glassTables().nextCost(serversGlass().size);
  return _board->nextCell() && cost && serversGlass().points >= *cost;
}

// ---- What is done

Task<> RelicGlassMenu::attempt(std::function<Task<>()> work) {
  // A call that finds the flag set leaves before rest exists, so it can't clear the flag of the
  // work under way. After that, rest runs however the work ends, also when it throws Cancelled;
  // otherwise the menu would stay busy for good. The function is kept by value, so its captures
  // last as long as the work.
  if (std::exchange(_isBusy, true)) co_return;
  _glass->setResting(true);
  const AtEnd rest([end = bind(this, &RelicGlassMenu::endWork)] { end(); });
  co_await work();
}

// The flag must fall before refresh(), which stops halfway while it is set and would leave the
// lists as they were.
void RelicGlassMenu::endWork() {
  _isBusy = false;
  _glass->setResting(false);
  refresh();
}

// Pages that deal with a crystal dereference the chosen one untested, so callers must come with a
// valid row. The crystal is copied before the first wait.
Task<> RelicGlassMenu::operate() {
  const auto crystal = chosen();
  std::optional<RelicCrystalPacket> now;
  switch (page()) {
    case OPEN:
      co_return co_await _work->open(_sealed.at(size_t(_row)));
    case EQUIP:
    case REMOVE:
      // Needs no server: the crystal only goes into the hand, and endWork() then shows it.
      co_return pickUp();
    case EXPANSION:
      co_return;
    case CONVERSION:
      co_return co_await convert(*crystal);
    case NEW_COLOR:
      now = co_await _work->recolor(*crystal);
      break;
    case NEW_TYPE:
      now = co_await _work->reshape(*crystal);
      break;
    case RE_SEAL:
      co_return co_await _work->reseal(*crystal);
  }
  // refresh() held still during the work, so the lists are read here and the row is set on the
  // changed crystal before endWork() follows it. If it isn't found, the row is the number of
  // stacks, say 4, and showRows() brings it back to 3.
  _stacks = soundStacks();
  _row = int32(std::ranges::find(_stacks, *now, kindOf<RelicCrystalItemPacket>) - _stacks.begin());
}

/// The chosen crystal, off the glass or out of the bag.
void RelicGlassMenu::pickUp() {
  // Relies on a valid row, as chosen() is dereferenced without a test.
  if (page() == REMOVE)
    _board->lift(_board->placed().at(size_t(_row)));
  else
    _board->take(*chosen());
}

// The enum gives the places in Choices, so the two must stay in step. What may be done is worked
// out once, as the window opens; the busy flag keeps refresh() from changing lists and row under
// it.
Task<> RelicGlassMenu::look() {
  enum Choice : int32 { PLACE, PLACE_IT, CONVERT };
  const auto crystal = *chosen();
  const auto choice = co_await ask<WindowRelicCrystal>(
      {.Title = kPages[page()].title,
       .Crystal = crystal,
       .Choices = {{"relic_glass_operation"_text, mayOperate()},
                   {"relic_glass_auto_placement"_text, mayPlaceByItself()},
                   {"relic_glass_conversion"_text, mayConvert()}}},
      object());
  if (choice == PLACE_IT) co_return co_await placeByItself();
  if (choice == CONVERT) co_return co_await convert(crystal);
  pickUp();
}

// look() can lead back here, so the player may go to and fro between the question and the crystal.
Task<> RelicGlassMenu::convert(RelicCrystalPacket crystal) {
  if (!co_await _work->convert(crystal)) co_await look();
}

/// The crystal belongs to the deed then, and shows where the server has it. Who gives up leaves.
Task<> RelicGlassMenu::put() {
  // Holds the board itself rather than the menu, so the hand is emptied even if the menu goes
  // first. It runs before attempt() ends, so refresh() draws the board without a hand.
  const AtEnd letGo([board = _board] { board->letGo(); });
  // A copy, because the hand may be gone by the time the server answers.
  const auto [crystal, from, at] = *_board->hand();
  const RelicCrystalMovePacket move{from.value_or(crystal), crystal.x, crystal.y, crystal.rotation};
  // A lifted crystal put back exactly where it was asks nothing of the server. One from the bag
  // has an empty from, which is unequal to any crystal, so it is sent.
  if (from != crystal) {
    const auto granted = co_await _work->insist<ResultPacket>(
        [=] { return from ? RequestRelicMove(move) : RequestRelicSet(crystal); });
    if (!granted) co_return Destory();
  }
}

// The place is looked up once and kept, so asking again after a refusal names the same one.
// Without a free place nothing happens.
Task<> RelicGlassMenu::placeByItself() {
  const auto place = _board->freePlace(*chosen());
  if (place && !co_await _work->insist<ResultPacket>([=] { return RequestRelicSet(*place); }))
    Destory();
}

// Takes the crystal from the hand if there is one, else from the chosen row. It stores the place
// it was lifted from, not where it was dragged since. With an empty from nothing is sent and the
// hand is just let go.
Task<> RelicGlassMenu::store() {
  const AtEnd letGo([board = _board] { board->letGo(); });
  const auto& hand = _board->hand();
  const auto crystal = hand ? hand->from : _board->placed().at(size_t(_row));
  if (crystal && !co_await _work->insist<ResultPacket>([=] { return RequestRelicUnset(*crystal); }))
    co_return Destory();
}

// During work the hand belongs to put() or store(), which let go of it themselves.
void RelicGlassMenu::letGo() {
  if (_isBusy) return;
  _board->letGo();
  refresh();
}

// An arrow is a drag by one whole cell. Only the hand changes, so showHand() is enough and the
// lists aren't read again.
void RelicGlassMenu::step(GlassCell way) {
  _board->drag({float(way.x), float(way.y)});
  showHand();
}

void RelicGlassMenu::turnHand(int32 quarters) {
  _board->turn(quarters);
  showHand();
}

void RelicGlassMenu::expand() {
  if (mayExpand()) attempt([this] { return open(*_board->nextCell()); });
}

// The cell is passed by value, since growing the board moves nextCell() on. An exception from
// unlock() skips everything below, so no effect shows for a cell that wasn't granted.
Task<> RelicGlassMenu::open(GlassCell cell) {
  constexpr int32 kSound = 16;
  constexpr double kEach = .15;
  co_await _work->unlock();
  for (const auto* picture : {"unlockEffect1", "unlockEffect2"}) {
    _glass->mark(cell, glassPicture(picture));
    if (auto sounds = SEManager::Instance()) sounds->PlaySystemSE(kSound);
    co_await seconds(kEach, whileAlive());
  }
  _glass->mark({});
  // refresh() leaves the board alone while the menu is busy, so the new size is set by hand here.
  // Without this the old glass would still show during the flash.
  _board->set(serversGlass().size, serversGlass().placed);
  co_await _work->flash(.15f, .9f);
}

void RelicGlassMenu::changeJob() {
  attempt([this] { return _work->changeJob(); });
}

// ---- What shows

void RelicGlassMenu::onStep() {
  // The job is compared at every step. refresh() notes the new one in _shownJob, so a change leads
  // to one redraw.
  if (Player::Instance()->getRelicGlassJobType() != _shownJob) refresh();
}

/// The same one stays chosen; where it is gone, the next one.
void RelicGlassMenu::readLists() {
  // Where the key isn't found, _row is left as it is: with row 2 of A B C D and C gone, it now
  // means D. If the last one went, showRows() moves the row up. A row of -1 stays -1.
  const auto follow = [this](const auto& before, const auto& now, auto key) {
    if (size_t(_row) >= before.size()) return;
    const auto same = std::ranges::find(now, std::invoke(key, before[size_t(_row)]), key);
    if (same != now.end()) _row = int32(same - now.begin());
  };
  // Copied before set() replaces what is placed, since follow() needs the old list to know what
  // was chosen.
  const auto placed = _board->placed();
  _board->set(serversGlass().size, serversGlass().placed);
  const auto sealed =
      std::exchange(_sealed, customer().part<ItemBag>().getItemData(ItemDB::TYPE_RELIC_CRYSTA));
  // Stacks are matched by kind and not as a whole, so a stack that went from 3 to 2 is still
  // found.
  const auto stacks = std::exchange(_stacks, soundStacks());
  if (page() == OPEN)
    follow(sealed, _sealed, &Item::uuid);
  else if (page() == REMOVE)
    follow(placed, _board->placed(), std::identity());
  else
    follow(stacks, _stacks, kindOf<RelicCrystalItemPacket>);
}

/// While something is done, all stays as it was.
void RelicGlassMenu::refresh() {
  constexpr const char* kJobPictures[] = {"", "rod", "sword"};
  // Done ahead of the busy test, so a change of job shows during work too. If _shownJob were set
  // after it, onStep() would call refresh() at every step until the work ended.
  _shownJob = Player::Instance()->getRelicGlassJobType();
  _board->setJob(_shownJob);
  _job->object().setActive(_shownJob != 0);
  _jobPicture->texture = _shownJob ? glassPicture(kJobPictures[_shownJob % 3]) : nullptr;
  if (_isBusy) return;

  readLists();
  const auto& glass = serversGlass();

  // With more pictures than pages the bar starts over: with five pages the sixth picture shows the
  // first page again.
  for (size_t i = 0; i < _pagePictures.size(); ++i)
    _pagePictures[i]->texture = glassPicture(kPages[_pages[i % _pages.size()]].picture);
  _pageTitle(kPages[page()].title);
  _points(getRString("relic_glass_points"_text, glass.points));
  // Without a next cell or a cost the glass can't grow, and the texts say so. The cost is
  // dereferenced only where canGrow holds.
  const auto cost = glassTables().nextCost(glass.size);
  const bool canGrow = _board->nextCell() && cost;
  _expansionText(canGrow ? "relic_glass_other_info_unlock"_text
                         : "relic_glass_other_info_unlock_cap"_text);
  _expansionCost(canGrow ? getRString("relic_glass_cost"_text, *cost, glass.points)
                         : getRString("relic_glass_unlock_point_none"_text));
  _expand->SetInteractable(mayExpand());
  showHand();
}

/// The one in hand, or what the player could take.
void RelicGlassMenu::showHand() {
  // Exactly one of the three panels shows: the status with a crystal in hand, else the expansion
  // on its page, else the list.
  const bool isExpansion = page() == EXPANSION;
  _isStatusShown(hasHand());
  _isListShown(!hasHand() && !isExpansion);
  _isExpansionShown(!hasHand() && isExpansion);
  _glass->mark(!hasHand() && isExpansion ? _board->nextCell() : std::nullopt);
  if (hasHand())
    _status->show(*_board), _glass->choose({});
  else
    showRows();
  _tools->show(tools(),
               {column([](int32 tool) { return tool != GAP; }), column([](int32 tool) {
                  return tool == GAP ? nullptr : glassPicture(kTools[tool].picture);
                }),
                column([](int32 tool) { return kTools[tool].label; }),
                column([this](int32 tool) { return !kTools[tool].isUsable(*this); })},
               [this](int32 tool) {
                 // Asked again at the tap, because the strip was drawn earlier and work may have
                 // begun since.
                 if (!_isBusy && kTools[tool].isUsable(*this)) kTools[tool].use(*this);
               });
}

// Keeps the row inside the list: four names allow at most 3, and an empty list gives -1, which
// means none. The size is made signed before 1 is taken off, or an empty list would give a huge
// number.
void RelicGlassMenu::showRows() {
  const auto names = rows();
  _row = std::min(_row, int32(names.size()) - 1);
  const auto crystal = chosen();
  _preview->object().setActive(crystal.has_value());
  if (crystal) _preview->showCrystal(*crystal);
  // Only on REMOVE does the row count the placed crystals; elsewhere it would point at an
  // unrelated one.
  _glass->choose(page() == REMOVE && crystal ? std::optional(_board->placed()[size_t(_row)])
                                             : std::nullopt);
  _list->show(names,
              {column([](const std::string& name) { return name; }),
               column([this](auto&, int32 row) { return row == _row; })},
              [this](auto&, ListChoice choice) { choose(choice.row); });
}

/// The second tap does what the page is for.
void RelicGlassMenu::choose(int32 row) {
  // Exchange returns the row from before: with row 1 chosen, a tap on 3 only marks it, and another
  // tap on 3 acts. EQUIP and REMOVE show the crystal with its choices first, the other pages go
  // straight to operate().
  if (_isBusy) return;
  if (std::exchange(_row, row) != row) return showHand();
  const bool looks = page() == EQUIP || page() == REMOVE;
  attempt([=, this] { return looks ? look() : operate(); });
}

}  // namespace morva
