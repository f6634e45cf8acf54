#include "state/preset.h"

#include "net/on.h"
#include "state/customer.h"

namespace morva {
namespace {

/// After a refusal those that are known stay.
template <class Answer>
void ReceiveDressupPresets(const Answer& answer) {
  if (answer.resultStatus == 0) customer().part<ClothesPresets>() = {answer.preset, true};
}
const auto read = on<ReceiveDressupPresets<CacheDressupPresetImportPacketRes>>();
const auto changed = on<ReceiveDressupPresets<CacheDressupPresetExportPacketRes>>();

}  // namespace
}  // namespace morva
