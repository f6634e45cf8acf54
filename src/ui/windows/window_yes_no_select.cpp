#include "ui/windows/window_yes_no_select.h"

#include "engine/task/waits.h"
#include "ui/operation_restrict.h"

namespace morva {
namespace {

/// Of two taps the second one is no answer, though the yes may lie under the same finger: it may
/// cost something.
Task<> passOverSecondTap() {
  constexpr double kBetween = .3;
  const auto block = InputBlock::raise();
  co_await seconds(kBetween);
}

}  // namespace

void WindowYesNoSelect::SetTransmitData(const WindowTransmitData& data) {
  _callBack = data.CallBack;
  if (!data.IsBackNo) backKeyAction = [this] { Destory(); };
  _boolEventUseRichTextFlag(data.UseRichTextFlag);
  _stringEventWindowTitle(data.Title);
  _stringEventWindowMessage(data.Message);
  _stringEventYesButtonText(data.YesButtonText);
  _stringEventNoButtonText(data.NoButtonText);
  passOverSecondTap();
}

void WindowYesNoSelect::OnSelectYesNo(bool yes) {
  if (auto answer = std::exchange(_callBack, nullptr)) answer(yes);
  Destory();
}

}  // namespace morva
