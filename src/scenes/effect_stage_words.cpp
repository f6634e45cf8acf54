// What the stage shows of names, bubbles, windows, weather and pictures.
#include "battle/script_figure.h"
#include "engine/base/clock.h"
#include "engine/object/world.h"
#include "foundation/localized_text.h"
#include "foundation/screen_signals.h"
#include "presentation/effects/env_effect_manager.h"
#include "presentation/overlay/cool_time_bars.h"
#include "presentation/overlay/floating_text.h"
#include "presentation/overlay/name_plate.h"
#include "presentation/overlay/speech_bubble.h"
#include "presentation/screen/rare_item_banner.h"
#include "presentation/screen/screen_fade.h"
#include "presentation/script/script_effect_manager.h"
#include "presentation/script/script_log.h"
#include "presentation/script/script_min_window.h"
#include "presentation/script/script_pictures.h"
#include "presentation/script/stamp_card.h"
#include "scenes/effect_stage.h"

namespace morva {
namespace {

/// Has the actors' plates follow them.
class StagePlates : public Component {
  // Asks the stage for its actors anew each frame, so no plate holds on to an actor. One that
  // isn't there is skipped, and its plate gets no place in that frame.
  void onLateStep() override {
    auto stage = findAny<EffectStage>();
    constexpr Vector3 kAbove{0, 3, 0};
    const std::string member = getRString("stage_member"_text),
                      pebble = getRString("stage_pebble"_text);
    // Values left out at the end of a row keep the defaults of NamePlate::Parameters; the player's
    // row gives just two texts.
    const struct {
      int32 who;
      NamePlate::Parameters look;
    } plates[] = {
        {EffectStage::MEMBER, {member, "Q7KX-21", 0xFF28B4FA, true, 200, false, 1}},
        {EffectStage::STRANGER, {"Robin", "", 0xFF000000, true, 90}},
        {EffectStage::PLAYER, {"[GM] Willow", ""}},
        {EffectStage::PEBBLE, {pebble, "", 0xFFE0E0E0, false, 255, true}},
    };
    for (size_t i = 0; i < std::size(plates); ++i)
      if (auto who = stage->actor(plates[i].who))
        _plates[i].SetDrawParameter(who->m_position + kAbove, plates[i].look);
  }
  // One for each row of the table in onLateStep, matched by index: row 2, the player, uses
  // _plates[2]. A fifth row needs a larger array.
  NamePlate _plates[4];
  MEMBERS(StagePlates, Component)
};

/// Runs the player's three timers.
class StageTimers : public Component {
  void onStep() override {
    _time += clock().frameMilliseconds();
    // What is left of each, in milliseconds. The skill starts at 5000 of 3000, so it comes down to
    // its full length just as the cast ends: at 2000 they stand at 0, 3000 and 4000. At 3500 the
    // cast is at -1500 and the skill half through.
    const int32 cast = 2000 - _time, skill = 5000 - _time, item = 6000 - _time;
    BarManager::Instance()->UpDate({cast, 2000}, {skill, 3000}, {item, 6000});
    // The item's timer is the longest, so once it is below zero the others are over too. The whole
    // object goes, which is why the timers need one of their own.
    if (item < 0) destroy(Ref<SceneObject>(object()));
  }
  int32 _time = 0;
  MEMBERS(StageTimers, Component)
};

// Draws a bubble at the player's place in each late step. Whoever adds this component must set the
// bubble right away, since drawing doesn't check for it.
class StageBubble : public Component {
 public:
  Ref<MessagePlate> bubble;
  MEMBERS(StageBubble, Component)

