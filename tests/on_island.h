// Somebody who is on an island.
#pragma once
#include "island/things/island_object.h"
#include "island/things/island_object_manager.h"
#include "island/visit/enter.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/status.h"
#include "tests/in_game.h"
#include "ui/operation_restrict.h"

namespace morva {

struct OnIsland : InGame {
  static bool isThere() {
    const auto player = Player::Instance();
    return activeScene() == "Island" && player && player->isLoginGame &&
           std::ranges::count(Driver::shown(), "UI_FadeScreen", &ShownThing::id) == 0;
  }
  /// Mira, to her own.
  void travel() {
    enter("Mira");
    NativeConnection::goToIslands();
    goOn();
  }
  /// From where the player chooses an island to the own one.
  void goOn() {
    tap("自分のアイランド", "自分のアイランドへ");
    ASSERT_TRUE(until(isThere));
  }
  static IslandObjectManager& things() { return *IslandObjectManager::Instance(); }
  /// The first one of that type. None: there is none.
  static Ref<IslandObject> standing(IslandObject::Type type) {
    for (const auto& [uuid, thing] : things().getIslandObjList())
      if (thing->getObjType() == type) return thing;
    return nullptr;
  }
  /// Once more, what was asked takes its time, and the player goes on.
  bool isLetGoOn() {
    ++slow;
    const auto isSlow = [](const auto& line) {
      return line.message.find("時間がかかっています") != line.message.npos;
    };
    return until([&] { return std::ranges::count_if(textLog().GetLogList(), isSlow) == slow; }) &&
           until([] { return !OperationRestrict::Instance()->RestrictFlag(); }, 5);
  }
  int64 slow = 0;

  static int32 money() { return customer().part<PlayerStatus>().status.bMoney; }
  static int32 inBag(int32 item) { return customer().part<ItemBag>().getItemAllSlotNum(item); }
};

}  // namespace morva
