// Help in pages.
#pragma once
#include "ui/window_creater.h"

namespace morva {

// Keeps the pages and the index of the one shown. The two buttons just ask SetPage for the
// neighbour; it clamps the index, so they need no check of their own.
class WindowGenericHelp : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GenericHelp";
  struct WindowTransmitData {
    std::string TitleText;
    // An empty list is shown as one blank page.
    std::vector<std::string> HelpMessageList;  // a page each
  };
  void SetTransmitData(const WindowTransmitData& data);
  // Counts from 0, and takes the nearest page for one beyond an end: 7 of three pages gives index
  // 2. SetTransmitData has to come first, as it makes sure there is a page.
  void SetPage(int32 page);
  void OnSelectButtonIncrease() { SetPage(_currentPage + 1); }
  void OnSelectButtonDecrease() { SetPage(_currentPage - 1); }

  MEMBERS(WindowGenericHelp, UIHierarchyWindow, _stringEventTitleText, _stringEventHelpMessageText,
          _stringEventPageText, _boolEventValidButtonIncreaseFlag,
          _boolEventValidButtonDecreaseFlag, OnSelectButtonIncrease, OnSelectButtonDecrease)

 private:
  UIEvent<std::string> _stringEventTitleText, _stringEventHelpMessageText, _stringEventPageText;
  UIEvent<bool> _boolEventValidButtonIncreaseFlag, _boolEventValidButtonDecreaseFlag;
  std::vector<std::string> _pages;
  int32 _currentPage = 0;
};

}  // namespace morva
