#include "scenes/title/input_migration_code_dialog.h"

#include "foundation/text.h"

namespace morva {

bool InputMigrationCodeDialog::CheckMigrationCode() const {
  return toUtf16(GetMigrationCode()).size() == 7;
}
bool InputMigrationCodeDialog::CheckMigrationCodeNGWord() const {
  return GetMigrationCode().find_first_of("l1") == std::string::npos;
}
bool InputMigrationCodeDialog::CheckMembershipCode() const {
  return toUtf16(GetMembershipCode()).size() == 12;
}

}  // namespace morva
