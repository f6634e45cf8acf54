/*
 * Draws a profile card with its character. show() sets layers and texts at every call, but
 * replaces the avatar just when the look or the uuid differs or the figure is hidden, so other
 * edits leave it in its motion. pose() turns the card's motion number into an emotion or an
 * action. From then on onStep() applies the finger's turn, advances the avatar and lets a pose's
 * second motion follow the first.
 */
#include "characters/chara_profile_view.h"

#include "gfx/archives/archived_picture.h"
#include "gfx/model_factory.h"

namespace morva {
namespace {

using Config = CharaProfileAppendPacket::Config;

constexpr int32 kEmotion = ProfileCard::Look::kEmotion;

/// Poses by their numbers: which motion begins, and which one follows its end.
struct Pose {
  bool isArmed = false;
  // Number 4, for instance, begins with action 5 and goes on with 4, whose last second
  // AnimUpdate() repeats. With KEEP nothing follows.
  int32 action = 0, then = action::KEEP;
} constexpr kPoses[] = {{false, 0}, {false, 1}, {true, 2, 0}, {false, 3}, {true, 5, 4}};

const Pose* poseOf(int32 motion) {
  return motion >= 0 && size_t(motion) < std::size(kPoses) ? &kPoses[motion] : nullptr;
}

}  // namespace

std::shared_ptr<Texture> CharaProfileView::picture(int32 number) {
  return archivedPicture("profile_card.zip", fmt::format("profile_card/{}.dat", number));
}

void CharaProfileView::show(const ProfileCard& card, Display display) {
  // FigureOnly shows the figure even if the card hides it.
  const bool isHidden = display == LayersOnly || display == TextOnly ||
                        (display == All && card.config & Config::HIDE_FIGURE);
  // Compared before _card is replaced, which would make both sides equal.
  const bool isSame = _avatar && _card.look == card.look && _card.uuid == card.uuid;
  _card = card;
  showLayers(card);
  showTexts(card, display);
  if (_avatar && (isHidden || !isSame)) {
    _avatar->Dispose();
    _avatar = nullptr;
  }
  if (!isHidden && !_avatar) showFigure(card);
}

void CharaProfileView::showLayers(const ProfileCard& card) {
  _base->color = Color::argb(card.baseColor);
  for (size_t i = 0; i < _pictures.size(); ++i) {
    // Layer 0 is the plain colour of _base, so _pictures[0] shows layers[1].
    const auto& layer = card.layers[i + 1];
    auto& shown = *_pictures[i];
    // A picture is fetched again just when its number changes.
    if (std::exchange(_loaded[i + 1], layer.picture) != layer.picture)
      shown.texture = picture(layer.picture);
    shown.setAlpha(shown.texture ? 1 : 0);
    shown.shift = layer.hsv;
    if (i + 1 == ProfileCard::FRAME) continue;
    // The signs of y and angle turn over between card and screen: y 40 becomes -40, angle 30
    // becomes -30.
    shown.rect().setPosition({float(layer.x), -float(layer.y)});
    shown.object().setLocalScale({layer.scale, layer.scale, 1});
    shown.object().setLocalRotation(Quaternion::euler({0, 0, -float(layer.angle)}));
  }
}

void CharaProfileView::showTexts(const ProfileCard& card, Display display) {
  const auto shown = [&](const std::string& text, int32 hidden) {
    // The name passes 0, so no bit of config can hide it. TextOnly ignores config and leaves out
    // just the message.
    const bool isThere = display == All ? !(card.config & hidden)
                                        : display == TextOnly && hidden != Config::HIDE_MESSAGE;
    return isThere ? text : "";
  };
  _name(shown(card.name, 0));
  _job(shown(card.job, Config::HIDE_JOB));
  _guild(shown(card.guild, Config::HIDE_GUILD));
  _lastLogin(shown(card.lastLogin, Config::HIDE_LAST_LOGIN));
  _message(shown(card.message, Config::HIDE_MESSAGE));
  const bool hasShadow = card.config & Config::USE_BACK_FONT_COLOR;
  for (auto& text : _texts) {
    text->color = Color::argb(card.fontColor);
    text->shadow = Color::argb(hasShadow ? card.shadowColor : 0);
  }
}

void CharaProfileView::showFigure(const ProfileCard& card) {
  constexpr Vector3 kPlace{1.5f, 0, 0};
  constexpr float kYaw = 320;
  _avatar = ModelFactory::Instantiate<Morva_Avatar>();
  _avatar->load(card.gender, card.hairType, card.hairColor, card.look.weapon, card.look.body,
                card.look.hat, card.look.add, card.face);
  _avatar->SetParent(&stand());
  _avatar->object().setLayer(stand().layer(), true);
  _avatar->SetRenderTextureMode(true);
  place(kPlace, kYaw);
  // The model may not have come yet; the avatar keeps the motion, and its setUp() shows it.
  pose();
}

void CharaProfileView::pose() {
  if (!_avatar) return;
  const int32 motion = _card.look.motion;
  // An emotion still running would make SetEmotionWithShortcutID() ask for its next stage instead
  // of beginning anew. The time is reset as well, because setMtraAnim() lets it go on.
  _avatar->EndEmotion();
  _avatar->m_animeTime = 0;
  if (motion & kEmotion)
    _avatar->SetEmotionWithShortcutID(motion & 0xFF, /*sends=*/false);
  else if (const auto* pose = poseOf(motion))
    _avatar->setMtraAnim(pose->isArmed ? _avatar->getWeaponType() : NORMAL, pose->action);
}

void CharaProfileView::onStep() {
  if (!_avatar) return;
  constexpr float kDegrees = .5f;  // for each pixel
  const float way = _dragMoveValueFunction->DragValue().x;
  // Reset at once, so that the next step sees just new movement; 20 pixels turn the figure by 10
  // degrees.
  _dragMoveValueFunction->ResetDraggingValue();
  if (way != 0) place(_position, _yaw - way * kDegrees);
  _avatar->AnimUpdate();
  const auto* pose = _card.look.motion & kEmotion ? nullptr : poseOf(_card.look.motion);
  // Once the second motion runs, m_animIndex differs from pose->action, so it isn't begun again.
  if (pose && pose->then != action::KEEP && _avatar->m_animIndex == pose->action &&
      _avatar->isEndMotion())
    _avatar->setMtraAnim(_avatar->getWeaponType(), pose->then);
}

}  // namespace morva
