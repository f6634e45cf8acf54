/*
 * Labels the two input fields and checks the form of what was typed, not whether such a code
 * exists.
 */
#include "scenes/title/input_migration_code_dialog.h"

#include "foundation/localized_text.h"
#include "foundation/text.h"

namespace morva {

void InputMigrationCodeDialog::onCreate() {
  DialogTwoButtonAddTitle::onCreate();
  _migrationInputField->setPlaceholder(getRString("migration_code"_text));
  _membershipCodeField->setPlaceholder(getRString("migration_membership"_text));
}

bool InputMigrationCodeDialog::CheckMigrationCode() const {
  // Counted in UTF-16 units, not bytes: seven full-width letters are 21 bytes in UTF-8 but have
  // the length 7.
  return toUtf16(GetMigrationCode()).size() == 7;
}
bool InputMigrationCodeDialog::CheckMigrationCodeNGWord() const {
  // An empty code passes here; the length check is what turns it down.
  return GetMigrationCode().find_first_of("l1") == std::string::npos;
}
bool InputMigrationCodeDialog::CheckMembershipCode() const {
  return toUtf16(GetMembershipCode()).size() == 12;
}

}  // namespace morva
