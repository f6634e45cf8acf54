// Shows how a guild or a player describes itself.
#pragma once
#include "engine/object/component.h"
#include "engine/object/event.h"
#include "features/recruit/profile.h"

namespace morva {

// Sends each text out through its event and keeps no copy of the profile, so a profile that
// changes later is seen only when show() is called again.
class ProfileSheet : public Component {
 public:
  void show(const RecruitProfile& one) {
    _name(one.shownName());
    _nameColor(Color::argb(one.shownColor()));
    _facts(one.facts());
    _habits(one.habits());
    _words(one.words());
  }

  MEMBERS(ProfileSheet, Component, _name, _nameColor, _facts, _habits, _words)

 private:
  UIEvent<std::string> _name, _facts, _habits, _words;
  UIEvent<Color> _nameColor;
};

}  // namespace morva
