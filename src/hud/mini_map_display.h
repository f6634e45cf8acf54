// The map of the area, small over the field. While the list of menus is open a tap makes it large,
// and dragging a marker onto it sends the player there.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/picture.h"
#include "hud/map_marks.h"
#include "ui/output.h"
#include "ui/touch_values.h"

namespace morva {

class MiniMapDisplay : public Singleton<MiniMapDisplay> {
 public:
  enum eMiniMapDisplayMode { Default, Big };
  eMiniMapDisplayMode mode() const { return _mode; }

  void OnSelectMiniMapDefault();
  /// Whether it shows people and monsters. The player's choice, also in the options.
  void OnSelectDetailedInformationButton(bool shown);
  void toggleDetails();

  void OnAutoMoveDragStart() { _isChoosing = true; }
  void OnAutoMoveDragEnd();

  MEMBERS(MiniMapDisplay, Singleton<MiniMapDisplay>, _content, _smallPlace, _bigPlace, _picture,
          _smallGroup, _bigGroup, _details, _finger, _goal, _player, _target, _people, _monsters,
          _fought, _npcs, _shops, _markers, _treasure, _position, _serverName, _areaName,
          OnSelectMiniMapDefault, toggleDetails, OnAutoMoveDragStart, OnAutoMoveDragEnd)

 protected:
  void onCreate() override;
  void onStart() override;
  void onLateStep() override;

 private:
  void SetMiniMapDisplayMode(eMiniMapDisplayMode mode);
  void UpdateMiniMapDisplay();
  void ResetMiniMap();
  void readMarkers();
  std::array<Ref<MapMarks>, 9> marks() const;
  void showPlayer();
  void showOthers();
  void blink();
  std::optional<Vector2> chosenCell() const;
  void placeGoal();
  void followFinger();

  Ref<UIRect> _content, _smallPlace, _bigPlace;
  Ref<RawPicture> _picture;
  Ref<OpacityGroup> _smallGroup, _bigGroup, _details;
  Ref<DragMoveValueFunction> _finger;
  Ref<Picture> _goal;  // what the finger drags
  Ref<MapMarks> _player, _target, _people, _monsters, _fought, _npcs, _shops, _markers, _treasure;
  Output<std::string> _position, _serverName, _areaName;

  eMiniMapDisplayMode _mode = Default;
  bool _isChoosing = false;
  Seen<int32, int32> _shownPosition;
};

}  // namespace morva
