// Lets the leader of a room say what they give, and what they want for it.
#pragma once
#include "features/group/window_wish.h"
#include "state/item.h"
#include "ui/items/item_choice.h"
#include "ui/widgets/choice_stepper.h"
#include "ui/window_creater.h"

namespace morva {

class WindowTradeTerms : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GroupChatRoomCreate_SettingTrade";
  struct WindowTransmitData {
    GroupTradeSetting Terms;
    std::function<void(GroupTradeSetting)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data);

  void addGift();
  Task<> addWish() { return changeWish(_wished.size()); }
  Task<> setGiftMoney();
  Task<> setWishMoney();
  Task<> enter();

  MEMBERS(WindowTradeTerms, UIHierarchyWindow, _kind, _sides, _about, _gifts, _wishes, _giftMoney,
          _wishMoney, _canWish, addGift, addWish, setGiftMoney, setWishMoney, enter)

 private:
  void show();
  GroupTradeSetting terms() const;
  Task<> changeWish(size_t place);
  Task<int32> askForMoney(int32 now, int32 most);

  Ref<ChoiceStepper> _kind;  // by TradeCategory
  UIEvent<bool> _sides;
  UIEvent<std::string> _about;  // what else goes on
  Ref<ListScroll> _gifts, _wishes;
  UIEvent<std::string> _giftMoney, _wishMoney;
  UIEvent<bool> _canWish;
  GroupTradeSetting _terms;  // but for what the two lists show
  std::shared_ptr<ItemChoice> _choice = std::make_shared<ItemChoice>();  // of gifts
  std::vector<WindowWish::Wish> _wished;
  std::function<void(GroupTradeSetting)> _callBack;
};

/// What else the server wants to know of a room of that kind: the player says what they trade in
/// it.
Task<GroupNewSetting> withTerms(GroupSetting setting, Ref<SceneObject> owner);

}  // namespace morva
