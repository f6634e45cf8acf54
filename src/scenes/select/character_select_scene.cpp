// The place where the account's characters wait for their player.
#include "bridge/connection.h"
#include "bridge/options.h"
#include "engine/base/log.h"
#include "engine/task/waits.h"
#include "foundation/layers.h"
#include "gfx/camera_manager.h"
#include "gfx/model_cache.h"
#include "net/requests/avatar.h"
#include "scenes/select/menu_character_select.h"
#include "scenes/start/start_scene.h"
#include "scenes/title/title_display.h"
#include "ui/menu_creater.h"
#include "ui/ui_fade_screen_manager.h"
#include "world/object_d4d.h"

namespace morva {

// Waits for the catalog, then builds the background and the menu, and leaves for the end scene
// once the network fails.
class CharacterSelectScene : public StartScene {
 public:
  // `_menu` stays null until begin() has built it; until then there is nothing to go back from.
  bool goBack() override { return _menu && _menu->goBack(); }

 protected:
  Task<bool> begin() override;
  void onStep() override;

 private:
  Task<> buildField();

  static constexpr int32 m_fieldModelCount = 6;
  Ref<M3GBehaviourController> _field;
  Ref<MenuCharacterSelect> _menu;
  bool isNetworkError = false;
  MEMBERS(CharacterSelectScene, StartScene, _field)
};

Task<bool> CharacterSelectScene::begin() {
  TitleDisplay::Show(false);
  constexpr double kForever = std::numeric_limits<double>::infinity();
  if (!co_await ToldAvatarCatalogAsync(kForever, whileAlive())) co_return false;  // the scene ends
  // Started before the menu and awaited after it, so the two loads overlap.
  auto field = buildField();
  auto menu =
      co_await MenuCreater::CreateSystemTemplateAsync("UI_Menu_CharacterSelect", whileAlive());
  _menu = menu->find<MenuCharacterSelect>();
  co_await _menu->InitializeAsync();
  co_await field;
  CameraManager::Instance()->GetMainCamera()->layers |=
      GetLayerFlag(eLayer::Player) | GetLayerFlag(eLayer::Vicinage);
  co_return true;
}

/// Ground, things, sky, clouds, what floats in the air, and what stands in front.
Task<> CharacterSelectScene::buildField() {
  constexpr const char* kArchive = "normal/field_s.zip";
  auto file = [](int32 number) { return fmt::format("seleceField{}.d4d", number); };
  std::vector<Task<>> files;
  for (int32 number = 1; number <= m_fieldModelCount; ++number)
    files.push_back(NativeGraphics::Preload(kArchive, file(number)));
  // All files are fetched before any model is made, so the loop below can make them in the order
  // of their numbers.
  co_await all(std::move(files));
  // The scene may have ended during the wait, and `_field` with it.
  whileAlive().throwIfCancelled();
  for (int32 number = 1; number <= m_fieldModelCount; ++number) {
    auto& model = ModelFactory::Instantiate<ObjectD4D>();
    model.initialize();
    model.m_animeSpeed = 16;
    model.loadZip(kArchive, file(number), &_field->object());
    model.playAnim();
    // Queues run from 3000 for the first to 3250 for the sixth; higher ones are drawn later, so
    // the order of the numbers layers the picture.
    model.SetRenderQueue(3000 + 50 * (number - 1));
    if (options().DrawShadowFlag == Options::SETTING_ON) {
      model.setPosition({0, -.1f, -.1f});
      model.update();
    }
    // The first two are large: the graphics memory takes one in a frame.
    if (number <= 2) co_await nextFrame(whileAlive());
  }
  const auto behaviours = _field->object().allBelow<M3GBehaviour>();
  // The index is a place in what allBelow() returns, from 0, so another model or order under
  // `_field` would give these settings to different ones.
  for (size_t i = 0; i < behaviours.size(); ++i) {
    if (i == 1) behaviours[i]->SetRenderType(RenderType::FIELD_B);
    if (i != 3 && i != 4) continue;
    behaviours[i]->SetRenderType(RenderType::AMBIENT_EFFECT);
    behaviours[i]->OverrideDepthWrite(m3g::DepthWrite::DEPTH_FALSE);
  }
  _field->UpdateM3GBehaviourRenderQueues();
}

void CharacterSelectScene::onStep() {
  // The flag lets the change of scene start only once, though later frames may still report the
  // error.
  if (isNetworkError || !NativeConnection::IsNetworkError()) return;
  logError("Network Error!");
  isNetworkError = true;
  ChangeSceneWithFade(eScene::End);
}

}  // namespace morva
