// A field's scripts, and what they do: whatever the files hold, reading ends, and so does a script.
#include "engine/base/log.h"
#include "sampleworld/scripts/texts.h"
#include "script/engine/interpreter.h"
#include "tests/fuzz/damage.h"

/// The first byte chooses a damaged file of the sample world's, or code of its own.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  using namespace morva;
  setTerminalLogLevel(LogLevel::Exception);
  if (size == 0) return 0;
  const ByteView rest(data + 1, size - 1);
  const auto& files = sample::scriptsOf(200);
  Script script;
  auto& field = script.field;
  try {
    switch (data[0] & 3) {
      case 0:
        field.readMap(damaged(files.at("MAPINFO_200_60.BIN"), rest, data[0] >> 2));
        for (int32 cell : {-1, 0, 44, 255, 256})
          field.bitCheck(cell, cell), field.findLink(cell, 5);
        return 0;
      case 1:
        field.readShops(damaged(files.at("shop_db_200.bin"), rest, data[0] >> 2));
        return 0;
      case 2:
        field.readCode(damaged(files.at("sc_200.bin"), rest, data[0] >> 2));
        break;
      default:
        field.file.assign(rest.begin(), rest.end());
        field.entries = {0};
    }
  } catch (const std::exception&) {
    return 0;
  }
  for (int32 entry = 0; field.hasScript(entry); ++entry) {
    if (!script.scriptStart(entry, CALL_NESTED, 260)) continue;
    for (int pass = 0; pass < 4 && !script.scriptMain(); ++pass) script.phase = PHASE_SC_EXE;
  }
  return 0;
}
