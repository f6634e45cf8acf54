// Shows what menus are made of: every control in its states, texts, pictures and windows.
#include "engine/task/waits.h"
#include "engine/ui/slider.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"
#include "ui/windows/window_communicating.h"
#include "ui/windows/window_confirm.h"
#include "ui/windows/window_generic_help.h"
#include "ui/windows/window_input_field.h"
#include "ui/windows/window_input_number.h"
#include "ui/windows/window_menu_list_display_sort.h"
#include "ui/windows/window_single_check_box_select.h"
#include "ui/windows/window_text_list_index_select.h"
#include "ui/windows/window_time_waiting.h"
#include "ui/windows/window_toast.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

constexpr int32 kRows = 10'000;

// The handlers from question to communicate open one window each; what a window passes to
// answer(), and the row chosen in the list, is shown through chosen. Of the controls, tabs, volume
// and list may be left unset: onStart passes over what is missing.
class GalleryMenu : public UIHierarchyMenu {
 public:
  Ref<ListScroll> list;
  Ref<Slider> volume;
  Ref<ButtonExpansionGroup> tabs;
  std::vector<Ref<SceneObject>> pages;  // one for each tab
  UIEvent<std::string> chosen, hint;
  UIEvent<float> progress;

  void onStart() override;
  void turn(ButtonExpansionGroup::ButtonData tab) {
    // Pages and tabs go by the same index: tab 2 shows pages[2] and hides the rest, and an index
    // without a page hides them all. Each entry has to be set, as none is tested.
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->setActive(int32(i) == tab.index);
  }
  void fill(float part) { progress(part); }
  void open(const std::string& menu) { MenuCreater::CreateMenuAsync(menu); }
  void speak(int32 language);

  void question();
  void notice();
  void name();
  void number();
  void choice();
  void checkBox();
  void help();
  void order();
  void wait();
  Task<> passing();
  // passing and exchange are tasks; toast and communicate start them without waiting, and are the
  // ones that MEMBERS lists.
  void toast() { passing(); }
  Task<> exchange();
  void communicate() { exchange(); }

  MEMBERS(GalleryMenu, UIHierarchyMenu, list, volume, tabs, pages, chosen, hint, progress, turn,
          fill, open, speak, question, notice, name, number, choice, checkBox, help, order, wait,
          toast, communicate)

 private:
  void choose(int32 row) {
    // Stored before chosen speaks, as the list's second column compares each row with it.
    _row = row;
    chosen(fmt::format("row {}", row));
  }
  // Rows count from 1, so 0 means that none is chosen yet.
  int32 _row = 0;

  /// Shows what a window answered.
  auto answer() {
    // Holds a Ref instead of this, because a window can answer after the menu is gone, as when
    // speak has replaced it; the answer is dropped then. The answer's type must be one that fmt
    // can write.
    return [menu = Ref(this)](const auto& told) {
      if (auto* there = menu.get()) there->chosen(fmt::format("{}", told));
    };
  }
};

void GalleryMenu::onStart() {
  if (tabs) tabs->OnButton_Select(0);
  hint("名前 / name / ชื่อ");
  // Brings the progress to the slider's first value, before anyone has moved it.
  if (volume) fill(volume->value);
  if (!list) return;
  // The end of iota is left out, hence the + 1: rows run from 1 to 10,000. This stands last in
  // onStart, so a menu without a list still gets all the rest.
  list->show(std::views::iota(1, kRows + 1),
             {column([](int32 row) { return fmt::format("{} 行目 / row {}", row, row); }),
              column([this](int32 row) { return row == _row; })},
             bind(this, &GalleryMenu::choose));
}

void GalleryMenu::speak(int32 language) {
  // The language is switched before the new gallery is asked for, so that it is made in the new
  // one. uint8 keeps just the low eight bits: language has to lie within 0 to 255. After Destory
  // no member of this menu is used.
  Setting::SetAppLanguage(uint8(language));
  RegionManager::ChangeLanguage();
  Destory();
  MenuCreater::CreateMenuAsync("UI_Menu_Gallery");
}

