// How the player's character looks, in a menu. Fingers turn it, lift it, and bring it nearer.
#pragma once
#include "characters/avatar.h"
#include "characters/figure_view.h"

namespace morva {

class PlayerAvaterView : public FigureView {
 public:
  static constexpr Vector3 CAM_POS_DEFAULT_CENTER{0, 1.25f, 4}, CAM_POS_DEFAULT_HEAD{0, 2, 1.2f};

  /// A copy of the player's own. Whoever changes its looks says rebuild() then.
  Ref<Morva_Avatar> PlayerAvatar;
  void rebuild();

  /// Who is to be seen with the player, stands here.
  using FigureView::stand;

  /// The player's character anew, as it is.
  void showPlayer();
  /// The same with this item on, seen from where it shows best.
  void tryOn(const ItemDB& item);

  bool DispEquipWeapon() const { return _dispEquipWeapon; }
  /// Else its hands are empty.
  void setDispEquipWeapon(bool shown);

  MEMBERS(PlayerAvaterView, FigureView, _useViewDistanceMove, _dispEquipWeapon,
          _pinchValueFunctuion)

 protected:
  void onCreate() override;
  void onStep() override;
  void onFixedStep() override;

 private:
  void pose();

  bool _useViewDistanceMove = true;
  bool _dispEquipWeapon = true;
  Ref<PinchValueFunctuion> _pinchValueFunctuion;
};

}  // namespace morva
