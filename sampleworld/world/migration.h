#pragma once
#include "sampleworld/web/web_server.h"
#include "sampleworld/world/characters.h"

namespace morva::sample {

/// What the web site answers when an account wants to move to another device. `api` ends in "/".
void offerMigration(WebServer& web, const std::string& api, Characters& characters);

}  // namespace morva::sample
