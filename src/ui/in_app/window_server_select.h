// Lets the player choose a world.
#pragma once
#include "net/packets/login.h"
#include "ui/in_app/in_app_create.h"
#include "ui/list/list_scroll.h"

namespace morva {

class WindowServerSelect : public Component {
 public:
  static constexpr const char* TemplateName = "UI_InApp_ServerSelectWindow";

  /// Islands are no worlds to choose: the answer counts without them.
  void Initialize(const std::vector<ServerInfomationPacket>& servers,
                  std::function<void(int32)> answer);
  static bool isIsland(const ServerInfomationPacket& server);
  /// How full a world looks, from 0 to 1.
  static float crowding(int32 players);
  void Close() { destroy(Ref<SceneObject>(object())); }

  MEMBERS(WindowServerSelect, Component, serverList, Close)

 private:
  void OnCallback(const ServerInfomationPacket&, ListChoice choice);
  Ref<ListScroll> serverList;
  std::function<void(int32)> _answer;
};

}  // namespace morva
