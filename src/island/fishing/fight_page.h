// The player holds the arrow of the fish's colour.
#pragma once
#include "engine/ui/opacity_group.h"
#include "engine/ui/picture.h"
#include "island/fishing/fight.h"
#include "island/fishing/menu_island_fishing_game.h"
#include "island/fishing/steps.h"

namespace morva {

class FightPage : public Component {
 public:
  void onStart() override;
  void onStep() override;
  /// An arrow, by the colour's number.
  void hold(int32 colour);
  void release(int32 colour);
  const Fight& fight() const { return *_fight; }
  void leave() { menu().leave(); }

  MEMBERS(FightPage, Component, _area, _sea, _fish, _reel, _line, _time, _note, _arrows, leave)

 private:
  MenuIslandFishingGame& menu() const { return *object().findAbove<MenuIslandFishingGame>(); }
  void show();
  void report(int32 line);

  Ref<UIRect> _area;
  Ref<RawPicture> _sea, _fish;
  Ref<UIRect> _reel;
  Ref<OpacityGroup> _line;
  UIEvent<std::string> _time, _note;  // the note is for game masters
  std::vector<Ref<UIRect>> _arrows;   // by their colours

  std::vector<std::shared_ptr<Texture>> _looks;
  std::optional<Fight> _fight;
  Steps _steps;
  Vector2 _rest;          // where the reel is while no arrow is held
  double _heldSince = 0;  // frame time
  float _seaAt = 0;
  bool _hasReported = false;
};

}  // namespace morva
