// How the player's character looks in menus, with what it tries on.
#include "characters/player_avater_view.h"
#include "features/item/window_item_and_avatar_preview.h"
#include "gfx/camera_manager.h"
#include "tests/in_game.h"

namespace morva {
namespace {

// Opens the preview window for an item and looks at the figure in it: what it wears, where the
// camera stands and how both follow the fingers. The figure wears the item on a look of its own,
// so the player's avatar must stay as it was. The windows share the player camera, which is why a
// test waits for one to be gone before it judges what is left.
constexpr int32 kHerb = 1, kHat = 3102, kSword = 4002, kHairDye = 210101, kBrush = 8303;

struct Previews : InGame {
  void SetUp() override {
    enter("Tobin");
    ASSERT_TRUE(until([] { return plays(); }));
  }
  static Camera& camera() { return *CameraManager::Instance()->playerCamera; }

  // The reference doesn't keep the view alive: it turns null when the window is gone, which a test
  // can wait for.
  Ref<PlayerAvaterView> tryOn(int32 item) {
    auto window = result(CreateWindowAsync<WindowItemAndAvatarPreview>(
        {.Item = std::make_shared<Item>(GetItemData(item))}));
    frames(20);
    return window->object().findBelow<PlayerAvaterView>();
  }
};

TEST_F(Previews, showWhatAnItemDoesToThePlayerAndLeaveHimAsHeIs) {
  const auto center = PlayerAvaterView::CAM_POS_DEFAULT_CENTER,
             head = PlayerAvaterView::CAM_POS_DEFAULT_HEAD;
  const auto& own = Player::Instance()->getAvatar();
  const struct {
    int32 item;
    Vector3 camera;
    bool isArmed;
    int32 AvatarLook::* changes = nullptr;
  } cases[] = {{kHerb, center, false},
               {kHat, center, false, &AvatarLook::m_hatMbac},
               {kSword, center, true, &AvatarLook::m_appearanceWeaponID},
               {kHairDye, head, false, &AvatarLook::m_hairBmp},
               {kBrush, head, false, &AvatarLook::m_faceBmp}};
  for (const auto& [item, place, isArmed, changes] : cases) {
    SCOPED_TRACE(item);
    // A copy, since own refers to the live avatar and would change along with it.
    const AvatarLook before = own;
    const auto view = tryOn(item);
    EXPECT_EQ(camera().object().position(), place);
    EXPECT_EQ(view->PlayerAvatar->IsWeaponMtra(), isArmed);
    EXPECT_TRUE(view->PlayerAvatar->avatarModel);
    if (changes) {
      EXPECT_NE((*view->PlayerAvatar).*changes, before.*changes);
      EXPECT_EQ(own.*changes, before.*changes);
    }
    tap("閉じる");
    // The next item needs the same camera, so this window must have let go of it first.
    ASSERT_TRUE(until([] { return !camera().enabled(); }));
  }
}

TEST_F(Previews, followTheFingers) {
  const auto view = tryOn(kSword);
  const auto& figure = view->PlayerAvatar->object();
  const auto lookedAt = [&](Vector3 point) { return camera().worldToScreen(point); };
  const Rect area = Driver::find("figure").area;
  const Vector2 middle{area.x + area.width / 2, area.y + area.height / 2};
  driver.drag(middle, middle + Vector2{150, 0}, .2);
  // The point in front of the figure lies further right on the screen than the figure itself, so
  // it faces the way the finger went.
  EXPECT_GT(lookedAt(figure.position() + figure.forward()).x, lookedAt(figure.position()).x)
      << "it turns with the finger";

  // Read after the drag, so that the comparison is about the pinch alone. Fingers going from 100
  // to 300 apart bring the camera nearer.
  const float far = camera().object().position().z;
  driver.pinch(middle, 100, 300);
  EXPECT_LT(camera().object().position().z, far);
}

TEST_F(Previews, shareOneCamera) {
  const auto below = tryOn(kSword), above = tryOn(kHairDye);
  const auto isSeen = [](const Ref<PlayerAvaterView>& view) {
    return view->PlayerAvatar->object().activeInTree();
  };
  EXPECT_TRUE(isSeen(above) && !isSeen(below));
  tap("閉じる");
  ASSERT_TRUE(until([&] { return !above; }));
  EXPECT_TRUE(isSeen(below) && camera().enabled());
  // The hair dye had moved the camera to the head; the sword's window has to put it back.
  EXPECT_EQ(camera().object().position(), PlayerAvaterView::CAM_POS_DEFAULT_CENTER);
}

}  // namespace
}  // namespace morva
