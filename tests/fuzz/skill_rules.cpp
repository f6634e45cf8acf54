// Rules of skills from the archives: whatever they hold, skills keep a cost and a delay.
#include "engine/base/log.h"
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
  return 0;
}
