// Rules of skills and bonus texts from the archives: whatever they hold, skills keep a cost and a
// delay, and texts come to their end.
#include "engine/base/log.h"
#include "skills/rules/bonus_text.h"
#include "skills/rules/rule_files.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  setTerminalLogLevel(LogLevel::Exception);
  SkillRuleFiles rules;
  rules.readSkillData({data, size});
  // The rules that begin the file are the likeliest ones to be whole.
  for (size_t at = 8; at + 4 <= std::min<size_t>(size, 256); at += 4) {
    const int32 skill = ByteReader(ByteView(data + at, 4)).big<int32>();
    rules.getDelayTime(skill);
    rules.getMPCost(skill, 3);
  }
  BonusText().read(asText({data, size}), 3);
  return 0;
}
