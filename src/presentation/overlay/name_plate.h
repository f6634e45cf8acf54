// The plate over a character: its name, what it is to the player, how well it is, what it is up to.
#pragma once
#include <string_view>

#include "presentation/overlay/printed_text.h"

namespace morva {

/// Its owner keeps it, and says in each frame what it shows. Nothing is laid out anew for a plate
/// that only moved or faded.
class NamePlate {
 public:
  struct Parameters {
    std::string_view name;
    std::string_view second;  // on a line of its own; mostly empty
    /// Of the letters' outline on a back plate, else of the letters. Its alpha fades all of it but
    /// a game master's name.
    uint32 color = 0xFF000000;
    bool hasBackPlate = true;
    int32 hp = -1;  // of 255; below 0 there is no gauge
    bool hasBigGauge = false;
    int32 online = 0;  // 0 says nothing
    uint32 secondColor = 0xFFFFFFFF;
    bool comesFirst = false;  // where there isn't room for all; so do game masters
  };

  NamePlate();
  ~NamePlate();
  NamePlate(const NamePlate&) = delete;
  NamePlate& operator=(const NamePlate&) = delete;

  /// Over a place of the game's.
  void SetDrawParameter(Vector3 place, const Parameters& parameters);
  /// SetDrawParameter shows it again.
  void SetVisible(bool visible);
  bool isVisible() const { return _visible; }
  const std::string& name() const { return _name.text(); }

 private:
  friend class NamePlates;
  void paint(const Painter& painter, Vector2 at);
  /// What it covers on the layer.
  Rect around(Vector2 at) const;

  PrintedText _name, _second, _online;
  Vector3 _place;
  float _lift = 0;     // so high it stands above its place, for a nearer one
  float _opacity = 0;  // new ones fade in, and those without room out
  Color _color, _secondColor;
  bool _hasBackPlate = true, _hasBigGauge = false, _isGameMaster = false, _comesFirst = false;
  int32 _hp = -1;
  int16 _status = 0;
  bool _visible = false;
};

}  // namespace morva
