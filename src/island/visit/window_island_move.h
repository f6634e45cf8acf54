// Where the player wants to go on the islands: four panels, and the way back between them.
#pragma once
#include "engine/ui/opacity_group.h"
#include "island/visit/enter.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandMove : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandMove";
  enum CallType : int32 { Game = 1, Island, Game_Stall };  // where the player comes from
  struct WindowTransmitData {
    CallType From = Game;
  };
  void SetTransmitData(const WindowTransmitData& data) { _from = data.From; }
  Task<bool> InitializeAsync() override;

  enum Panel : int32 { OWNER, OWN_ISLAND, OTHERS, STALLS };
  void open(int32 panel);
  void back();
  void close();

  // The player's own island
  void edit() { enter(NativeConnection::LOGIN_MODE_EDIT); }
  Task<> invite();
  void changeSettings();

  /// Islands of others; `type` is one of OtherIslandTypePacket's.
  void list(int32 type);
  void searchGoods();

  MEMBERS(WindowIslandMove, UIHierarchyWindow, _panels, _title, _ownIsland, open, back, close, edit,
          invite, changeSettings, list, searchGoods)

 private:
  Task<> enter(NativeConnection::IslandMode mode);
  void showOwnIsland();

  std::vector<Ref<OpacityGroup>> _panels;  // by Panel
  UIEvent<std::string> _title, _ownIsland;
  CallType _from = Game;
  int32 _panel = OWNER;
};

}  // namespace morva
