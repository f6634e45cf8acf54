// Takes all touches away while something must not be disturbed.
#pragma once
#include "engine/object/singleton.h"
#include "engine/ui/opacity_group.h"

namespace morva {

/// Counts who asked for it; the on-screen keyboard counts as one more.
class OperationRestrict : public Singleton<OperationRestrict> {
 public:
  Ref<OpacityGroup> canvasGroup;  // over everything else

  bool RestrictFlag() const { return _restrictCount > 0; }
  void SetRestrictFlag(bool raise);
  void ResetRestrict();

  void onCreate() override;
  void onFixedStep() override;

  MEMBERS(OperationRestrict, Singleton<OperationRestrict>, canvasGroup)

 private:
  void refresh();
  int32 _restrictCount = 0;
  bool _touchScreenKeyboardFlag = false;
};

/// A restriction that is released by itself, at the latest with its owner.
class InputBlock {
 public:
  InputBlock() = default;
  static InputBlock raise();
  InputBlock(InputBlock&& other) noexcept : _by(std::exchange(other._by, nullptr)) {}
  InputBlock& operator=(InputBlock&& other) noexcept {
    release();
    _by = std::exchange(other._by, nullptr);
    return *this;
  }
  ~InputBlock() { release(); }
  void release();

 private:
  Ref<OperationRestrict> _by;
};

}  // namespace morva
