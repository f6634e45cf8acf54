/*
 * Ties the battle recorder and the balance log to the running game and shows both over the field.
 * Initialize reads the stored preference and gives the recorder its view of the world; finished
 * reports then go through `publish` into the log. Draw reads that log each time and hands its
 * newest lines, with the scripts' values if they are switched on, to the windows. The windows'
 * buttons act on the same log through debugDraw().
 */
#include "presentation/developer/debug_draw.h"

#include "battle/monster_manager.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/object/existing.h"
#include "engine/object/singleton.h"
#include "engine/settings/preferences.h"
#include "engine/ui/label.h"
#include "foundation/screen_signals.h"
#include "ui/ui_resources_loader.h"
#include "world/people.h"

namespace morva {
namespace {

Global<DebugDraw> theDebugDraw;

/// Its windows. They go with the scene; the next frame that needs them makes new ones.
class UI_DebugDraw : public Singleton<UI_DebugDraw> {
 public:
  // Reuses the windows that are there and loads the prefab only when there are none, so calling it
  // is what brings them to the screen.
  static UI_DebugDraw& get() {
    if (auto there = existing<UI_DebugDraw>()) return *there;
    return *UIResourcesLoader::create("UI_InApp_DebugDraw")->findBelow<UI_DebugDraw>();
  }
  void showValues(const std::string& lines) {
    _values->object().setActive(!lines.empty());
    _values->text = lines;
  }
  /// The newest lines, as many as there is room for.
  void showReports(const std::vector<BalanceLog::Report>& reports) {
    constexpr size_t kLines = 26;
    // The views point into the reports' own strings, so the reports must not change before the
    // join below.
    std::vector<std::string_view> lines;
    // Walks back from the last line of the last report until 26 are taken, then turns them into
    // reading order. With reports of 20 and 10 lines, all 10 of the newer and the last 16 of the
    // older are shown.
    for (size_t i = reports.size(); i-- > 0 && lines.size() < kLines;)
      for (size_t k = reports[i].size(); k-- > 0 && lines.size() < kLines;)
        lines.push_back(reports[i][k]);
    std::ranges::reverse(lines);
    _reports->text = fmt::format("{}", fmt::join(lines, "\n"));
  }

  MEMBERS(UI_DebugDraw, Singleton<UI_DebugDraw>, _values, _reports, _window, toggle, read, save,
          clear)

 private:
  void toggle() { _window->setActive(!_window->active()); }
  void read() { debugDraw().balance().LoadBalanceDataFromFile(); }
  void save() {
    if (debugDraw().balance().SaveBalanceDataToFile()) makeToast("ログを保存しました");
  }
  void clear() { debugDraw().balance().clear(); }

  Ref<Label> _values, _reports;
  Ref<SceneObject> _window;
};

}  // namespace

DebugDraw& debugDraw() { return *theDebugDraw; }

// Shows the first 20 values at most. No values give an empty string, on which showValues hides its
// label.
std::string scriptValueLines(std::span<const int32> values) {
  constexpr size_t kShown = 20;
  std::string lines;
  for (size_t i = 0; i < std::min(values.size(), kShown); ++i)
    lines += fmt::format("VAL{:2} = {:3}\n", i, values[i]);
  return lines;
}

// Can run again, as SetSaveBalanceCheckData does: it replaces the callbacks and rereads the
// preference, but leaves the recorder's counts and the log as they are.
void DebugDraw::Initialize() {
  _records = GetSaveBalanceCheckData();
  _recorder.publish = [](auto lines) { debugDraw().balance().add(std::move(lines)); };
  auto& world = _recorder.world;
  // The clock's time is in seconds, the recorder's in milliseconds: 2.5 becomes 2500.
  world.time = [] { return int64(clock().frameTime() * 1000); };
  world.monsterName = [](int32 uuid) {
    // Looked up anew at each call, since monsters come and go; an empty name tells the recorder
    // that there is none.
    auto monster = people().monster(uuid);
    return monster ? monster->m_name : "";
  };
  world.isClaimed = [](int32 uuid) {
    const auto all = MonsterManager::Instance();
    // Without a monster manager, nothing counts as claimed.
    return all && all->IsMonopolyinTaget(uuid);
  };
  world.isInCombat = InCombat;
  world.playerHp = [] { return people().playerHp(); };
}

bool DebugDraw::GetSaveBalanceCheckData() const {
  // Recording is off until the preference has been stored as 1.
  return preferences().get(DEBUG_DRAW_BALANCE_DATA_KEY, 0) == 1;
}

void DebugDraw::SetSaveBalanceCheckData(bool records) {
  preferences().set(DEBUG_DRAW_BALANCE_DATA_KEY, int32(records));
  preferences().save();
  // `_records` is only set from the stored preference, so recorder() follows the change after this
  // call.
  Initialize();
}

void DebugDraw::Draw(std::span<const int32> scriptValues) {
  // With nothing to show, no windows are made. Once they exist they are still updated, so that
  // values just switched off disappear.
  if (!_records && !_showsScriptValues && !existing<UI_DebugDraw>()) return;
  auto& windows = UI_DebugDraw::get();
  windows.showValues(_showsScriptValues ? scriptValueLines(scriptValues) : "");
  windows.showReports(_balance.reports());
}

}  // namespace morva
