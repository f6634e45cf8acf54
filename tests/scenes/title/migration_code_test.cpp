/*
 * Puts pairs of codes into the input dialog and compares its three checks with what is expected,
 * without any server.
 */
#include "scenes/title/input_migration_code_dialog.h"
#include "tests/engine/ui/screen.h"

namespace morva {
namespace {

TEST(MigrationCode, isCheckedBeforeItIsSent) {
  Screen screen;
  auto dialog = InAppCreate<InputMigrationCodeDialog>();
  // The checks are independent: "abcdef1" and "abcdefl" have the right form but a character that
  // is easily mistaken, while a capital L passes. "abcdefgh" is one too long. A membership code
  // needs 12 characters, and letters will do.
  struct {
    const char *code, *membership;
    bool isCode, isUnmistakable, isMembership;
  } cases[] = {
      {"abcdefg", "123456789012", true, true, true},
      {"abcdef1", "12345678901", true, false, false},
      {"abcdefl", "1234567890123", true, false, false},
      {"abcdefL", "", true, true, false},
      {"abcdefgh", "ABCDEFGHIJKL", false, true, true},
      {"", "", false, true, false},
  };
  for (auto& one : cases) {
    dialog->SetMigrationCodeText(one.code);
    dialog->SetMembershipCodeText(one.membership);
    EXPECT_EQ(dialog->CheckMigrationCode(), one.isCode) << one.code;
    EXPECT_EQ(dialog->CheckMigrationCodeNGWord(), one.isUnmistakable) << one.code;
    EXPECT_EQ(dialog->CheckMembershipCode(), one.isMembership) << one.membership;
  }
}

}  // namespace
}  // namespace morva
