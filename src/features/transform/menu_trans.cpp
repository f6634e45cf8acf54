// What the player can turn into: a list, one of them in detail, and how they get faster.
#include "engine/draw/texture.h"
#include "features/transform/synthesis.h"
#include "foundation/localized_text.h"
#include "gfx/archives/archived_picture.h"
#include "net/requests/transform.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

// The index is a kind's rank, and the word is part of the picture's name: rank 2 leads to
// "grade_silver".
constexpr const char* kGrades[] = {"rainbow", "bronze", "silver", "gold", "platinum"};

// Each way to sort gives an int32, so that one comparison in showList() serves them all. A mark
// counts as 1 or 0, which puts marked pieces last when the order is ascending.
constexpr struct SortKind {
  const char* name;
  int32 (*value)(const TransformItem&);
} kShapeSorts[] = {
    {"transform_menu_sort_id"_text, [](const TransformItem& one) { return one.kind->itemID; }},
    {"transform_menu_sort_rare"_text, [](const TransformItem& one) { return one.kind->rank; }},
    {"transform_menu_sort_speed"_text, [](const TransformItem& one) { return one.speed(); }},
    {"transform_menu_sort_favorite"_text,
     [](const TransformItem& one) { return int32(one.isFavorite); }},
};

// The same sentence goes to the log and, through _outcome, to the page, so both agree.
std::string outcomeOf(const TransformSynthesis& plan, const TransformCompositePacketRes& made) {
  const bool isDone = made.resultCode == TransformCompositePacketRes::SUCCESS;
  return getRString(isDone ? "transform_synthesis_success"_text : "transform_synthesis_false"_text,
                    plan.base->name());
}

// Gets the plan as it was sent, with the old base and all materials, since the menu's own plan may
// have changed by the time of the answer.
void tellOutcome(const TransformCompositePacketRes& made, const TransformSynthesis& plan) {
  const std::string name = plan.base->name();
  const bool isDone = made.resultCode == TransformCompositePacketRes::SUCCESS;
  textLog().SetLog(isDone ? MSG_INFO : MSG_ERROR, outcomeOf(plan, made));
  // Without a known piece in the answer there is no kind to look up, and the materials aren't
  // listed either.
  if (!made.isKnown()) return;
  const auto kind = transformKind(made.after.transformItemID);
  // Whether it was about rank or speed follows from the plan, not from the answer. The speed told
  // is the kind's plus the level: 30 and level 5 make 35.
  if (isDone)
    textLog().SetLog(
        MSG_INFO,
        plan.rankUp() > 0
            ? getRString("transform_synthesis_rankup"_text, name, getRString(rankName(kind->rank)))
            : getRString("transform_synthesis_speedup"_text, name, kind->speed + made.after.lv));
  // These are listed after a failure as well as after a success.
  for (const auto& piece : plan.materials)
    if (piece) textLog().say(MSG_INFO, "transform_synthesis_consumption"_text, piece->name());
}

