// What a person looks like, in numbers of files.
#pragma once
#include <string>
#include <vector>

#include "engine/base/types.h"
#include "gfx/model_cache.h"

namespace morva {

/// A hat or decoration 0 is none, and so is a weapon below 0. A mode exchanges the texture's
/// colours.
struct AvatarLook {
  int32 m_gender = 0;  // 0 man, 1 woman
  int32 m_bodyMbac = 0, m_bodyBmp = 0;
  uint32 m_bodyMode = 0;
  int32 m_faceMbac = 0, m_faceBmp = 0;
  int32 m_hairMbac = 0, m_hairBmp = 0;
  bool m_hiddenHair = false;
  int32 m_weaponMbac = 0, m_weaponBmp = 0;
  uint32 m_weaponMode = 0;
  int32 m_hatMbac = 0, m_hatBmp = 0;
  uint32 m_hatMode = 0;
  int32 m_decoMbac = 0, m_decoBmp = 0;
  uint32 m_decoMode = 0;
  int32 m_mtra = 1;  // how it moves

  /// The items that show. Some bring moving parts and effects of their own.
  int32 m_appearanceWeaponID = 0, m_appearanceBodyID = 0, m_appearanceHatID = 0,
        m_appearanceDecorationID = 0;
};

std::string GetBodyZipName(int32 body);
/// Hats are spread over several archives. Empty when none has it.
std::string GetHatZipName(int32 hat, const char* type);

/// Where each part's files are.
NativeGraphics::PartFiles bodyFiles(const AvatarLook& look);
NativeGraphics::PartFiles faceFiles(const AvatarLook& look);
NativeGraphics::PartFiles hairFiles(const AvatarLook& look);
NativeGraphics::PartFiles weaponFiles(const AvatarLook& look);
NativeGraphics::PartFiles hatFiles(int32 model, int32 texture, uint32 mode);

}  // namespace morva
