/*
 * Shows a pet on its own stage, with its values, and runs what the player picks for it from a
 * table of deeds. Deeds go through run, which hides the page, marks the menu as busy and shows
 * everything anew afterwards. While it is not busy, onStep compares PetCare's record with the copy
 * shown last and repaints on a difference. The menu closes itself when the pet is no longer found.
 * Feeding can also start from a menu row, without this menu, and leads here when the guest then
 * wants to stay.
 */
#include "island/pet_care/pet_menu.h"

#include "bridge/connection.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "island/pet_care/falling_food.h"
#include "island/pet_care/pet_flows.h"
#include "island/pet_care/window_pet_feeding.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "state/pet_skills.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/widgets/gauges.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using namespace PetFlows;

// The position in the table is the hunger value, so the order must not change.
constexpr struct {
  const char* name;
  uint32 color;
} kHungers[] = {{"pet_hungry_satiety"_text, 0xFFFFEB04},
                {"pet_hungry_normal"_text, 0xFFFFFFFF},
                {"pet_hungry_hungry"_text, 0xFF00FFFF},
                {"pet_hungry_fasting"_text, 0xFFFF0000}};

/// What nobody knows counts as the first.
template <class Row, size_t size>
const Row& rowOf(const Row (&rows)[size], int32 index) {
  // The cast turns a negative index into a huge one, so one comparison catches both ends: -1 and 4
  // both give the first of four rows.
  return rows[size_t(index) < size ? size_t(index) : 0];
}

class IslandPetMainMenu : public UIHierarchyMenu {
 public:
  // To be set before InitializeAsync looks it up. It changes when the guest is befriended.
  int32 pet = PetCare::kGuest;

  Task<bool> InitializeAsync() override;
  void turnPage() { _showsStatus = !_showsStatus, show(); }
  /// What the player has begun with the pet comes to its end first.
  void goBack() {
    if (!_isBusy) Destory();
  }

  MEMBERS(IslandPetMainMenu, UIHierarchyMenu, _page, _choices, _deeds, _statuses, _information,
          _abilities, _tame, _turn, _name, _level, _love, _stamina, _skill, _training, _hunger,
          _loveBar, _staminaBar, _pageText, _food, turnPage, goBack)

 protected:
  void onStep() override;
  void onDestroy() override {
    // The show ends before the menu's own parts are taken down.
    _show.reset();
    UIHierarchyMenu::onDestroy();
  }

 private:
  struct Deed;
  static const Deed kDeeds[];

  void show();
  void showStatuses(const PetBaseIslandStatusPacket& shown);
  Task<> run(Task<> (IslandPetMainMenu::*deed)());
  Task<> begin();
  Task<> eat();
  Task<> court();
  Task<> drop(Color food);
  Task<> merge();
  Task<> sayFarewell();
  template <Task<> (*flow)(int32, Owner)>
  Task<> let() {
    // Gives a free flow the form of a member function, so that kDeeds can hold flows and the
    // menu's own deeds alike.
    return flow(pet, object());
  }

  Ref<OpacityGroup> _page, _choices, _information, _abilities;
  std::vector<Ref<SceneObject>> _tame;  // what nobody knows of a guest
  Ref<ButtonExpansion> _turn;
  Ref<ListScroll> _deeds, _statuses;
  UIEvent<std::string> _name, _level, _love, _stamina, _skill, _training, _pageText;
  Ref<Label> _hunger;
  UIEvent<float> _loveBar, _staminaBar;
  Ref<FallingFood> _food;
  std::optional<PetShow> _show;
  Ref<StagedPet> _figure;
  // A copy and not a pointer, so that onStep can tell when PetCare's record has changed.
  IslandPetStatusPacket _shown;
  std::optional<int32> _marked;  // the deed that was tapped last
  bool _showsStatus = false, _isBusy = false;
};

struct IslandPetMainMenu::Deed {
  const char* label;
  Task<> (IslandPetMainMenu::*run)();
  // Rows in kDeeds that leave this out are for pets that are not wild.
  enum { BOTH, TAME, WILD } whose = TAME;
};
// A deed's place here is its number, which _marked remembers.
const IslandPetMainMenu::Deed IslandPetMainMenu::kDeeds[] = {
    {"isl_pet_menu_food"_text, &IslandPetMainMenu::eat, Deed::BOTH},
    {"isl_pet_menu_training"_text, &IslandPetMainMenu::let<train>},
    {"isl_pet_menu_mix"_text, &IslandPetMainMenu::merge},
    {"isl_pet_menu_learn"_text, &IslandPetMainMenu::let<learn>},
    {"isl_pet_menu_forgot"_text, &IslandPetMainMenu::let<forget>},
    {"isl_pet_menu_rename"_text, &IslandPetMainMenu::let<rename>},
    {"isl_pet_menu_faraway"_text, &IslandPetMainMenu::sayFarewell},
    {"isl_pet_menu_expel"_text, &IslandPetMainMenu::sayFarewell, Deed::WILD},
};