class MenuTrans : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // The pieces have to be read first, because turnTo() draws the current page from them. If the
    // piece in detail is gone, turnTo() shows the list instead.
    onChange(RECIEVED::DATA_FROM_SERVER_TRANSFORM_ITEM_LIST).add(_listening, [this] {
      readPieces();
      turnTo(_page);
    });
    readPieces();
    turnTo(MAIN);
    // The condition holds while at least one place for materials is filled; a base alone doesn't
    // count.
    _planning.emplace(object(), [this] {
      return std::ranges::any_of(_plan.materials, [](const auto& piece) { return bool(piece); });
    });
    return UIHierarchyMenu::InitializeAsync();
  }

  // Detail leads back to the list. A list that was opened to choose something leads back to the
  // synthesis, and everything else to the main page, where turnTo() empties the plan.
  void goBack() {
    if (_page == MAIN) return Destory();
    if (_page == DETAIL) return turnTo(LIST);
    // Going back undoes what was chosen since the list opened; decide() leaves without this and so
    // keeps it.
    if (_page == LIST && _choice != BROWSE) _plan = _before;
    turnTo(_page == LIST && _choice != BROWSE ? SYNTHESIS : MAIN);
  }

  // The list
  void browse() { choose(BROWSE); }
  void sort() {
    // Starts over after the last: with four ways, 3 is followed by 0.
    _sort = (_sort + 1) % std::size(kShapeSorts);
    showList();
  }
  void turnOrder() {
    _isDescending = !_isDescending;
    showList();
  }
  void chooseMaterials() { choose(MATERIALS); }
  /// What was chosen counts.
  void decide() { turnTo(SYNTHESIS); }
  // A single place is emptied and the synthesis shown again. For several materials, all places are
  // emptied and the list stays open to choose anew.
  void dropChoice() {
    if (_choice == BASE) _plan.base = nullptr;
    if (_choice == MATERIAL) _plan.materials[_place] = nullptr;
    if (_choice != MATERIALS) return turnTo(SYNTHESIS);
    _plan.materials = {};
    showList();
  }

  // One of them
  void transform() {
    // The base is there because turnTo() doesn't open the detail page without one.
    useTransformItem(_plan.base->key);
    Destory();
  }
  Task<> markFavorite() {
    // These are copies, since _plan.base may be replaced or emptied when new data comes in during
    // the wait.
    const auto [kind, key, wasFavorite] = *_plan.base;
    const auto answer = co_await awaited(RequestTransformFavorite(key, !wasFavorite, whileAlive()));
    if (!answer) co_return;
    if (answer->resultCode != 0) {
      textLog().say(MSG_ERROR, "server_refused"_text);
      co_return;
    }
    // Reading the pieces looks for the base by its old mark and may find another piece or none. So
    // the base is sought once more, with the mark that it has now.
    readPieces();
    _plan.base = find(key, !wasFavorite);
    turnTo(DETAIL);
  }
  void improve() {
    // The piece in detail already is the plan's base, so the synthesis page opens with it in
    // place.
    if (const char* refusal = TransformSynthesis::cantImprove(*_plan.base))
      refuse("transform_menu_synthesis"_text, refusal);
    else
      turnTo(SYNTHESIS);
  }

  // Several become one
  void openSynthesis() { turnTo(SYNTHESIS); }
  // Asks the player, sends the plan and shows what came of it. There are two waits, and the plan
  // can change during both: the first is followed by a comparison, the second works with a copy.
  Task<> synthesize() {
    const char* question = _plan.question();
    if (!question || isStillAsked(PI_TransformComposite)) co_return;
    // The player agrees to certain numbers. If a list from the server takes a piece out of the
    // plan while the question is open, they differ: two silver ones of level 0 promise 80, one
    // only 40, and nothing is sent.
    const auto promise = [this] { return std::pair(_plan.rankUp(), _plan.levelUp()); };
    const auto promised = promise();
    if (!co_await agrees(question, object(), "transform_menu_synthesis"_text) ||
        isOutdated(promise() != promised))
      co_return;
    // What is sent, logged and shown has to be one and the same plan, whatever happens to _plan
    // meanwhile.
    const auto plan = _plan;
    const auto made = co_await awaited(
        RequestTransformSynthesis(plan.wish(), whileAlive()).tells(tellOutcome, plan));
    if (made.isLate) co_return;
    _outcome = outcomeOf(plan, *made);
    readPieces();
    // The new plan has the resulting piece as its base and no materials, so the player can go on
    // with it. It is sought with the old base's mark first. If the piece isn't known, the plan
    // stays as readPieces() left it.
    if (made->isKnown()) _plan = {.base = find(made->after, plan.base->isFavorite)};
    turnTo(SYNTHESIS);
  }

  MEMBERS(MenuTrans, UIHierarchyMenu, _pages, _list, _slots, _sortName, _orderName, _name, _rank,
          _speed, _description, _useName, _favoriteName, _forecast, _picture, _canUse,
          _canSynthesize, _isChoosing, goBack, browse, sort, turnOrder, chooseMaterials, decide,
          dropChoice, transform, markFavorite, improve, openSynthesis, synthesize)

 private:
  // The numbers are places in _pages, so both have to keep the same order.
  enum Page { MAIN, LIST, DETAIL, SYNTHESIS };
  enum Choice { BROWSE, BASE, MATERIAL, MATERIALS };  // what for

  // transformItems() makes new objects each time, and pieces are compared by pointer. Both plans
  // must therefore be moved to the new ones, or nothing in them would be found in the list any
  // more.
  void readPieces() {
    _pieces = transformItems();
    _plan = _plan.among(_pieces);
    _before = _before.among(_pieces);
  }

  /// With that mark, or, if there is none, with the other.
  TransformItemRef find(const TransformItemKeyPacket& key, bool isFavorite) const {
    // A piece with the wrong mark is kept only until one with the right mark comes; after that,
    // found stays. Null if no piece has the key.
    TransformItemRef found;
    for (const auto& piece : _pieces)
      if (piece->key == key && (!found || found->isFavorite != isFavorite)) found = piece;
    return found;
  }

  // Every change of page goes through here, and turning to the current page draws it again. The
  // main page forgets the plan and the last outcome.
  void turnTo(Page page) {
    if (page == DETAIL && !_plan.base) page = LIST;  // it is gone
    _page = page;
    for (size_t i = 0; i < _pages.size(); ++i) _pages[i]->setActive(i == size_t(page));
    if (page == MAIN) _plan = {}, _outcome = "";
    if (page == LIST) showList();
    if (page == DETAIL) showDetail();
    if (page == SYNTHESIS) showSynthesis();
  }

  // _choice and _before are set before the page turns: showList() asks what the choice is for, and
  // goBack() needs the plan from before the first tap.
  void choose(Choice what) {
    _choice = what;
    _before = _plan;
    turnTo(LIST);
    _list->toStart();
  }

  void refuse(const char* title, const char* why) {
    ask<WindowConfirm>({.TitleText = title, .MessageText = why, .ButtonText = "yes"}, object());
  }

  // ---- The list

  std::shared_ptr<Texture> picture(const std::string& name) {
    // Each picture is loaded at its first use and kept under its name. An entry that is still null
    // is tried again the next time.
    auto& known = _pictures[name];
    if (!known) known = archivedPicture("transform/transform_icon.zip", name + ".png");
    return known;
  }
  std::shared_ptr<Texture> iconOf(const TransformItemRef& piece) {
    return piece ? picture(fmt::format("transform_icon_{}", piece->kind->model)) : nullptr;
  }
  std::shared_ptr<Texture> gradeOf(const TransformItemRef& piece) {
    // An empty place gets a number just past the table and so no picture. The same goes for a rank
    // outside of it, as a negative one becomes huge in size_t.
    const auto rank = piece ? size_t(piece->kind->rank) : std::size(kGrades);
    return rank < std::size(kGrades) ? picture(fmt::format("grade_{}", kGrades[rank])) : nullptr;
  }

  using IsSo = std::function<bool(const TransformItemRef&)>;
  // Used for the list and for the places of the synthesis. The latter can be empty, so each column
  // has to cope with a null piece.
  std::vector<ListColumn<TransformItemRef>> columns(IsSo isChosen, IsSo isOpen) {
    return {column([this](const TransformItemRef& piece) { return iconOf(piece); }),
            column([this](const TransformItemRef& piece) { return gradeOf(piece); }),
            column([](const TransformItemRef& piece) {
              return piece ? piece->name() : getRString("trans_not_select"_text);
            }),
            column([](const TransformItemRef& piece) {
              return piece && !piece->isMaterial()
                         ? getRString("transform_menu_move_speed"_text, piece->speed())
                         : "";
            }),
            column([](const TransformItemRef& piece) { return piece && piece->isFavorite; }),
            column(std::move(isChosen)),
            column([isOpen = std::move(isOpen)](const TransformItemRef& piece) {
              return isOpen(piece) ? 1.f : .4f;
            })};
  }

  // Compares pointers, so of two equal pieces only the one that was tapped is chosen.
  bool isChosen(const TransformItemRef& piece) const {
    switch (_choice) {
      case BASE:
        return piece == _plan.base;
      case MATERIAL:
        return piece == _plan.materials[_place];
      case MATERIALS:
        return _plan.find(piece).has_value();
      default:
        return false;
    }
  }
  /// Null if it can be taken, or left again.
  const char* refusalOf(const TransformItemRef& piece) const {
    // What is chosen comes first, so that it can be put back even if the rules below would refuse
    // it now.
    if (_choice == BROWSE || isChosen(piece)) return nullptr;
    if (_choice == BASE) return _plan.cantBeBase(piece);
    if (const char* refusal = _plan.cantBeMaterial(piece)) return refusal;
    // The place's own piece was let through above, so a piece that is found here lies in another
    // place.
    if (_choice == MATERIAL)
      return _plan.find(piece) ? "transform_synthesis_select_resorce"_text : nullptr;
    // Null marks a free place; when all five are taken, no more can be added.
    return std::ranges::count(_plan.materials, nullptr) ? nullptr
                                                        : "transform_synthesis_max_select"_text;
  }

  void showList() {
    // A copy is sorted, so _pieces keeps its order. Equal pieces stay in that order in both
    // directions, since descending uses another comparison and doesn't reverse the result.
    auto sorted = _pieces;
    std::ranges::stable_sort(sorted, [&](const auto& a, const auto& b) {
      const int32 first = kShapeSorts[_sort].value(*a), second = kShapeSorts[_sort].value(*b);
      return _isDescending ? first > second : first < second;
    });
    _list->show(sorted,
                columns([this](const TransformItemRef& piece) { return isChosen(piece); },
                        [this](const TransformItemRef& piece) { return !refusalOf(piece); }),
                bind(this, &MenuTrans::take));
    _sortName(kShapeSorts[_sort].name);
    _orderName(_isDescending ? "transform_list_descending_order"_text
                             : "transform_list_ascending_order"_text);
    _isChoosing(_choice != BROWSE);
  }

  void take(TransformItemRef piece) {
    // After this check, a piece that isn't chosen yet is sure to find a free place below.
    if (const char* refusal = refusalOf(piece)) return refuse("transform_item_menu"_text, refusal);
    const bool wasChosen = isChosen(piece);
    // A tap puts a piece into the first free place or takes it out again. With A, none, B in the
    // first three places, C goes into the second; a tap on A then empties the first. The list
    // stays open for more.
    if (_choice == MATERIALS) {
      *std::ranges::find(_plan.materials, wasChosen ? piece : nullptr) =
          wasChosen ? nullptr : piece;
      return;
    }
    (_choice == MATERIAL ? _plan.materials[_place] : _plan.base) = wasChosen ? nullptr : piece;
    turnTo(_choice == BROWSE ? DETAIL : SYNTHESIS);
  }

  // ---- One of them

  void showDetail() {
    const auto& piece = *_plan.base;
    _name(piece.name());
    _rank(getRString(rankName(piece.kind->rank)));
    _speed(piece.isMaterial() ? "" : getRString("transform_menu_move_speed"_text, piece.speed()));
    _description(piece.kind->description());
    _picture(iconOf(_plan.base));
    // One button serves both, as useTransformItem() turns the player back if the piece is worn.
    _useName(isWorn(piece.key) ? "transform_release"_text : "transform_item_menu"_text);
    _favoriteName(piece.isFavorite ? "transform_menu_unmark"_text : "transform_menu_mark"_text);
    _canUse(piece.kind->rank != 0);
  }

  // ---- Several become one

  void showSynthesis() {
    // Row 0 is the base, and rows 1 to 5 are the materials, with empty places among them.
    std::vector<TransformItemRef> slots{_plan.base};
    slots.insert(slots.end(), _plan.materials.begin(), _plan.materials.end());
    _slots->show(slots,
                 columns([](const TransformItemRef&) { return false; },
                         [](const TransformItemRef& piece) { return bool(piece); }),
                 [this](const TransformItemRef&, ListChoice slot) {
                   // Row 3 is place 2 among the materials. For the base, row 0 would give -1, so
                   // it is held at 0, where it isn't used.
                   _place = size_t(std::max(slot.row - 1, 0));
                   choose(slot.row == 0 ? BASE : MATERIAL);
                 });
    // At most one of them is above zero: rank counts only at the top speed, speed only below it.
    const int32 forRank = _plan.rankUp(), forSpeed = _plan.levelUp();
    // After a synthesis the plan has no materials, so the last outcome shows here until new ones
    // make a plan possible.
    _forecast(!_plan.isPossible() ? _outcome
              : forRank > 0       ? getRString("transform_menu_success_rankup"_text, forRank)
              : forSpeed > 0      ? getRString("transform_menu_success_speed"_text, forSpeed)
                                  : "");
    _canSynthesize(_plan.question() != nullptr);
  }

  std::vector<Ref<SceneObject>> _pages;
  Ref<ListScroll> _list, _slots;
  UIEvent<std::string> _sortName, _orderName, _name, _rank, _speed, _description, _useName,
      _favoriteName, _forecast;
  UIEvent<std::shared_ptr<Texture>> _picture;
  UIEvent<bool> _canUse, _canSynthesize, _isChoosing;

  std::vector<TransformItemRef> _pieces;
  TransformSynthesis _plan, _before;  // as it is, and as it was before the list opened
  std::string _outcome;               // of the last synthesis
  Page _page = MAIN;
  Choice _choice = BROWSE;
  // _place counts the materials from 0, without the base; _sort is an index into kShapeSorts.
  size_t _place = 0, _sort = 0;
  bool _isDescending = false;
  std::map<std::string, std::shared_ptr<Texture>> _pictures;
  std::optional<Undisturbed> _planning;
};

const auto inMenus =
    menuRows({{50, CHARACTER_LIST, "transform_item_menu"_text, "UI_Menu_Trans", MenuRow::GAME}});

}  // namespace
}  // namespace morva
