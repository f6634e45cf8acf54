// What players have made of things, at benches, smiths' and jewellers'.
#include "features/item/window_crysta_equip.h"
#include "features/relic/window_generate_relic_crysta.h"
#include "features/strengthen/strength_and_production_menu.h"
#include "net/packets/production.h"
#include "net/packets/relic.h"
#include "net/packets/strengthen.h"
#include "net/packets/transform.h"
#include "net/requests/strengthen.h"
#include "state/transform.h"
#include "tests/scenes/late_answers.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

constexpr int32 kSword = 4002, kSpark = 8101;

void openSmith(OnIsland&) {
  CreateWindow<StrengthAndProductionMenu>({.registerID = 1, .smithTitle = "The old forge"});
}
template <int32 kind>
void openJeweller(OnIsland&) {
  CreateWindow<WindowGenerateRelicCrysta>({.Kind = kind});
}

ItemRef sword() { return customer().part<ItemBag>().findItemsByID(kSword).at(0); }
std::string slots() { return fmt::format("slots {}", fmt::join(sword()->slots(), " ")); }
void openSlots(OnIsland&) { CreateWindow<WindowCrystaEquip>({.SelectItem = sword()}); }
void openFullSlot(OnIsland& game) {
  const auto sparks = customer().part<ItemBag>().findItemsByID(kSpark);
  if (!sparks.empty())
    OnIsland::result(
        RequestCrystaAttach({sword()->uuid, sparks[0]->uuid, 1}, [] {}, {}).showsItself());
  openSlots(game);
}

std::string shapes() {
  const auto& all = customer().part<TransformItemList>();
  return fmt::format("mushrooms {} {}", all.count({1, 0}), all.count({1, 1}));
}
/// The first two mushrooms that aren't marked.
void chooseShapes(OnIsland& game) {
  OnIsland::result(MenuCreater::CreateMenuAsync("UI_Menu_Trans"));
  game.tap("合成");
  for (const int row : {0, 1, 1, 2}) game.tapIn(row, "name");
  ASSERT_TRUE(OnIsland::shows("上がりやすさ"));
}

}  // namespace

PlayedDeeds deedsOfCrafts() {
  return {
      .played = {
          {.name = "brews",
           .id = PI_Production2,
           .character = "Mira",
           .menu = "UI_Menu_Production",
           .taps = {"錬金", "レシピ", "やくそう", "素材を並べる", "作る", "決定"},
           .told = "個作りました"},
          {.name = "strengthens",
           .id = PI_EquipStrengthen,
           .character = "Mira",
           .menu = "UI_Menu_Production",
           .taps = {"装備合成 星の強化", "星を強くする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1",
                    "素材にする装備を選ぶ", "☆しなる腕 Lv1", "☆しなる腕 Lv1", "合成する", "はい"},
           .told = "強くなりました"},
          {.name = "passesAStarOn",
           .id = PI_EquipAppend,
           .character = "Mira",
           .menu = "UI_Menu_Production",
           .taps = {"装備合成 星の付与", "素材にする装備を選ぶ", "見習いの剣◇☆", "見習いの剣◇☆",
                    "星を受け取る装備を選ぶ", "見習いの剣◇◇", "見習いの剣◇◇", "合成する", "はい"},
           .told = "が付きました"},
          {.name = "hasASmithStrengthen",
           .id = PI_ItemStrength,
           .character = "Mira",
           .taps = {"use", "☆異端 Lv1", "☆異端 Lv1", "OK"},
           .toldLate = "強化に成功しました",
           .prepare = openSmith},
          {.name = "hasASmithRefine",
           .id = PI_ItemCreate,
           .character = "Mira",
           .taps = {"精錬する", "use", "OK"},
           .toldLate = "精錬に成功しました",
           .prepare = openSmith},
          {.name = "setsACrysta",
           .id = PI_CristaAttach,
           .character = "Tobin",
           .taps = {"空きスロット", "空きスロット", "クリスタの装着", "◇火花のクリスタ",
                    "◇火花のクリスタ", "はい"},
           .toldLate = "クリスタを装着しました",
           .shows = slots,
           .prepare = openSlots},
          {.name = "takesACrystaOut",
           .id = PI_CristaExtract,
           .character = "Tobin",
           .taps = {"◇火花のクリスタ", "◇火花のクリスタ", "クリスタの抽出", "小さな抽出器",
                    "小さな抽出器", "抽出する"},
           .told = "クリスタを抽出しました",
           .shows = slots,
           .prepare = openFullSlot},
          {.name = "hasAJewellerMakeACrystal",
           .id = PI_GenerateRelicCrystaNormal,
           .character = "Mira",
           .taps = {"create", "決定"},
           .toldLate = "生成に成功しました",
           .prepare = openJeweller<COMMON_CRYSTAL>},
          {.name = "hasAJewellerMakeANamedCrystal",
           .id = PI_GenerateRelicCrystaSelect,
           .character = "Mira",
           .taps = {"create", "決定"},
           .toldLate = "生成に成功しました",
           .prepare = openJeweller<NAMED_CRYSTAL>},
          {.name = "hasAJewellerMakeCrystalsOfMemories",
           .id = PI_GenerateRelicCrystaFaded,
           .character = "Mira",
           .taps = {"create", "決定"},
           .toldLate = "生成に成功しました",
           .prepare = openJeweller<FADED_MEMORY>},
          {.name = "becomesFasterInAnotherShape",
           .id = PI_TransformComposite,
           .character = "Mira",
           .taps = {"begin", "はい"},
           .told = "速さが21になりました",
           .shows = shapes,
           .readAnew = [] { send(PI_TransformItemList); },
           .prepare = chooseShapes},
      }};
}

}  // namespace morva
