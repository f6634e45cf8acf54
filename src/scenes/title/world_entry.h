// From the title's start button into a world: master data, login server, choice of a world, game
// server.
#pragma once
#include "engine/object/component.h"
#include "engine/task/task.h"
#include "net/packets/login.h"

namespace morva {

class WorldEntry : public Component {
 public:
  /// Opens the choice of a world; `quick` enters the last one, with the last character.
  void start(bool quick);
  /// Whether there is a last one.
  static bool IsUseQuickStart();

  MEMBERS(WorldEntry, Component)

 private:
  Task<> GameStartAsync(bool quick);
  void chooseWorld();
  /// By its place among the worlds.
  void ServerSelectConnectGame(int32 place);
  Task<> ConnectGameServerAsync(int32 place);

  std::vector<ServerInfomationPacket> _worlds;  // without islands, as the player sees them
  bool _starting = false, _entering = false;
};

}  // namespace morva
