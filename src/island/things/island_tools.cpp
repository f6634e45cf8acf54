#include "island/things/island_tools.h"

#include "battle/buff.h"
#include "characters/player.h"
#include "foundation/localized_text.h"
#include "island/inventory/menu_island_possession_object_list.h"
#include "island/land/island_area_manager.h"
#include "island/layout/window_island_object_save_and_load.h"
#include "island/pet_care/pet_house.h"
#include "island/things/island_layout.h"
#include "island/things/island_look.h"
#include "island/things/island_move_object.h"
#include "island/things/island_object_manager.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/farm.h"
#include "state/game_master.h"
#include "state/settings/feature_config.h"
#include "ui/menu_creater.h"
#include "ui/ui_surroundings.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_text_list_index_select.h"

namespace morva::IslandTools {
namespace {

IslandObjectManager& things() { return *IslandObjectManager::Instance(); }
bool isIndoors() { return IslandAreaManager::Instance()->isInHouse(); }

/// False when they are still there.
Task<bool> pack(std::vector<Ref<IslandObject>> all, std::string question,
                std::function<void()> agreed = {}) {
  using enum IslandObjectManager::Packed;
  if (!co_await agrees(std::move(question), things().object(), "island")) co_return false;
  if (agreed) agreed();
  const auto result = co_await things().packAll(std::move(all));
  things().SearchNearObject();
  if (result == BAG_IS_FULL) co_await tell("island_not_pick_obj"_text, things().object());
  co_return result == YES;
}

bool isPackable(const Ref<IslandObject>& thing) {
  return IslandObjectManager::mayPlace(thing->kind());
}

Task<> packEverything() {
  std::vector<Ref<IslandObject>> all;
  for (const auto& [uuid, thing] : things().getIslandObjList()) all.push_back(thing);
  const auto staying = std::erase_if(all, std::not_fn(isPackable));
  if (all.empty()) co_return co_await tell("island_obj_stays"_text, things().object());
  if (!co_await pack(std::move(all), getRString("island_dialog_all_pickup"_text))) co_return;
  std::string message = getRString("island_dialog_end_all_pickup"_text);
  if (staying) message += "\n" + getRString("island_obj_stays"_text);
  co_await tell(message, things().object());
}

/// To the nearest cell where it can stand, unless there is none near.
void makeRoom(IslandObject& thing) {
  constexpr int32 kFarthest = 8;
  const auto& ground = IslandAreaManager::Instance()->ground;
  const auto begin = thing.pose();
  for (int32 away = 0; away <= kFarthest; ++away)
    for (int32 x = -away; x <= away; ++x)
      for (int32 z = -away; z <= away; ++z) {
        if (std::max(std::abs(x), std::abs(z)) != away) continue;
        auto pose = begin;
        pose.at += Vector2{float(x), float(z)};
        thing.setPose(pose);
        if (ground.getHeight(pose.at) <= kHighestGround && things().CheckHeight(thing)) return;
      }
  thing.setPose(begin);
}

/// In the cell where the player stands, or beside it. The nearest one may lie in a wall.
Ref<IslandObject> hold(int32 item, int32 mother = 0) {
  const Vector3 at = Player::Instance()->m_position;
  const auto thing = things().CreateObj(item, {std::floor(at.x), std::floor(at.z)}, mother);
  if (thing && !thing->isHousePart()) makeRoom(*thing);
  if (thing) IslandMoveObject::hold(thing, /*isNew=*/true);
  return thing;
}

/// They are told apart by what grows in them.
Task<> choosePlanter() {
  std::vector<int32> planters;
  std::vector<std::string> names;
  for (const auto& [index, planter] : customer().part<Farm>().planters) {
    if (!planter.isPickedUp) continue;
    planters.push_back(index);
    names.push_back(planter.seed ? GetItemData(planter.seed)->name
                                 : getRString("planter_empty"_text));
  }
  const int32 chosen = co_await ask<WindowTextListIndexSelect>(
      {.HeaderText = "planter_select_topic"_text, .TextList = std::move(names)}, things().object());
  hold(Farm::kPlanter, planters[size_t(chosen)]);
}

/// Why a thing can't be placed now. The first one counts.
constexpr struct {
  bool (*applies)(const ItemDB& kind);
  const char* says[2];
} kRefusals[] = {
    {[](const ItemDB& kind) { return isIndoors() && !ThingType::mayStand(kind, true); },
     {"island_object_special_item_error"_text}},
    {[](const ItemDB& kind) { return !isIndoors() && !ThingType::mayStand(kind, false); },
     {"island_object_house_item_error"_text}},
    {[](const ItemDB& kind) { return !IslandObjectManager::mayPlace(kind); },
     {"island_not_using_item"_text}},
    {[](const ItemDB&) { return things().getObjnum() >= things().getIslandSetAbleMax(); },
     {"obj_is_max"_text, "please_pick_up"_text}},
    {[](const ItemDB&) { return SkillManager::isAbnormalExist(Buff::ABNORMAL_STAN); },
     {"stan_cannot_use"_text}},
    {[](const ItemDB& kind) { return kind.model < 0; }, {"island_not_seting_obj"_text}},
};

/// It surrounds the island from where one arrives, and isn't moved.
Task<> putSphere(int32 item) {
  if (!co_await agrees(getRString("put_celestial_sphere"_text, FindIslandItemData(item)->name),
                       things().object(), "island"))
    co_return;
  const auto sphere = things().CreateObj(item, things().flag());
  if (!sphere) co_return;
  sphere->accept();
  things().putDown(*sphere);
  IslandLayout::changed();
}

Task<> takePetHouse(int32 item) {
  const int32 pet = co_await PetHouse::chooseTenant(item, things().object());
  if (const auto house = hold(item)) PetHouse::settle(*house, pet);
}

}  // namespace

void put() {
  if (auto near = things().getNearObj())
    IslandMoveObject::hold(near, /*isNew=*/false);
  else
    MenuCreater::CreateMenuAsync("UI_Menu_IslandPossessionObjectList", {}, [](auto& menu) {
      static_cast<MenuIslandPossessionObjectList&>(menu).isToPlace = true;
    });
}

void pickUp() {
  if (auto near = things().getNearObj()) pack({near});
}

void pickUpAll() {
  if (things().getObjnum() > 0) packEverything();
}

void look() {
  if (!Player::Instance()->IsMove()) IslandLook::next();
}

void showButtons(bool shown) {
  const auto type = shown ? HeaderDisplayType::IslandStatus : HeaderDisplayType::IslandMoveObject;
  if (callIfSet(uiSurroundings().headerType) != type)
    callIfSet(uiSurroundings().setHeaderType, type);
}

void saveLayout() {
  CreateWindow<WindowIslandObjectSaveAndLoad>({.Saves = true}, things().object());
}
void loadLayout() {
  CreateWindow<WindowIslandObjectSaveAndLoad>({.Saves = false}, things().object());
}

bool place(int32 item) {
  const auto kind = FindIslandItemData(item);
  if (!kind) return false;
  for (const auto& [applies, says] : kRefusals) {
    if (!applies(*kind)) continue;
    std::string message = getRString(says[0]);
    if (says[1]) message += "\n" + getRString(says[1]);
    tell(std::move(message), things().object());
    return false;
  }
  if (PetHouse::isOne(kind->type)) return takePetHouse(item), true;
  if (kind->type == IslandObject::CELESTIAL_SPHERE && isGameMaster() &&
      featureConfig().isCelestialSphereObjNotMove == 1)
    return putSphere(item), true;
  if (kind->type != IslandObject::PLANTER) return bool(hold(item));
  choosePlanter();
  return true;
}

Task<> pack(std::vector<Ref<IslandObject>> all, std::function<void()> agreed) {
  if (all.empty()) co_return;
  if (!std::ranges::all_of(all, isPackable))
    co_return co_await tell("island_obj_stays"_text, things().object());
  std::string what = all[0]->kind().name;
  if (all.size() > 1) what += fmt::format(" ×{}", all.size());
  co_await pack(std::move(all), getRString("format_island_select_obj_pick"_text, what),
                std::move(agreed));
}

void lookAt(int32 uuid) { IslandLook::at(things().getNowObj(uuid)); }

}  // namespace morva::IslandTools
