/*
 * Gathers all that a person is drawn from: six figures, their motions, moving textures and bone
 * effects. LoadAvatar makes a task for each piece, waits for the item tables, and only then asks
 * which extras the shown items bring. It awaits the pieces one by one, gives up if a required one
 * is missing, and finally adjusts the figures so that they fit together.
 */
#include "gfx/avatar/parts.h"

#include "engine/base/log.h"
#include "foundation/fill_text.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/avatar/extras.h"

namespace morva {
namespace {

using namespace NativeGraphics;

constexpr const char* kEffects = "avatar/bone_effect.zip";

std::array<int32, 4> items(const AvatarLook& look) {
  return {look.m_appearanceWeaponID, look.m_appearanceBodyID, look.m_appearanceHatID,
          look.m_appearanceDecorationID};
}

/// Women wear some effects at other places; those have files of their own.
std::string effectFile(int32 bone, int32 effect, int32 gender) {
  constexpr int32 kWomen = 20000, kNone = 65535;
  auto file = [&](int32 number) {
    return fillText("effect/{0}_{1}.d4d", getBoneName(bone), number);
  };
  // For a woman, effect 7 on bone 13 first looks for effect/Head_20007.d4d and falls back to
  // effect/Head_7.d4d when the archive lacks it.
  int32 own = effect + kWomen;
  bool has = gender == 1 && own != kNone && NativeUnzip::checkZipedFile(kEffects, file(own));
  return file(has ? own : effect);
}

// The look is taken by value because the coroutine goes on after its caller's statement has ended.
Task<std::vector<std::shared_ptr<const M3GWorld>>> loadUvAnimations(AvatarLook look) {
  constexpr int32 kInOneArchive = 30;
  std::vector<std::shared_ptr<const M3GWorld>> worlds;
  for (auto item : items(look)) {
    auto found = avatarExtras().uvAnimations.find(item);
    if (found == avatarExtras().uvAnimations.end()) continue;
    // The loop runs over a copy, since it waits inside and the table could change meanwhile.
    // Number 45 is looked for in uv_1.zip, as 45 / 30 is 1.
    for (auto number : std::vector(found->second)) {
      auto zip = fillText("avatar/uv_{0}.zip", number / kInOneArchive);
      auto file = fillText("uv_{0}.d4d", number);
      co_await Preload(zip, file);
      if (auto world = LoadM3GWorld(zip, file)) worlds.push_back(world);
    }
  }
  co_return worlds;
}

Task<std::vector<AvatarParts::Effect>> loadEffects(AvatarLook look) {
  std::vector<AvatarParts::Effect> effects;
  for (auto item : items(look)) {
    auto found = avatarExtras().boneEffects.find(item);
    if (found == avatarExtras().boneEffects.end()) continue;
    for (auto [bone, effect] : std::vector(found->second)) {
      auto file = effectFile(bone, effect, look.m_gender);
      co_await Preload(kEffects, file);
      // The file may hold either kind, so both loaders try it. The entry is added whatever they
      // return.
      effects.push_back({bone, effect, LoadFigure(kEffects, file), LoadM3GWorld(kEffects, file)});
    }
  }
  co_return effects;
}

Task<Figure> loadHat(int32 model, int32 texture, uint32 mode) {
  if (model == 0) co_return Figure{};
  co_return co_await LoadPart(hatFiles(model, texture, mode));
}

}  // namespace

Task<std::optional<AvatarParts>> LoadAvatar(AvatarLook look) {
  auto body = LoadPart(bodyFiles(look)), face = LoadPart(faceFiles(look)),
       hair = LoadPart(hairFiles(look));
  // Without a weapon this task is empty and must not be awaited, which is why the same test on
  // m_weaponMbac guards the co_await below.
  auto weapon = look.m_weaponMbac < 0 ? Task<Figure>() : LoadPart(weaponFiles(look));
  auto hat = loadHat(look.m_hatMbac, look.m_hatBmp, look.m_hatMode);
  auto decoration = loadHat(look.m_decoMbac, look.m_decoBmp, look.m_decoMode);
  auto mtra = LoadMtraAsync(look.m_mtra);
  // Both extras loaders look into the item tables, so these have to be filled before the loaders
  // are called.
  co_await loadAvatarExtras();
  auto worlds = loadUvAnimations(look);
  auto effects = loadEffects(look);

  AvatarParts parts{.hiddenHair = look.m_hiddenHair};
  parts.body = co_await body, parts.face = co_await face, parts.hair = co_await hair;
  if (look.m_weaponMbac >= 0) parts.weapon = co_await weapon;
  parts.hat = co_await hat, parts.decoration = co_await decoration;
  parts.mtra = co_await mtra;
  parts.uvAnimations = co_await worlds, parts.effects = co_await effects;

  if (!parts.body) logError("body load error!!");
  // A missing hat or decoration is no reason to fail. This return has to come before the next
  // step, which takes the hair's first texture and so needs loaded hair.
  if (!parts.body || !parts.face || !parts.hair || (look.m_weaponMbac >= 0 && !parts.weapon))
    co_return std::nullopt;
  // What a hat leaves of the hair is part of the hat, in the hair's colour.
  for (auto* worn : {&parts.hat, &parts.decoration})
    if (*worn) worn->textures.push_back(parts.hair.textures[0]);
  for (auto* part :
       {&parts.body, &parts.face, &parts.hair, &parts.weapon, &parts.hat, &parts.decoration})
    part->units = Figure::kAvatarUnits;
  co_return parts;
}

}  // namespace morva
