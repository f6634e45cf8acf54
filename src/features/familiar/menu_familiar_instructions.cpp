// What the player's familiars are told to do, in six rules for each kind: the player sees them,
// moves them about, and makes each out of four parts.
#include "battle/familiar_ai.h"
#include "features/familiar/window_familiar_detailed_information.h"
#include "features/familiar/window_familiar_edit_confirm.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "skills/rules/book.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/own_files.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/undisturbed.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {
namespace {

using FamiliarData::choicesOf, FamiliarData::FamiliarAI, FamiliarData::Part;

// A part's number is the index into these names, so their order has to follow the values of Part.
// kRuleParts sets the order of the rows that the player sees.
constexpr const char* kRulePartNames[] = {"condition_target"_text, "condition"_text,
                                          "action_target"_text, "action"_text};
constexpr Part kRuleParts[] = {Part::ConditionTarget, Part::Condition, Part::ActionTarget,
                               Part::Action};

// A part's value is a row of choicesOf(part). While it has none, the part's own name stands there:
// a rule without an action reads as the text of "action".
std::string describePart(const FamiliarAI& rule, Part part) {
  const auto& value = rule.parts[size_t(part)];
  return getRString(value ? choicesOf(part)[size_t(*value)] : kRulePartNames[size_t(part)]);
}

// An erased rule gets this name, and save() takes it as the sign that the player hasn't named the
// rule.
std::string unnamed() { return getRString("ai_default_name_unregistered"); }

// The menu has two faces: the lists of familiars and rules, and the page of one rule. _edited
// tells which is up: it holds a copy of the rule while its page is open and is empty otherwise.
// Changes go to that copy, and only save() brings it back among the familiar's rules.
class MenuFamiliarInstructions : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    for (const auto& skill : SkillManager::getAllSkillData())
      if (FamiliarData::takesPresets(skill->m_skillID)) _familiars.push_back(*skill);
    // Something is unsaved only while a copy is open and differs from the rule it came from. The
    // copy is tested first, as without one _rule may be kNone, which is no index.
    _begun.emplace(object(), [this] { return _edited && *_edited != rules()[size_t(_rule)]; });
    showList();
    return UIHierarchyMenu::InitializeAsync();
  }

  /// What isn't saved is gone.
  void goBack() {
    // From a rule's page this leads back to the lists, where showList() drops the copy; from the
    // lists it closes the menu.
    if (_edited)
      showList();
    else
      Destory();
  }

  Task<> rename() {
    constexpr int32 kShort = 8, kLong = 16;
    const bool isJapanese = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN;
    const auto name =
        co_await ask<WindowInputField>({.Title = "edit",
                                        .Message = _edited->name,
                                        .Placeholder = "touch_and_input_txt",
                                        .EnterButtonText = "determine",
                                        .CancelButtonText = "cancel",
                                        .CharacterLimit = isJapanese ? kShort : kLong},
                                       object());
    // The copy is looked for again after the wait, as it may have been dropped while the window
    // was open. No answer or an empty one leaves the old name.
    if (!name || name->empty() || !_edited) co_return;
    _edited->name = *name;
    showEdited();
  }

  void save() {
    if (!_edited || !_edited->isValidityAI()) return;
    // A rule that still has the default name is called after its row, counted from 1: row 0 gets
    // the text of "ai" and a 1.
    if (_edited->name == unnamed()) _edited->name = getRString("ai") + std::to_string(_rule + 1);
    // The rules are stored as a whole set, so the one goes into a copy of them all. If storing
    // fails, the page stays open with what the player has changed.
    auto changed = rules();
    changed[size_t(_rule)] = *_edited;
    if (store(changed)) showList();
  }

  MEMBERS(MenuFamiliarInstructions, UIHierarchyMenu, _familiarList, _ruleList, _partList,
          _choiceList, _comment, _familiarName, _ruleName, _partName, _showsList, _showsEdited,
          _canSave, goBack, rename, save)

 private:
  static constexpr int32 kNone = -1;

  // This hands out a reference, so whoever changes rules takes a copy first and gives that to
  // store().
  const FamiliarAIData::Rules& rules() const {
    return familiarAIData().getFamiliarAIList(_familiar, /*needsOne=*/true);
  }
  bool store(const FamiliarAIData::Rules& changed) const {
    return isStored([&] { familiarAIData().setFamiliarAIList(_familiar, changed); }, object());
  }

  // ---- Who they are, and their rules

  void showList() {
    // The copy goes first: goBack() and the draft's test both read from it whether a rule is open.
    _edited.reset();
    _showsEdited(false);
    _showsList(true);
    _familiarList->show(_familiars,
                        {column(&Skill::m_skillName), column([this](const Skill& skill) {
                           return skill.m_skillID == _familiar;
                         })},
                        [this](const Skill& skill) { chooseFamiliar(skill.m_skillID); });
    showRules();
  }

  /// The second tap tells more of it.
  void chooseFamiliar(int32 skill) {
    if (skill == _familiar) {
      CreateWindow<WindowFamiliarDetailedInformation>({skill}, object());
      return;
    }
    _familiar = skill;
    // Both are rows among the former familiar's rules. Kept, they would mark rows of the new one,
    // and the next tap could exchange two of its rules.
    _rule = _moved = kNone;
    showRules();
  }

  void showRules() {
    const auto lines = describeFamiliar(_familiar);
    // Of the familiar's description only the first line stands here; the window that the second
    // tap opens tells the rest.
    _comment(!_familiar ? getRString("unit_is_not_selected") : lines.empty() ? "" : lines[0]);
    std::vector<FamiliarAI> all;
    // Without a familiar, 0, the rules aren't asked for, and the list is shown empty.
    if (_familiar) all.assign(rules().begin(), rules().end());
    const auto number = [](const FamiliarAI&, int32 row) { return row + 1; };
    _ruleList->show(
        all,
        {column(&FamiliarAI::name),
         column([this](const FamiliarAI&, int32 row) { return row == _rule; }), column(number),
         column([this](const FamiliarAI&, int32 row) { return buttonOf(row); })},
        [this](const FamiliarAI&, ListChoice choice) {
          // Action 0 chooses the rule; any other counts as the button for changing places.
          if (choice.action == 0)
            chooseRule(choice.row);
          else
            move(choice.row);
        });
  }

  // With _moved at 2, row 2 reads as selected and the others offer to change places with it. With
  // none waiting, each row offers to begin.
  std::string buttonOf(int32 row) const {
    return _moved == kNone ? "pet_list_swap"_text
           : _moved == row ? "pet_list_swap_selected"_text
                           : "pet_list_swap_shift"_text;
  }

  // It takes two taps. The first keeps its row in _moved, the second exchanges the two rules: row
  // 1 and then row 4 swap, while row 1 twice calls it off.
  void move(int32 row) {
    // _rule is a row, not a rule: after an exchange it could point at another rule than the one
    // chosen.
    _rule = kNone;
    const int32 other = std::exchange(_moved, kNone);
    if (other == kNone) {
      _moved = row;
    } else if (other != row) {
      auto changed = rules();
      std::swap(changed[size_t(other)], changed[size_t(row)]);
      store(changed);
      showRules();
    }
  }

  /// The second tap asks what for.
  Task<> chooseRule(int32 row) {
    using enum WindowFamiliarEditConfirm::eResult;
    _moved = kNone;
    // The first tap on a row only marks it. With row 1 chosen, a tap on row 3 returns the old 1
    // and ends here; the next tap on 3 goes on to the question.
    if (std::exchange(_rule, row) != row) co_return;
    if (co_await ask<WindowFamiliarEditConfirm>({}, object()) == Edit) {
      edit();
    } else if (co_await agrees("familiar_ai_delete_dialog", object(), "delete")) {
      auto changed = rules();
      // The rule is emptied, not taken out: the set keeps its size, and the other rules keep their
      // rows and their order.
      changed[size_t(row)] = {.name = unnamed()};
      store(changed);
      showRules();
    }
  }

  // ---- One rule

  void edit() {
    // Needs _rule to be a row, as chooseRule() has made sure before it calls this.
    _edited = rules()[size_t(_rule)];
    // The page opens with no part chosen, so there are no choices to show until the player taps
    // one.
    _part.reset();
    _showsList(false);
    _showsEdited(true);
    _familiarName(GetSkillName(_familiar));
    showEdited();
  }

  // Runs after each change to the copy, so that the name, the parts, the marked choice and whether
  // it can be saved agree with it.
  void showEdited() {
    _ruleName(_edited->name);
    _canSave(_edited->isValidityAI());
    _partName(_part ? getRString(kRulePartNames[size_t(*_part)]) : "");
    _partList->show(kRuleParts,
                    {column([this](Part part) { return describePart(*_edited, part); }),
                     column([this](Part part) { return part == _part; })},
                    [this](Part part) {
                      _part = part;
                      showEdited();
                      // The choices now belong to another part, so they start from the top. This
                      // comes after showEdited(), which has put them into the list.
                      _choiceList->toStart();
                    });
    // Without a part the list gets no rows, and so the functions below, which read *_part, have no
    // row to run for. A part with no value yet marks none of its choices.
    _choiceList->show(
        _part ? choicesOf(*_part) : std::vector<const char*>(),
        {column([](const char* key) { return getRString(key); }),
         column([this](const char*, int32 row) { return _edited->parts[size_t(*_part)] == row; })},
        [this](const char*, ListChoice choice) {
          _edited->parts[size_t(*_part)] = choice.row;
          showEdited();
        });
  }

  Ref<ListScroll> _familiarList, _ruleList, _partList, _choiceList;
  UIEvent<std::string> _comment, _familiarName, _ruleName, _partName;
  UIEvent<bool> _showsList, _showsEdited, _canSave;

  std::vector<Skill> _familiars;      // the skills that call them
  int32 _familiar = 0;                // the chosen one's; 0 is none
  int32 _rule = kNone;                // the chosen one
  int32 _moved = kNone;               // the one that shall change places
  std::optional<FamiliarAI> _edited;  // until it is saved
  std::optional<Part> _part;          // of it, that the player chooses now
  std::optional<Draft> _begun;
};

const auto inMenus =
    menuRows({{49, CHARACTER_LIST, "familiar_ai_string"_text, "UI_Menu_FamiliarInstructions"}});

}  // namespace
}  // namespace morva
