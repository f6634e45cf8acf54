/*
 * Fills the window for one phrase and gives back what the player made of it. SetTransmitData sets
 * limits, texts and the list of macros, and keeps the callback; saving and cancelling both end in
 * answer, which calls it and closes the window. readEquip and readSkill build a line of macros
 * from the equipment or the support skills, and compose puts it in place of the body, after asking
 * if something stands there.
 */
#include "features/phrase/window_phrase_edit.h"

#include "characters/player.h"
#include "features/phrase/chat_macros.h"
#include "foundation/setting.h"
#include "foundation/text.h"
#include "skills/rules/book.h"
#include "skills/rules/rule_files.h"
#include "ui/left_off.h"
#include "ui/windows/ask.h"

namespace morva {

void WindowPhraseEdit::SetTransmitData(const WindowTransmitData& data) {
  const bool isEnglish = Setting::GetAppLanguage() == Setting::LANGUAGE_ENGLISH;
  _title->characterLimit = 16;
  _body->characterLimit = isEnglish ? 600 : 300;
  _title->setTextSilently(data.Phrase.title);
  _body->setTextSilently(data.Phrase.text);
  keepWriting(object(), fmt::format("phrase {} {}", data.Phrase.title, data.Phrase.text),
              {_title, _body});
  _macros->show(GetMacroList(), {column(&ChatMacro::word), column(&ChatMacro::help)});
  _callBack = data.CallBack;
}

std::string WindowPhraseEdit::equipMacros() {
  using enum Morva_Avatar::Slot;
  const auto player = Player::Instance();
  const auto worn = [&](const char* macro, Player::Slot slot, bool inDetail = true) {
    const std::string name =
        inDetail ? player->getEquipItemNameDetail(slot) : player->getEquipItemName(slot);
    return name.empty() ? "" : macro + name;
  };
  std::string text;
  for (auto slot : {WEAPON, ARMOR, HAT}) text += "@eq " + player->getEquipItemNameDetail(slot);
  const std::string decoration = worn("@ac ", DECORATION);
  // "@ac 0" is written when no decoration is worn, so the phrase says something about that slot,
  // too.
  text += decoration.empty() ? "@ac 0" : decoration;
  text += worn("@eq ", SPECIAL) + "@avoff" + worn("@aw ", ISLAND_WEAPON);
  for (auto slot : {ISLAND_BODY, ISLAND_HAT}) text += worn("@eq ", slot, /*inDetail=*/false);
  return text + worn("@ac ", ISLAND_DECORATION, /*inDetail=*/false);
}

/// As many as there is room for.
std::string WindowPhraseEdit::skillMacros() const {
  std::string text;
  for (const auto& skill : SkillManager::getAllSkillData()) {
    if (!skill->isSupportSkill() || !skillRuleFiles().isUseFixedPhraseMacro(skill->m_skillID))
      continue;
    for (const char* target : {"me", "PT1", "PT2", "PT3"}) {
      const std::string macro =
          fmt::format("@skill {} {} {}", skill->m_skillName(), skill->m_skillLv, target);
      // Stops before a macro that would reach the limit, so none is cut in half: with 300, a text
      // of 299 passes and 300 ends it.
      if (textLength(text + macro) >= _body->characterLimit) return text;
      text += macro;
      if (skill->m_Type1 != Skill::TYPE1_SUPPORT) break;  // others are for the player alone
    }
  }
  return text;
}

// The macros come by value, as they have to outlast the question.
Task<> WindowPhraseEdit::compose(const char* title, std::string macros) {
  if (!_body->text.empty() && !co_await agrees("read_equip_text_write", object(), title)) co_return;
  _body->change(_body->text = macros);  // as if the player had typed it
}

void WindowPhraseEdit::answer(std::optional<FixedPhrase> phrase) {
  // Emptied before the call, so the callback can't be told twice.
  if (auto told = std::exchange(_callBack, nullptr)) told(std::move(phrase));
  Destory();
}

}  // namespace morva
