/*
 * Checks the size, order, painting and hit testing of canvases. Two tests change something between
 * frames and count the calls of Painted::paint() to see whether the canvas was painted anew. That
 * count is static and runs on from test to test, so they compare it with its value before the
 * change.
 */
#include "engine/ui/canvas.h"

#include "engine/ui/opacity_group.h"
#include "engine/ui/picture.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(Canvas, fitsTheScreenByHeightOrWidth) {
  Screen phone(2400, 1080);
  auto& wide = *phone.show("<Canvas/>").find<Canvas>();
  EXPECT_EQ(rectOf(wide).size(), (Vector2{2400, 1080}));
  // The canvas above keeps its height of 1080 units, at a scale of 1. By width the scale is 2400 /
  // 1920 = 1.25, and 1080 / 1.25 leaves 864 units of height.
  auto& narrow = *phone.show("<Canvas matchHeight='0'/>").find<Canvas>();
  EXPECT_FLOAT_EQ(narrow.scale(), 1.25f);
  EXPECT_EQ(rectOf(narrow).size(), (Vector2{1920, 864}));
}

TEST(Canvas, coverEachOtherByLayerThenOrderThenAge) {
  Screen screen;
  std::string shown;
  // Made in the order d, b, a, e, c. Layer 3 puts d and e on top, order puts a below b and e above
  // d, and b and c, equal in both, stay in the order of their making.
  for (const char* attributes : {"id='d' sortingLayer='3'", "id='b'", "id='a' order='-100'",
                                 "id='e' sortingLayer='3' order='1'", "id='c'"})
    screen.show(fmt::format("<Canvas {}/>", attributes));
  stepFrame();
  for (auto& canvas : canvases()) shown += canvas->object().name();
  EXPECT_EQ(shown, "abcde");
}

class Painted : public Graphic {
 public:
  static inline int count = 0;
  void paint(const Painter&) override { ++count; }
  MEMBERS(Painted, Graphic)
};

TEST(Canvas, paintsOnlyWhenSomethingChanged) {
  Screen screen;
  auto& canvas = screen.show(
      "<Canvas><Painted id='a'/><OpacityGroup id='b' class='ClipMask Picture'/></Canvas>");
  auto& painted = *canvas.at("a")->find<Painted>();
  auto& icon = canvas.at("b")->find<Picture>()->sprite;
  auto sheet = std::make_shared<Texture>(Image(8, 8));
  icon = Sprite::cut(sheet, {0, 0, 4, 4});
  // These are applied one after another to the same canvas, so their order counts: the hidden
  // child is the one that an earlier change made. Opacity, mask and icon belong to b, yet a must
  // be painted again too.
  const std::pair<const char*, std::function<void()>> kChanges[] = {
      {"colour", [&] { painted.color = {0.5f, 1, 1}; }},
      {"place", [&] { painted.rect().setPosition({1, 0}); }},
      {"size", [&] { painted.rect().setSize({10, 10}); }},
      {"new child", [&] { SceneObject::create("new", canvas.at("a").get()); }},
      {"opacity", [&] { canvas.at("b")->find<OpacityGroup>()->alpha = 0.5f; }},
      {"hidden child", [&] { canvas.at("a/new")->setActive(false); }},
      {"mask", [&] { canvas.at("b")->find<ClipMask>()->setEnabled(false); }},
      {"icon", [&] { icon = nullptr, icon = Sprite::cut(sheet, {4, 0, 4, 4}); }},
  };
  for (auto& [what, change] : kChanges) {
    // Paints whatever is still due, so that the next frame has nothing to do and must not paint.
    stepFrame();
    int before = Painted::count;
    stepFrame();
    EXPECT_EQ(Painted::count, before) << "before " << what;
    change();
    stepFrame();
    EXPECT_EQ(Painted::count, before + 1) << what;
  }
}

TEST(Canvas, showsWhatChangedWhileItWasHidden) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><Painted id='a'/></Canvas>");
  auto& painted = *canvas.at("a")->find<Painted>();
  for (SceneObject* hidden : {&canvas, &painted.object()}) {
    stepFrame();
    hidden->setActive(false);
    stepFrame();
    const int before = Painted::count;
    // Halved, so that it is a new value in both rounds.
    painted.color = painted.color->withAlpha(painted.color->a / 2);
    stepFrame();
    EXPECT_EQ(Painted::count, before);
    hidden->setActive(true);
    stepFrame();
    EXPECT_EQ(Painted::count, before + 1) << hidden->name();
  }
}

TEST(Canvas, letsGoOfPicturesWhileItIsHidden) {
  Screen screen;
  auto& canvas = screen.show("<Canvas><RawPicture id='a'/></Canvas>");
  auto& picture = *canvas.at("a")->find<RawPicture>();
  picture.texture = std::make_shared<Texture>(Image(8, 8));
  const std::weak_ptr<Texture> large = *picture.texture;
  // Without this frame the canvas might never have taken hold of the texture. None follows the
  // hiding, so letting go can't wait for the next one.
  stepFrame();
  canvas.setActive(false);
  picture.texture = nullptr;
  EXPECT_TRUE(large.expired());
}

TEST(Canvas, isHitWhereSomethingTouchableIsOnTop) {
  Screen screen;
  auto& canvas = screen.show(R"(
    <Canvas>
      <Picture id="back"/>
      <Object id="window" size="400,400" class="ClipMask">
        <Picture id="inside" size="300,300" pos="200,0"/>
      </Object>
      <Picture id="clear" class="OpacityGroup" alpha="0" anchor="left" size="100,100"/>
      <Object class="OpacityGroup" touchable="false"><Picture id="through"/></Object>
      <Picture touchable="false"/>
    </Canvas>)");
  auto hit = [&](float x, float y) {
    auto* graphic = canvas.find<Canvas>()->hit({x, y});
    return graphic ? graphic->object().name() : "";
  };
  // The window spans x from 760 to 1160, and inside from 1010 to 1310. So 1100 lies in both, while
  // 1200 is beyond the mask. The last two pictures lie above these but let touches through, one
  // because of its group and one by itself.
  EXPECT_EQ(hit(1100, 540), "inside");
  EXPECT_EQ(hit(1200, 540), "back") << "cut off by the mask";
  EXPECT_EQ(hit(50, 540), "clear") << "invisible things can be touched";
}

}  // namespace
}  // namespace morva