 private:
  void onLateStep() override {
    if (auto who = findAny<EffectStage>()->actor(EffectStage::PLAYER))
      bubble->Draw(who->m_position);
  }
};

/// Puts it into the scene, or takes it out again.
template <class T>
Ref<T> toggle() {
  // Looks for the component anywhere in the world and destroys the whole object that bears it, so
  // T must not share its object with anything else. Null tells the caller that it was taken out
  // and there is nothing to fill.
  if (auto there = findAny<T>()) {
    destroy(Ref<SceneObject>(there->object()));
    return nullptr;
  }
  return SceneObject::create("OnStage").add<T>();
}

// Both picture numbers share slot 0. While picture 1 is up, a tap on the whole-screen line only
// takes it away; the next tap brings picture 2.
void togglePicture(int32 id, bool fillsScreen) {
  auto& pictures = Script2DManager::get();
  if (pictures.isShown(0)) return pictures.deleteObject(0);
  fillsScreen ? pictures.loadFullScreenTexture(0, id) : pictures.loadTexture(0, id);
  pictures.fadeIn(0, 15);
}

// Initialising this constant is what hands the numbers to the stage; its value isn't read here.
// Texts and managers are fetched inside the lambdas, when a number plays, and not while the
// program's statics are still being set up.
const auto words = onStage({
    {"Name plates", [](auto&) { toggle<StagePlates>(); }},
    {"Speech bubble",
     [](auto&) {
       auto there = findAny<StageBubble>();
       // The plate's object goes first, while the component still leads to it: toggle destroys
       // just the object of the StageBubble itself. It then returns null, so no new bubble is made
       // in the same tap.
       if (there) destroy(Ref<SceneObject>(there->bubble->object()));
       if (auto shown = toggle<StageBubble>()) {
         shown->bubble = MessagePlate::create();
         shown->bubble->SetDrawParameter(
             {getRString("stage_hungry"_text), getRString("stage_bread"_text)});
       }
     }},
    {"Cool-time bars", [](auto&) { SceneObject::create("Timers").add<StageTimers>(); }},
    {"Floating text",
     [](auto& stage) {
       ShowFloatingText(CharDisplay(stage.actor(EffectStage::PLAYER)->m_position,
                                    getRString("stage_critical"_text), 0xFFFFE678, 14)
                            .AddMotionMove(0, -90, 0, 0)
                            .AddMotionShow(true, 0)
                            .Next()
                            .AddMotionScale(24, 0, 300)
                            .Next()
                            .AddMotionAlpha(0, 500, 600)
                            .AddMotionMove(0, -30, 500, 600));
     }},
    {"Toast", [](auto&) { makeToast(getRString("stage_saved"_text)); }},
    {"Rare finds",
     [](auto&) {
       for (auto* item : {"stage_sword"_text, "stage_drop"_text})
         RareTelopManager::Instance()->AddItem(getRString(item));
     }},
    {"Snow",
     [](auto&) {
       auto weather = EnvEffectManager::Instance();
       // Asks for any weather, not for snow in particular. Petals tapped while it snows clears the
       // snow, and a second tap brings the petals.
       weather->count() ? weather->DisposeAll() : weather->CreateEnvEffect3D(1, 0, 2, 220);
     }},
    {"Petals",
     [](auto&) {
       auto weather = EnvEffectManager::Instance();
       weather->count() ? weather->DisposeAll() : weather->CreateEnvEffect3D(1, 1, 2, 255);
     }},
    {"Dialogue",
     [](auto&) {
       auto window = ScriptLog::Instance();
       if (window->isDisplay()) return window->SetNpcName(""), window->clearDrawLog();
       window->SetNpcName(getRString("stage_speaker"_text));
       window->SetLog(MSG_NPC, getRString("stage_stranger"_text));
       window->SetLog(MSG_NPC, getRString("stage_journey"_text));
       window->setNextMode();
     }},
    {"Small window",
     [](auto&) { ScriptMinWindow::Instance()->SetDraw(30, getRString("stage_tide"_text)); }},
    {"Script picture", [](auto&) { togglePicture(1, false); }},
    {"Script picture, whole screen", [](auto&) { togglePicture(2, true); }},
    {"Stamp card", [](auto&) { StampManager::open(1, 3); }},
    {"Full stamp card", [](auto&) { StampManager::open(2, 5); }},
    {"A script's figure",
     [](auto&) {
       auto props = ScriptEffectManager::Instance();
       // The last argument of addEffect, 7, is the number by which the figure is found and deleted
       // again, so it must be the same in all these calls.
       if (props->findEffectBySetNo(7)) return props->deleteEffect(7);
       props->addEffect("normal/field_200.zip", "mob_2.d4d", {-4.5f, 0, 5}, 180, 7);
       props->findEffectBySetNo(7)->setAnimation(1, ScriptFigure::LOOPS);
       props->findEffectBySetNo(7)->setEffectMove(3, 2.6f, .25f, ScriptFigure::DEFAULT_AFTER_WALK);
     }},
    {"Darkness and light",
     [](auto&) {
       auto& fade = scriptFade();
       // The fade itself is asked, not a count of taps. Only a finished fade-out is lifted; a tap
       // while the screen is still darkening starts Fadeout again.
       fade.isFadeoutEnd() ? fade.Fadein(60) : fade.Fadeout(60);
     }},
});

}  // namespace
}  // namespace morva
