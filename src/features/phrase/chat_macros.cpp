/*
 * Finds the macros in a chat phrase, runs them in the order in which they stand, and returns the
 * text before the first. useMacro cuts the phrase at each macro's word and hands what follows, up
 * to the next one, to that macro's function. The table in macros() is built once, with the
 * channels' words ahead of those in kDeeds. A function returns true only when clothes have
 * changed; useMacro gathers these answers and calls changeEquip once at the end.
 */
#include "features/phrase/chat_macros.h"

#include <ranges>

#include "battle/monster_manager.h"
#include "characters/player.h"
#include "features/chat/speech.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "net/requests/zuridodur.h"
#include "skills/rules/book.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/zuridodur.h"
#include "text/conversions.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

using Slot = Player::Slot;
using enum Morva_Avatar::Slot;

// ---- Clothes. Each is true when the player wears something else now; the server hears of it once,
// after the last one.

struct Wanted {
  std::string name;
  ItemBag::Items items;  // none was refused already, if there is no such thing
};

bool isWorn(const ItemRef& item) { return Player::Instance()->isEquipItem(item->uuid); }

/// "NAME@+REFINE@◇CRYSTA@◇CRYSTA@☆BONUS", as the menu of phrases writes it. What is worn elsewhere
/// than in these slots isn't there to put on; weapons for show have one place alone.
Wanted findEquipment(const std::string& description, std::initializer_list<Slot> slots) {
  const auto parts = splitAt(description, "@");
  std::string refine, crystas[2], bonus;
  for (const auto& part : parts | std::views::drop(1)) {
    if (part.starts_with('+')) refine = part;
    // The first crysta goes to index 0, as that is still empty, and each later one to index 1, so
    // a third would replace the second.
    if (part.starts_with("◇") || part.starts_with("◆")) crystas[!crystas[0].empty()] = part;
    if (part.starts_with("☆")) bonus = part;
  }
  Wanted wanted{.name = parts[0]};
  const auto known = SearchItemName(replaced(wanted.name, "\u00A0", "_"));
  // What the search finds counts only if its whole name is the same, once blanks are made equal on
  // both sides.
  const auto isIt = [&](const ItemDB& item) { return withEqualBlanks(item.name) == wanted.name; };
  if (std::ranges::none_of(known, isIt)) {
    textLog().say(MSG_ERROR, "not_exist_equip"_text, wanted.name);
    return wanted;
  }
  wanted.items = customer().part<ItemBag>().getEquipItemData(wanted.name, refine, crystas[0],
                                                             crystas[1], bonus);
  // Something worn stays in the list if it sits in one of the slots or is an island weapon. The
  // callers need it there to see that the wish is already met.
  std::erase_if(wanted.items, [&](const ItemRef& item) {
    const auto isIn = [&](Slot slot) {
      return Player::Instance()->m_equipUUID[slot] == item->uuid;
    };
    return isWorn(item) && !item->isIslandWeapon() && std::ranges::none_of(slots, isIn);
  });
  if (wanted.items.empty()) textLog().say(MSG_ERROR, "not_possess_equip"_text, wanted.name);
  return wanted;
}

/// What is worn stays, unless there is something better.
bool equip(const std::string& description) {
  // Tuples compare from the left: the id first, then the number of filled slots, then the
  // refinement and so on. isWorn stands last, so between equals the worn one wins and equip
  // changes nothing.
  const auto worth = [](const ItemRef& item) {
    const auto crystas = std::ranges::count_if(item->slots(), [](int32 slot) { return slot != 0; });
    return std::tuple(item->id, crystas, uint8(item->refine), item->star != 0, item->attack,
                      item->defence, isWorn(item));
  };
  const auto found =
      findEquipment(description, {WEAPON, ARMOR, HAT, SPECIAL, ISLAND_BODY, ISLAND_HAT}).items;
  if (found.empty()) return false;
  const auto& best = *std::ranges::max_element(found, {}, worth);
  return !isWorn(best) && Player::Instance()->putOn(best->uuid);
}

bool takeOff(Slot slot) {
  const auto player = Player::Instance();
  // Fetched before the slot is emptied, because the line in the log still needs its name.
  const auto item = customer().part<ItemBag>().findItemByUUID(player->m_equipUUID[slot]);
  if (!item || !player->wear(slot, 0)) return false;
  textLog().say(MSG_INFO, "macro_ac_remove", item->getNameAddAngleBrackets());
  return true;
}

bool decorate(const std::string& description) {
  if (description == "0") return takeOff(DECORATION);
  const auto [name, items] = findEquipment(description, {DECORATION, ISLAND_DECORATION});
  // Any worn match ends it here, even if a better copy lies in the bag; equip does compare them.
  if (std::ranges::any_of(items, isWorn)) return false;
  // A copy that wear refuses only leads to the next one, while an item that isn't for the head
  // ends the search with an error.
  for (const auto& item : items) {
    if (!item->isHead()) return textLog().say(MSG_ERROR, "not_decoration_equip"_text, name), false;
    if (!Player::Instance()->wear(item->isAvater() ? ISLAND_DECORATION : DECORATION, item->uuid))
      continue;
    textLog().SetLog(MSG_INFO, item->getNameAddAngleBrackets() + getRString("equiped"));
    return true;
  }
  return false;
}