void GalleryMenu::question() {
  CreateWindow<WindowYesNoSelect>(
      {.Title = "end_aply", .Message = "end_app", .CallBack = answer()});
}
// Without a CallBack, so closing it leaves the chosen line as it was.
void GalleryMenu::notice() {
  CreateWindow<WindowConfirm>({.MessageText = "connection_error", .ButtonText = "close"});
}
// The name comes as an optional, which answer() isn't given as such: no name is shown as "-".
void GalleryMenu::name() {
  CreateWindow<WindowInputField>(
      {.Title = "character_name",
       .Message = "please_input_name",
       .Placeholder = "input_to_name",
       .CallBack = [tell = answer()](const auto& name) { tell(name.value_or("-")); },
       .EnterButtonText = "selectct_enter",
       .CancelButtonText = "cancel",
       .CharacterLimit = 8});
}
// UnderMessage is plain text and doesn't follow Min and Max; change all three together.
void GalleryMenu::number() {
  CreateWindow<WindowInputNumber>({.WindowTitle = "confirm_",
                                   .Message = "Are_you_sure",
                                   .UnderMessage = "1 - 99",
                                   .Current = 1,
                                   .Min = 1,
                                   .Max = 99,
                                   .CallBack = answer()});
}
void GalleryMenu::choice() {
  CreateWindow<WindowTextListIndexSelect>(
      {.HeaderText = "server_select",
       .TextList = {"yes", "no", "quit", "close", "back", "cancel", "terms_of_use", "end_aply"},
       .CallBack = answer()});
}
void GalleryMenu::checkBox() {
  CreateWindow<WindowSingleCheckBoxSelect>({.TitleText = "confirm_",
                                            .MessageText = "web_page_warning",
                                            .CloseButtonText = "close",
                                            .CheckBoxText = "menu_list_swap_reset",
                                            .CallBack = answer()});
}
void GalleryMenu::help() {
  CreateWindow<WindowGenericHelp>(
      {.TitleText = "terms_of_use",
       .HelpMessageList = {"caution_message", "web_page_warning", "connection_error"}});
}
// Starts with the default order reversed. The callback ignores its argument, so a new order is
// neither kept nor shown in the gallery.
void GalleryMenu::order() {
  CreateWindow<WindowMenuListDisplaySort>({.DefaultCategoryList = {1, 2, 3, 4, 5},
                                           .CategoryList = {5, 4, 3, 2, 1},
                                           .SortCallBack = [](const auto&) {}});
}
void GalleryMenu::wait() {
  CreateWindow<WindowTimeWaiting>({.WaitTimeSecond = 20,
                                   .TitleText = "confirm_",
                                   .MessageText = "{0} s",
                                   .CancelButtonText = "cancel",
                                   .CallBack = answer()});
}
Task<> GalleryMenu::passing() {
  auto window = co_await CreateWindowAsync<WindowToast>({.m_message = "web_page_warning"});
  co_await seconds(2);
  // Tested after the wait, since the toast may have been closed during those two seconds.
  if (window) window->Destory();
}
Task<> GalleryMenu::exchange() {
  auto window =
      co_await CreateWindowAsync<WindowCommunicating>({.m_useWindow = true,
                                                       .m_useTitle = true,
                                                       .m_useMessage = true,
                                                       .m_useProgress = true,
                                                       .TitleText = "confirm_",
                                                       .MessageText = "reconnecting_to_game",
                                                       .MaskColor = {0, 0, 0, 0.6f}},
                                                      object());
  if (!window) co_return;
  // Bar and message are set apart from each other: 0.6 doesn't write the "60%", so whoever changes
  // one must change the other.
  window->SetProgress(0.6f);
  window->SetProgressMessage("60%");
  // Nothing is awaited here: the task ends at once, and closing is left to the window.
  window->DelayClose(3);
}

class Gallery : public Component {
 public:
  // The same menu name as in speak, which opens the gallery anew; both have to match.
  void onStart() override { MenuCreater::CreateMenuAsync("UI_Menu_Gallery"); }
  MEMBERS(Gallery, Component)
};

}  // namespace
}  // namespace morva
