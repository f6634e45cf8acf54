#include "text/game_master_name.h"

#include "foundation/setting.h"

namespace morva {

bool isGameMasterName(std::string_view name) {
  return Setting::GetAppLanguage() != Setting::LANGUAGE_ENGLISH && name.find("[GM]") != name.npos;
}

}  // namespace morva
