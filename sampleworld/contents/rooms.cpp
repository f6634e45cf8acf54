// Rooms to chat in.
#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

/// Players read why somebody can't come.
const auto invitationsFail = settingLines(SettingsFile::Client, "SecondroupChat=1");

}  // namespace
}  // namespace morva::sample
