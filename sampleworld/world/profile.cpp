// The cards that characters show to others.
#include "net/packets/profile.h"

#include "net/packets/account.h"
#include "sampleworld/contents/contents.h"
#include "sampleworld/world/game_server.h"
#include "sampleworld/world/guilds.h"
#include "sampleworld/world/memory.h"

namespace morva::sample {
namespace {

// What the player can change about the card, with the values that hold until then. Name, guild,
// gender, hair and face aren't kept here: cardOf reads them from the character each time.
struct Card {
  ProfileCardLayerAll layers{{{{-1, .55, .45, .5, 0, 0, 1, 0},
                               {1, 0, 0, 0, 0, 0, 1, 0},
                               {101, 0, 0, 0, 900, 400, .6, 345},
                               {103, 0, 0, 0, 800, 430, .4, 10}}}};
  int32 fontColor = 0xFFFFFF, backFontColor = 0x1C2637;
  int32 config = CharaProfileAppendPacket::USE_BACK_FONT_COLOR;
  std::string message = spoken("よろしくお願いします。~Nice to meet you.");
  UpdateProfileAvatarPacket look;  // nothing: as the character is dressed
};
const auto rememberedCard = remembers<Card>("profile card");

CharaProfileAppendPacket cardOf(GameServer& world, Person& who) {
  const auto& figure = who.figure;
  const auto& card = who.part<Card>();
  // Decides for each slot by itself: a chosen item wins, and 0 falls back to what the character
  // wears there. A card with only a hat chosen therefore still follows each change of weapon or
  // body.
  const auto worn = [&](int32 chosen, size_t slot) {
    return chosen ? chosen : int32(figure.equip[slot]);
  };
  // Null leads to the fixed text below in place of a guild's name.
  const auto* guild = guildOf(world, who.uuid());
  return {.profile = {.uuid = figure.uuid,
                      .name = figure.name,
                      .guild = guild ? guild->about.guildname : "_GM_NOAFFI",
                      .message = card.message,
                      .fontColor = card.fontColor,
                      .weapon = worn(card.look.weapon, PersonaFigure::EQ_WEAPON),
                      .body = worn(card.look.body, PersonaFigure::EQ_BODY),
                      .hat = worn(card.look.hat, PersonaFigure::EQ_APPEND),
                      .add = worn(card.look.add, PersonaFigure::EQ_ACCESSORY),
                      .motion = card.look.motion,
                      .gender = figure.gender,
                      .hairType = figure.hairType,
                      .hairColor = figure.hairColor,
                      .face = figure.faceType,
                      .layers = card.layers},
          .backFontColor = card.backFontColor,
          .config = card.config};
}

void showCard(Person& who, const AvatarUuidPacket& wish) {
  // When nobody is found under the uuid, nothing is sent at all.
  if (const auto other = who.world().findAnywhere(wish.uuid)) who.send(cardOf(who.world(), *other));
}
const auto showing = answers<showCard>(PI_RequestCharaProfileAppend);

/// No byte of this answer is known for a no. Players look at the card.
void done(Person& who) { tellResult(who, PI_UpdateCharaProfileResult, 1); }

void repaint(Person& who, const UpdateProfileCardLayerPacket& wish) {
  auto& card = who.part<Card>();
  // Replaces all layers together with the font color; nothing of the earlier ones is merged in.
  card.layers = wish.layers, card.fontColor = wish.fontColor;
  done(who);
}
const auto repainting = answers<repaint>();

void repaintAll(Person& who, const UpdateProfileCardLayerAppendPacket& wish) {
  auto& card = who.part<Card>();
  // Stores the two values that the shorter message lacks and leaves the rest to repaint. That one
  // calls done, so a second call here would answer twice.
  card.backFontColor = wish.backFontColor, card.config = wish.config;
  repaint(who, wish.cardLayer);
}
const auto repaintingAll = answers<repaintAll>();

void rewrite(Person& who, const UpdateCharaProfileMessage& wish) {
  who.part<Card>().message = wish.message;
  done(who);
}
const auto rewriting = answers<rewrite>();

void redress(Person& who, const UpdateProfileAvatarPacket& wish) {
  // Kept whole, so a field that is 0 in the new message undoes an earlier choice, and cardOf shows
  // what is worn again.
  who.part<Card>().look = wish;
  done(who);
}
const auto redressing = answers<redress>();

void hide(Person& who, const UpdateCharaProfileConfig& wish) {
  // Replaces the whole value and doesn't add to it: USE_BACK_FONT_COLOR, set at first, is gone
  // unless the message has it. repaintAll writes the same field, so the later message wins.
  who.part<Card>().config = wish.config;
  done(who);
}
const auto hidingParts = answers<hide>();

}  // namespace
}  // namespace morva::sample
