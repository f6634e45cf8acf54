// What a boss is about to do. It shows while no menu is open.
#pragma once
#include "engine/object/singleton.h"
#include "engine/ui/label.h"

namespace morva {

class BossMessage : public Singleton<BossMessage> {
 public:
  /// Lines are parted by "@@". "#AL,", "#AC," and "#AR," align a line and those behind it, and
  /// "#C4," colours what follows in it. Throws at a colour that there isn't. After `milliseconds`
  /// it closes; 0: it stays.
  void show(std::string_view message, int32 milliseconds);
  /// 0: at once.
  void close(int32 milliseconds);

  MEMBERS(BossMessage, Singleton<BossMessage>, _content, _rows)

 protected:
  void onStart() override { close(0); }
  void onStep() override;

 private:
  Ref<SceneObject> _content;
  std::vector<Ref<Label>> _rows;
  bool _isOpen = false;
  int32 _timeLeft = 0;  // milliseconds; 0: no end
};

}  // namespace morva
