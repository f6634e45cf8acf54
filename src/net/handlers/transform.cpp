// Who is disguised, and as what; and what the player can turn into.
#include "net/packets/transform.h"

#include "net/on.h"
#include "state/customer.h"
#include "state/position.h"
#include "state/transform.h"

namespace morva {
namespace {

bool isPlayer(int32 uuid) { return uuid == customer().loginAvatarUuid; }

/// Null for who isn't near.
Disguise* disguiseOf(int32 uuid) {
  if (isPlayer(uuid)) return &customer().part<OwnDisguise>();
  auto* who = customer().part<Neighbours>().find(uuid);
  return who ? &who->disguise : nullptr;
}

void RecieveMagicalCookie(const MagicalCookiePacketRes& cookie) {
  if (auto* who = disguiseOf(cookie.avataruuid)) who->SetMagicalModelNo(cookie.cookie);
}
const auto magicalCookie = on<RecieveMagicalCookie>(PI_MagicalCookie);

/// Who is near. The server may list the player, too, who knows better.
void RecieveAroundCookie(const MagicalCookiePacketRes& cookie) {
  if (!isPlayer(cookie.avataruuid)) RecieveMagicalCookie(cookie);
}
const auto aroundCookie = on<RecieveAroundCookie>(PI_AroundCookie);

/// Of others. The player's own form is told by the answers to their wishes alone.
void RecieveTransform(const TransformResultPacket& form) {
  if (auto* who = customer().part<Neighbours>().find(form.avataruuid))
    who->disguise.SetTransformModelNo(form.key.transformItemID, form.key.lv);
}
const auto transformed = on<RecieveTransform>(PI_TransformIsOnNotice, PI_OtherTransform);

/// The answer to the player's own wish, which may have failed.
void RecieveTransformOn(const TransformResultPacket& form) {
  if (form.key.transformItemID != -1 && isPlayer(form.avataruuid))
    customer().part<OwnDisguise>().SetTransformModelNo(form.key.transformItemID, form.key.lv);
}
const auto transformOn = on<RecieveTransformOn>(PI_TransformOn);

void RecieveAroundTransform(const AroundTransformPacketRes& forms) {
  for (const auto& form : forms.array) RecieveTransform(form);
}
const auto aroundTransform = on<RecieveAroundTransform>();

void RecieveTransformOff(const TransformOffPacketRes& end) {
  if (auto* who = disguiseOf(end.avataruuid)) who->SetTransformModelNo(-1, -1);
}
const auto transformOff = on<RecieveTransformOff>();

// ---- What the player can turn into

void change(const TransformItemArray& difference) {
  customer().part<TransformItemList>().change(difference);
  customer().raise(RECIEVED::DATA_FROM_SERVER_TRANSFORM_ITEM_LIST);
}

void ReceiveTransformItemList(const TransformItemListPageNoticePacketRes& page) {
  customer().part<TransformItemList>().receive(page);
  if (page.isEnd()) customer().raise(RECIEVED::DATA_FROM_SERVER_TRANSFORM_ITEM_LIST);
}
const auto ownForms = on<ReceiveTransformItemList>();

void ReceiveTransformItemIsUpdatedNotice(const TransformItemIsUpdatedNoticePacketRes& news) {
  change(news.diff);
}
const auto itemsUpdated = on<ReceiveTransformItemIsUpdatedNotice>();

void ReceiveTransformFavorite(const TransformFavoriteResultPacket& answer) {
  if (answer.resultCode == 0) change(answer.diff);
}
const auto favorite = on<ReceiveTransformFavorite>(PI_TransformFavoriteOn, PI_TransformFavoriteOff);

void ReceiveTransformSynthesis(const TransformCompositePacketRes& made) {
  if (made.isKnown()) change(made.diff);
}
const auto synthesis = on<ReceiveTransformSynthesis>();

}  // namespace
}  // namespace morva