/// One of the kind that the player fights with, if there is one.
bool takeIslandWeapon(const std::string& description) {
  if (description == "0") return takeOff(ISLAND_WEAPON);
  const auto [name, items] = findEquipment(description, {ISLAND_WEAPON});
  if (items.empty()) return false;
  const auto player = Player::Instance();
  const auto own = customer().part<ItemBag>().findItemByUUID(player->m_equipUUID[WEAPON]);
  const auto fits = [&](const ItemRef& item) {
    // Without a weapon to compare with, every kind fits.
    return !own || item->getWeaponKindType() == own->getWeaponKindType();
  };
  const auto worn = std::ranges::find_if(items, isWorn), found = std::ranges::find_if(items, fits);
  // A worn one that fits stays, and a worn misfit gives way only to one that fits. If nothing is
  // worn and nothing fits, the last match is taken below.
  if (worn != items.end() && (fits(*worn) || found == items.end())) return false;
  const auto& item = found == items.end() ? items.back() : *found;
  const bool isDone = item->IsIslandWeaponItemByCrysta()
                          ? player->EquipItemWeaponAsIslandWeapon(item->uuid)
                          : player->putOn(item->uuid);
  // The uuid is read anew, after the change, whereas fits still compares with the weapon fetched
  // before it.
  const bool isForLooks = item->uuid != player->m_equipUUID[WEAPON];  // else it is the weapon now
  if (isDone && isForLooks && !fits(item))
    textLog().say(MSG_ERROR, "fixed_phrase_island_diff_kind"_text, item->getName());
  return isDone;
}

bool removeAvatar(const std::string&) {
  bool isChanged = false;
  // takeOff has to run for all four slots; a short-circuiting || would stop calling it after the
  // first success.
  for (auto slot : {ISLAND_WEAPON, ISLAND_BODY, ISLAND_HAT, ISLAND_DECORATION})
    isChanged |= takeOff(slot);
  return isChanged;
}

// ---- Skills

/// "NAME LEVEL TARGET". Names hold blanks, too, and one may begin another.
bool useSkill(const std::string& description) {
  constexpr std::pair<std::string_view, int32> kTargets[] = {
      {"me", AutomaticSkillUse::TARGET_ME},
      {"pt1", AutomaticSkillUse::TARGET_PT1},
      {"pt2", AutomaticSkillUse::TARGET_PT2},
      {"pt3", AutomaticSkillUse::TARGET_PT3},
  };
  // The added blank makes a skill's name match in whole words only, and lets a name at the very
  // end of the text match as well.
  const std::string text = std::string(trimmed(folded(description))) + " ";
  std::shared_ptr<Skill> skill;
  size_t length = 0;
  for (const auto& known : SkillManager::getAllSkillData()) {
    const std::string name = folded(known->m_skillName()) + " ";
    // The longest name wins, wherever it stands in the list: "heal all 3 me " begins with both
    // "heal " and "heal all ", and the second is taken.
    if (text.starts_with(name) && name.size() > length) skill = known, length = name.size();
  }
  if (!skill) return textLog().say(MSG_ERROR, "skill_not_exist"_text), false;
  const auto words = splitAt(text.substr(length), " ");
  const auto level = parseInt(words[0]);
  // The blank at the end of the text leaves an empty last piece, so "3 me " makes three pieces,
  // and "3 ", which lacks a target, only two.
  if (!level || words.size() < 3) return textLog().say(MSG_ERROR, "error_skill_macro"_text), false;
  const auto target =
      std::ranges::find(kTargets, words[1], &std::pair<std::string_view, int32>::first);
  if (*level < 1)
    textLog().say(MSG_ERROR, "skill_error_level"_text);
  else if (target == std::end(kTargets))
    textLog().say(MSG_ERROR, "skill_error_target"_text);
  else
    Player::Instance()->phraseSkills.setAutomaticSkill(*skill, *level, target->second);
  return false;
}

// ---- Arucristas

/// 1 is the first page.
void turnPage(int32 page) {
  const auto tell = [](const ResultPacket& answer, int32 asked) {
    if (answer.result == 0)
      textLog().say(MSG_INFO, "zuridodur_page_res"_text, asked);
    else
      textLog().say(MSG_ERROR, "zuridodur_page_refused"_text, asked);
  };
  // The player counts pages from 1, pageNumber() and the request from 0: page 3 is asked for as 2.
  // If it is already open, the answer is given here without a request.
  if (page == customer().part<Zuridodur>().pageNumber() + 1)
    tell({}, page);
  else
    doneOrSlow(RequestArucristaPage(int16(page - 1), {}).tells(tell, page));
}

