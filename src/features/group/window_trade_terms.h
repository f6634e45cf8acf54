// Lets the leader of a room say what they give, and what they want for it.
#pragma once
#include "net/packets/group.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowTradeTerms : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatRoomCreate_SettingTrade";
  struct WindowTransmitData {
    GroupTradeSetting Terms;
    std::function<void(std::optional<GroupTradeSetting>)> CallBack;  // none: they stay as they are
  };
  void SetTransmitData(const WindowTransmitData& data);

  void addGift();
  Task<> addWish();
  Task<> setGiftMoney();
  Task<> setWishMoney();
  void enter();
  void cancel() { answer({}); }

  MEMBERS(WindowTradeTerms, UIHierarchyWindow, _gifts, _wishes, _giftMoney, _wishMoney, _canGive,
          _canWish, addGift, addWish, setGiftMoney, setWishMoney, enter, cancel)

 private:
  void show();
  Task<int32> askForMoney(int32 now, int32 most);
  void answer(std::optional<GroupTradeSetting> terms);

  Ref<ListScroll> _gifts, _wishes;
  UIEvent<std::string> _giftMoney, _wishMoney;
  UIEvent<bool> _canGive, _canWish;
  GroupTradeSetting _terms;  // without empty places
  std::function<void(std::optional<GroupTradeSetting>)> _callBack;
};

}  // namespace morva
