/*
 * Plays a clip on a panel and follows its place, its alpha and a call halfway through.
 */
#include "engine/ui/clips.h"

#include "engine/ui/control.h"
#include "engine/ui/opacity_group.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(Clips, moveElementsAndCallMidway) {
  Screen screen;
  auto& canvas = screen.show(R"xml(
    <Canvas>
      <Object id="panel" class="OpacityGroup" size="100,100" pos="5,0"/>
      <Clips id="clips">
        <steps clip="open" target="#panel" seconds="1" move="0,-60" alpha="0"/>
        <steps clip="open" at="0.5" call="#panel.setInteractable(false)"/>
      </Clips>
    </Canvas>)xml");
  auto& clips = *canvas.at("clips")->find<Clips>();
  auto& panel = *canvas.at("panel")->find<OpacityGroup>();
  // The step tells where the clip begins, and it ends at what the panel has by itself: y goes from
  // -60 to 0, which is -45 after a quarter of the second. The beginning is set at once, before any
  // frame.
  clips.play("open");
  EXPECT_EQ(rectOf(panel).position(), (Vector2{5, -60}));
  stepFrame(0.25);
  EXPECT_EQ(rectOf(panel).position(), (Vector2{5, -45}));
  EXPECT_EQ(panel.alpha, 0.25f);
  EXPECT_TRUE(panel.interactable);
  stepFrame(0.25);
  EXPECT_FALSE(panel.interactable);
  EXPECT_TRUE(clips.isPlaying("open") && !clips.isPlaying("close"));
  // 0.25 + 0.25 + 0.6 is past the one second that the clip lasts.
  stepFrame(0.6);
  EXPECT_FALSE(clips.isPlaying("open"));
  EXPECT_EQ(rectOf(panel).position(), (Vector2{5, 0}));
}

}  // namespace
}  // namespace morva
