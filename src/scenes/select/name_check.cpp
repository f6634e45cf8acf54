/*
 * Refuses a name instead of mending it: each trimming must give back the same string, and an empty
 * or unpresentable name fails too.
 */
#include "scenes/select/name_check.h"

#include "state/settings/feature_config.h"
#include "text/typed_text.h"
#include "text/word_check.h"

namespace morva {

bool CheckNameString(const std::string& name) {
  const bool seesInvisible = featureConfig().isCharactarName_NotBOM == 1;
  return !name.empty() && Trim2(name, TRIM_NAME) == name &&
         (!seesInvisible || Trim3(name) == name) && RemoveUTF8MoreThan3Bytes(name, " ") == name &&
         isPresentable(name);
}

}  // namespace morva
