// What the game knows by itself: items, skills, monsters, places, and texts, as its scripts.
#pragma once
#include "sampleworld/models/archive.h"

namespace morva::sample {

/// The same again undoes it.
Bytes scrambled(std::string_view text, const std::string& key);

/// binSQL.zip: one script a table, scrambled with the key.
Entries masterDataScripts(const std::string& key);
/// billing.zip: the items that cost money.
Entries premiumItemScript();
/// bin.zip: the server's messages by number, the floors of the fields, and food that is sealed.
Entries messageTables();

}  // namespace morva::sample
