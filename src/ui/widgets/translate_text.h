// A text by its key.
#pragma once
#include "engine/ui/label.h"

namespace morva {

/// `text` in its template is a key, or the text itself where there is no such key.
class TranslateText : public Label {
 public:
  std::vector<Ref<Label>> textList;  // others that show the same
  std::string buttonTextString;
  bool useTranslate = true, useRichText = true, useAlignByGeometry = true;

  void SetText(const std::string& keyOrText);
  void SetNumber(int32 number) { SetText(std::to_string(number)); }
  /// Counts from the next text on.
  void SetUseRichText(bool use) { useRichText = use; }

  void onEnable() override;

  MEMBERS(TranslateText, Label, textList, buttonTextString, useTranslate, useRichText,
          useAlignByGeometry, SetText, SetNumber, SetUseRichText)

 private:
  void refresh();
};

/// What a label shows for a key: its text, or the key where it has none.
std::string translated(const std::string& keyOrText);

}  // namespace morva