bool changePage(const std::string& number) {
  // The first check that fails gives the one message, and turnPage runs only when none does. With
  // lastPage() at 4, pages 1 to 5 pass. A chosen target hinders the change just as combat does.
  const auto page = parseInt(number);
  if (!NativeConnection::checkZuridodur())
    textLog().say(MSG_ERROR, "zuridodur_not_open"_text);
  else if (!page)
    textLog().say(MSG_ERROR, "zuridodur_change_page_error"_text);
  else if (*page < 1 || *page > customer().part<Zuridodur>().lastPage() + 1)
    textLog().say(MSG_ERROR, "zuridodur_not_open_page"_text);
  else if (InCombat() || Player::Instance()->battle.target != -1)
    textLog().say(MSG_ERROR, "zuridodur_aru_slot_error"_text);
  else
    turnPage(*page);
  return false;
}

// ---- The table, behind the channels' own

constexpr struct Deed {
  // A word that ends in a blank is found only with that blank: "@eq" alone is no macro, but
  // "@avoff" is.
  const char *word, *help;
  bool (*run)(const std::string& argument);  // true when it has changed the player's clothes
} kDeeds[] = {
    {"@eq ", "macro_eq"_text, equip},
    {"@ac ", "macro_ac"_text, decorate},
    {"@aw ", "macro_aw"_text, takeIslandWeapon},
    {"@ap ", "macro_ap"_text, changePage},
    {"@avoff", "macro_avoff"_text, removeAvatar},
    {"@skill", "skill_use"_text, useSkill},
};

struct Macro {
  // Compared with a phrase already put into small letters, so a word with a capital letter in it
  // would never be found.
  std::u16string word;
  const char* help;
  std::function<bool(const std::string& argument)> run;
};

bool talk(const ChatChannel& channel, const std::string& text) {
  if (const char* why = channel.refusal())
    textLog().say(MSG_ERROR, why);
  else
    sayInPieces(channel, text);
  return false;
}

const std::vector<Macro>& macros() {
  static const auto all = [] {
    std::vector<Macro> list;
    const auto add = [&](const char* word, const char* help, auto run) {
      list.push_back({toUtf16(withEqualBlanks(word)), help, std::move(run)});
    };
    // The stored functions hold references to the channels and deeds, not copies, so both tables
    // must live as long as this list.
    for (const auto& channel : chatChannels())
      if (const auto [word, help] = channel.macro; word)
        add(word, help, [&](const std::string& text) { return talk(channel, text); });
    // In "@ac 0 @aw 0" the first argument arrives with the blank before "@aw", and decorate
    // wouldn't know it as "0". The blank U+00A0 takes two bytes in UTF-8, hence the 2.
    for (const auto& deed : kDeeds)
      add(deed.word, deed.help, [&](std::string argument) {
        while (argument.ends_with("\u00A0")) argument.resize(argument.size() - 2);
        return deed.run(argument);
      });
    return list;
  }();
  return all;
}

/// Macros are the same in capital and in wide letters.
std::u16string inSmallLetters(std::u16string text) {
  for (auto [first, last] : {std::pair(u'Ａ', u'Ｚ'), {u'ａ', u'ｚ'}, {u'A', u'Z'}})
    text = ConvertChar(std::move(text), u'a', first, last);
  return text;
}

}  // namespace

std::vector<ChatMacro> GetMacroList() {
  std::vector<ChatMacro> list;
  for (const auto& macro : macros()) list.push_back({toUtf8(macro.word), macro.help});
  return list;
}

std::string useMacro(const std::string& phrase) {
  const auto text = toUtf16(replaced(withEqualBlanks(phrase), "＠", "@"));
  // Serves only to find the words. Arguments are cut from text at the same places and keep their
  // capitals, so both strings must have the same length.
  const auto letters = inSmallLetters(text);
  const auto macroAt = [&](size_t place) {
    const auto begins = [&](const Macro& macro) {
      return letters.compare(place, macro.word.size(), macro.word) == 0;
    };
    // The first entry in the table wins: where one word begins another, the order in macros()
    // decides.
    const auto found = std::ranges::find_if(macros(), begins);
    return found == macros().end() ? nullptr : &*found;
  };
  const auto next = [&](size_t place) {
    while (place < text.size() && !macroAt(place)) ++place;
    return place;
  };
  const size_t first = next(0);
  bool isDressed = false;
  // For "hi @eq Hat@+1 @avoff" place is 3, end 14 and argument 7, so equip is given "Hat@+1". The
  // inner "@" begins no macro's word and therefore stays in the argument.
  for (size_t place = first, end = 0; place < text.size(); place = end) {
    end = next(place + 1);
    const auto& macro = *macroAt(place);
    const size_t argument = place + macro.word.size();
    isDressed |= macro.run(toUtf8(text.substr(argument, end - argument)));
  }
  if (isDressed) {
    const auto player = Player::Instance();
    player->changeEquip();
    player->setItemDelay(Player::EQUIP);
  }
  // Without a macro, first is text.size() and the whole phrase comes back, though with its blanks
  // made equal and "＠" turned into "@".
  return toUtf8(text.substr(0, first));
}

}  // namespace morva
