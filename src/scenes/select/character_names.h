// The names over the characters' heads.
#pragma once
#include "characters/vicinage.h"
#include "engine/ui/label.h"

namespace morva {

class CharacterNames : public Component {
 public:
  /// The selected one's stands elsewhere already.
  void show(const std::vector<Ref<Vicinage>>& figures, const Ref<Vicinage>& selected);

  MEMBERS(CharacterNames, Component, _pattern)

 protected:
  void onLateStep() override;

 private:
  struct Tag {
    Ref<Vicinage> figure;
    Ref<Label> label;
  };
  Ref<Label> _pattern;  // inactive; each name is a copy of it
  std::vector<Tag> _tags;
};

}  // namespace morva
