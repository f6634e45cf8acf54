// Shows a profile card: its picture, and the character before it, which a finger turns.
#pragma once
#include "characters/avatar.h"
#include "characters/figure_view.h"
#include "characters/profile.h"
#include "engine/ui/label.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/picture.h"

namespace morva {

class CharaProfileView : public FigureView {
 public:
  /// How much of it whoever changes the card wants to see.
  enum Display { All, LayersOnly, FigureOnly, TextOnly };
  void show(const ProfileCard& card, Display display = All);
  /// Its pose begins anew.
  void pose();
  /// For frames and stamps, by their numbers. None when there is no such.
  static std::shared_ptr<Texture> picture(int32 number);

  MEMBERS(CharaProfileView, FigureView, _base, _pictures, _texts, _name, _job, _guild, _lastLogin,
          _message, pose)

 protected:
  void onStep() override;

 private:
  void showLayers(const ProfileCard& card);
  void showTexts(const ProfileCard& card, Display display);
  void showFigure(const ProfileCard& card);

  Ref<Picture> _base;
  std::vector<Ref<RawPicture>> _pictures;  // of the other layers
  std::vector<Ref<Label>> _texts;
  UIEvent<std::string> _name, _job, _guild, _lastLogin, _message;

  Ref<Morva_Avatar> _avatar;  // none when the card hides it
  ProfileCard _card;
  std::array<int32, ProfileCard::kLayers> _loaded{-1, -1, -1, -1};
};

}  // namespace morva