// An unknown pet fails here, before a stage is built. The figure has to exist before show, which
// changes it.
Task<bool> IslandPetMainMenu::InitializeAsync() {
  const auto* shown = petCare().find(pet);
  if (!shown) co_return false;
  _show.emplace();
  _figure = _show->add(shown->status.status);
  show();
  // Not awaited: the menu opens without waiting for the questions that begin may ask.
  begin();
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

/// One without a name gets it first, or stays alone. In a house it only shows.
Task<> IslandPetMainMenu::begin() {
  if (petCare().find(pet)->status.type & PetBaseIslandStatusPacket::HUT) co_return;
  // Looks the pet up at each call, since the second call has to see what the renaming has done.
  const auto isNameless = [this] {
    const auto* shown = petCare().find(pet);
    return shown && !isWild(*shown) && shown->status.status.name.empty();
  };
  if (isNameless()) {
    co_await run(&IslandPetMainMenu::let<rename>);
    if (isNameless()) co_return Destory();
  }
  if (pet == PetCare::kGuest && petCare().isWooed) co_await run(&IslandPetMainMenu::court);
  if (NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_MYINVIT)
    co_await tell(
        GetLocalizeStringByKeys(
            {"islandmode_is_invit"_text, "cant_pet_breed"_text, "login_edit_mode"_text}, "\n"),
        object());
}

/// The server may have agreed to something after the player has gone on.
void IslandPetMainMenu::onStep() {
  // While a deed runs, changes wait: run calls show at its end.
  if (_isBusy || !_figure) return;
  const auto* now = petCare().find(pet);
  if (!now || *now != _shown) show();
}

void IslandPetMainMenu::show() {
  constexpr float kMost = 1000;
  const auto* shown = petCare().find(pet);
  if (!shown) return Destory();
  // The names below refer to this copy, which also becomes what onStep compares with.
  _shown = *shown;
  const auto& [status, flag, hunger, appetite] = _shown;
  const bool isGuest = isWild(*shown);
  _figure->change(status.status);
  _name(status.status.name);
  _level(isGuest ? getRString("wild_pet_name"_text) : fmt::format("Lv:{}", status.status.lv));
  _love(std::to_string(status.status.love)), _loveBar(float(status.status.love) / kMost);
  _stamina(std::to_string(status.stamina)), _staminaBar(float(status.stamina) / kMost);
  _skill(petSkillName(status.status.skill).value_or("----"));
  _training(PetGrowth::trainingOf(status).name);
  const auto& [hungerName, color] = rowOf(kHungers, hunger);
  _hunger->setText(getRString(hungerName));
  // A guest at that hunger value is shown in white instead of the table's color.
  _hunger->setColor(Color::argb(isGuest && hunger == WildPetStatus::HUNGER ? COLOR_WHITE : color));
  for (auto& part : _tame) part->setActive(!isGuest);
  _turn->object().setActive(!isGuest);
  _information->show(!_showsStatus);
  _abilities->show(_showsStatus);
  _pageText(_showsStatus ? "to_pet_status"_text : "to_pet_ability"_text);
  if (_showsStatus) showStatuses(status);

  // In a house, or outside the edit scene, the list stays empty and its panel is hidden. Otherwise
  // a guest gets food and expel, and any other pet gets food and the six rows marked TAME.
  std::vector<const Deed*> deeds;
  const bool isInHouse = status.type & PetBaseIslandStatusPacket::HUT;
  if (!isInHouse && NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT)
    for (const auto& deed : kDeeds)
      if (deed.whose == Deed::BOTH || (deed.whose == Deed::WILD) == isGuest) deeds.push_back(&deed);
  _choices->show(!deeds.empty());
  // Counted in kDeeds and not in the filtered list, so a mark keeps its deed when the list gets
  // other rows.
  const auto numberOf = [](const Deed* deed) { return int32(deed - kDeeds); };
  _deeds->show(deeds,
               {column([](const Deed* deed) { return getRString(deed->label); }),
                column([=, this](const Deed* deed) { return numberOf(deed) == _marked; })},
               [=, this](const Deed* deed) {
                 const int32 number = numberOf(deed);
                 // The first tap marks, a second on the same deed runs it. After 1, a tap on 3
                 // moves the mark, and another on 3 starts it. The mark stays afterwards.
                 if (std::exchange(_marked, number) == number) run(deed->run);
               });
}

void IslandPetMainMenu::showStatuses(const PetBaseIslandStatusPacket& shown) {
  struct Row {
    const char* name;
    int32 nature, trained;
    float experience;

    // Parts of the bar. What it has by nature never fills it.
    float natural() const { return float(std::min(nature, 155)) / 255; }
    // Nature is capped at 155 of 255 and negative training adds nothing. Nature 200 with 51
    // trained gives 155/255 + 51/255, about 0.81.
    float whole() const { return natural() + float(std::max(trained, 0)) / 255; }
  };
  const auto nature = naturalStatuses(shown.status.id, shown.status.lv, shown.status._base),
             trained = trainedStatuses(shown.status);
  std::vector<Row> rows;
  for (size_t i = 0; i < nature.size(); ++i) {
    // Where no experience is needed the bar is full, which also avoids dividing by zero. Below
    // zero training it runs backwards: at -2 with 0.3 of the way done it shows 0.7.
    const auto needed = float(PetGrowth::neededExperience(trained[i]));
    const float part = needed ? float(PetGrowth::experience(shown, PetStatus(i))) / needed : 1;
    rows.push_back({kPetStatusNames[i], nature[i], trained[i], trained[i] < 0 ? 1 - part : part});
  }
  _statuses->show(rows,
                  {column([](const Row& row) { return row.name; }), column(&Row::nature),
                   column([](const Row& row) { return fmt::format("{:+}", row.trained); }),
                   column([](const Row& row) { return std::max(row.nature + row.trained, 0); }),
                   column(&Row::natural), column(&Row::whole), column(&Row::experience)});
}

/// The pet alone is to be seen meanwhile.
Task<> IslandPetMainMenu::run(Task<> (IslandPetMainMenu::*deed)()) {
  // A deed may close the menu, as merge and sayFarewell do. This reference is then empty, and no
  // member may be touched after the wait.
  const Ref self(this);
  const Undisturbed together(object());
  _page->show(false);
  _isBusy = true;
  try {
    co_await (this->*deed)();
  } catch (const Cancelled&) {  // a window was closed
  }
  if (!self) co_return;
  _isBusy = false;
  _page->show(true);
  show();
}

Task<> IslandPetMainMenu::eat() {
  // drop runs inside serve, before the answer is looked at. If the player cancels the meal, the
  // exception skips court as well.
  co_await serve(pet, [this](Color food) { return drop(food); }, object());
  co_await court();
}

/// A guest that stays is another pet from then on.
Task<> IslandPetMainMenu::court() {
  // From here on the menu works with the number befriend gives, and run's final show already looks
  // that one up.
  if (pet == PetCare::kGuest && isWooed()) pet = co_await befriend(object());
}

/// Beside the pet.
Task<> IslandPetMainMenu::drop(Color food) {
  co_await _food->fall({130, 540}, {130, -160}, /*seconds=*/1.05f, food);
  // The food goes when it has landed, before the effect flashes up.
  _food->vanish();
  co_await PetShow::flash(PetShow::EATEN);
}

Task<> IslandPetMainMenu::merge() {
  const int32 mate = co_await chooseMate(pet, object());
  // 0 means that no mate was chosen. The figure is hidden while synthesize runs and comes back if
  // that gives false. Otherwise the menu closes.
  if (mate == 0) co_return;
  _figure->SetVisibility(false);
  if (co_await synthesize(pet, mate, object())) co_return Destory();
  _figure->SetVisibility(true);
}

Task<> IslandPetMainMenu::sayFarewell() {
  if (co_await farewell(pet, _figure, object())) Destory();
}

Task<> feedOne() {
  const Owner owner = IslandPetManager::Instance()->object();
  // Held to the end of the coroutine, so it covers the choice as well as the meal.
  const IslandPetManager::Busy busy;
  const int32 pet = co_await ask<WindowPetFeeding>({}, owner);
  co_await feed(pet, owner);
  // The new menu's begin finds the guest wooed and goes on to court it, which is why there must be
  // room.
  if (pet == PetCare::kGuest && petCare().isWooed && petCare().hasRoom()) openPetMenu(pet);
}

const auto inMenus = menuRows({{.id = 57,
                                .list = ISLAND_SETTING_LIST,
                                .label = "island_pet_feed"_text,
                                .places = MenuRow::ISLAND,
                                .act = openFeeding,
                                .only = &kOnOwnIsland}});

}  // namespace

void openPetMenu(int32 pet) {
  MenuCreater::CreateMenuAsync("UI_Menu_IslandPetMainMenu", {}, [pet](UIHierarchyMenu& menu) {
    // The cast is not checked, so the menu created under this name has to be an IslandPetMainMenu.
    static_cast<IslandPetMainMenu&>(menu).pet = pet;
  });
}

bool openFeeding() {
  // Not awaited: the row's action returns at once while the feeding goes on.
  feedOne();
  return true;
}

}  // namespace morva
