// Asks for the two codes by which a player takes an account over to this device.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/in_app/dialogs.h"

namespace morva {

class InputMigrationCodeDialog : public DialogTwoButtonAddTitle {
 public:
  static constexpr const char* TemplateName = "UI_InApp_InputMigrationCodeDialog";

  void onCreate() override;
  void SetMigrationCodeText(const std::string& code) { _migrationInputField->setText(code); }
  void SetMembershipCodeText(const std::string& code) { _membershipCodeField->setText(code); }
  const std::string& GetMigrationCode() const { return _migrationInputField->text; }
  const std::string& GetMembershipCode() const { return _membershipCodeField->text; }

  // Whether a code can be one at all
  bool CheckMigrationCode() const;
  /// No code has what is easily mistaken for the other: a small l, and the digit one.
  bool CheckMigrationCodeNGWord() const;
  bool CheckMembershipCode() const;

  MEMBERS(InputMigrationCodeDialog, DialogTwoButtonAddTitle, _migrationInputField,
          _membershipCodeField)

 private:
  Ref<InputField> _migrationInputField, _membershipCodeField;
};

}  // namespace morva
