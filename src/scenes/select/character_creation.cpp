/*
 * Lets the player put together a new character, shows it as a turning figure and asks the server
 * to create it. begin() fetches the choices and builds the figure, and each change of a setting
 * goes through choose() into _look, from which showLook() loads the figure again. create() reads
 * the same _look, so what is sent is what was shown. _look holds positions in the lists of
 * _choices, not the values that the server gets for hair and face.
 */
#include "scenes/select/character_creation.h"

#include "bridge/character_sort.h"
#include "bridge/connection.h"
#include "engine/base/clock.h"
#include "foundation/localized_text.h"
#include "foundation/scene_controller.h"
#include "net/requests/avatar.h"
#include "scenes/select/name_check.h"
#include "scenes/select/select_camera.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "text/typed_text.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_utility.h"
#include "ui/until_answered.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr const char* kCreation = "create_character";
constexpr int32 kFirstWeapon = 4001;
// The order is shared with _settings, kSettings and the texts in offerChoices(), as choose() gets
// a bare position.
enum CreationSetting : int32 { GENDER, HAIR_TYPE, HAIR_COLOR, FACE, OUTFIT };

std::vector<std::string> numbered(size_t count) {
  std::vector<std::string> texts;
  for (size_t i = 1; i <= count; ++i) texts.push_back(fmt::format("{} / {}", i, count));
  return texts;
}

std::vector<std::string> names(const std::vector<CreationChoices::Outfit>& outfits) {
  auto texts = numbered(outfits.size());
  // An outfit without a name keeps its number, such as "2 / 5".
  for (size_t i = 0; i < outfits.size(); ++i)
    if (!outfits[i].name.empty()) texts[i] = outfits[i].name;
  return texts;
}

}  // namespace

void CharacterCreation::begin() {
  _inputFieldCreateCharacterName->characterLimit = UIUtility::CHARA_NAME_STRING_LENGTH;
  _inputFieldCreateCharacterName->setTextSilently("");
  _inputFieldCreateCharacterName->setPlaceholder(getRString("input_to_name"));
  _choices = creationChoices();
  // Reset before the settings are offered at their first entry, so that the figure and the buttons
  // start out alike.
  _look = {};
  offerChoices();
  _figure = ModelFactory::Instantiate<Vicinage>();
  _figure->initialize();
  showLook();
  SelectCamera::atBody();
  askForName();
}

void CharacterCreation::end() { _figure->Dispose(); }

void CharacterCreation::offerChoices() {
  const std::vector<std::string> texts[] = {{"man", "woman"},
                                            numbered(_choices.hairTypes.size()),
                                            numbered(_choices.hairColors.size()),
                                            numbered(_choices.faces.size()),
                                            names(_choices.outfits)};
  // i is captured by value, so each setting goes on reporting its own position after the loop has
  // ended.
  for (size_t i = 0; i < _settings.size(); ++i)
    _settings[i]->offer(texts[i], 0, [this, i](int32 index) { choose(int32(i), index); });
}

void CharacterCreation::choose(int32 setting, int32 index) {
  _look.*kSettings[setting] = index;
  showLook();
  const bool isHead = setting == HAIR_TYPE || setting == HAIR_COLOR || setting == FACE;
  isHead ? SelectCamera::atHead() : SelectCamera::atBody();
}

void CharacterCreation::showLook() {
  // Every list must have an entry at the chosen position; an empty one would be read past its end.
  const auto& outfit = _choices.outfits[size_t(_look.outfit)];
  _figure->load(_look.gender, _choices.hairTypes[size_t(_look.hairType)],
                _choices.hairColors[size_t(_look.hairColor)], kFirstWeapon, outfit.body, outfit.hat,
                outfit.decoration, _choices.faces[size_t(_look.face)]);
}

/// The farther the finger has moved, the faster the figure turns.
void CharacterCreation::onStep() {
  constexpr float kTurn = 2;  // degrees a second for each unit of the way
  // Frames may come before begin() has made a figure.
  if (!_figure) return;
  const float way = _dragMoveValueFunctionCreateCharacter->DragValue().x;
  // The remainder keeps the angle between -180 and 180, so 190 becomes -170. A finger 45 units
  // away turns the figure by 90 degrees a second.
  _figure->setRotation(
      std::remainder(_figure->m_rotation.y + way * kTurn * clock().frameSeconds(), 360.f));
  _figure->update();
}

Task<> CharacterCreation::askForName() {
  co_await tell("please_input_name", object(), kCreation);
  _inputFieldCreateCharacterName->beginEditing();
}

Task<> CharacterCreation::create() {
  // A phone's keyboard adds a blank that nobody sees to the words that it completes.
  const std::string name = Trim2(_inputFieldCreateCharacterName->text, TRIM_CHAT);
  if (name.empty()) co_return co_await askForName();
  // The name is checked only after the player has agreed, but an empty one leads back to the input
  // before any question.
  if (!co_await agrees("do_you_create", object(), kCreation)) co_return;
  if (!CheckNameString(name)) co_return co_await tell("cant_use_name", object(), kCreation);

  UntilAnswered block;
  // Counted before the request, so the new character isn't among them: with three characters,
  // CharacterSort::added() gets 3.
  const int32 count = int32(customer().part<AccountAvatars>().uuids.size());
  SendCreateAvatarStart();
  const NewAvatar wish{.name = name,
                       .hairType = _choices.hairTypes[size_t(_look.hairType)],
                       .hairColor = _choices.hairColors[size_t(_look.hairColor)],
                       .faceType = _choices.faces[size_t(_look.face)],
                       .gender = _look.gender,
                       .bStr = 1,
                       .bAgi = 1,
                       .bVit = 1,
                       .bInt = 1,
                       .bDex = 1,
                       .bLuk = 1,
                       .equipnum = _look.outfit + 1};
  if (!co_await CreateAvatarAsync(wish, whileAlive())) {
    if (NativeConnection::IsNetworkError()) co_return;  // the scene ends
    // Let go before the message, which waits for the player's own answer.
    block.release();
    co_return co_await tell("create_character_failed", object(), kCreation);
  }
  CharacterSort::added(count);
  ChangeSceneWithFade(eScene::Game);
}

}  // namespace morva
