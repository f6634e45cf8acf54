/*
 * Turns the numbers of a look into archive and file names; no model or texture is read here.
 * Bodies find their archive by arithmetic and hats by searching, while faces, hair and weapons
 * have one fixed archive each.
 */
#include "gfx/avatar/look.h"

#include "engine/files/folder.h"
#include "foundation/fill_text.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

using NativeGraphics::PartFiles;

std::string GetBodyZipName(int32 body) {
  // Each archive from 2 on holds 30 numbers: 1001 to 1030 are in body_2.zip, 1031 is in
  // body_3.zip. From 9941 on the cap keeps the result at 300, until 10000 switches to archive 0.
  constexpr int32 kInOne = 30, kFirst = 1001, kLastArchive = 300;
  int32 archive = body >= 10000   ? 0
                  : body < kFirst ? 1
                                  : std::min(2 + (body - kFirst) / kInOne, kLastArchive);
  return fillText("avatar/body_{0}.zip", archive);
}

std::string GetHatZipName(int32 hat, const char* type) {
  const auto archiveName = [](int32 number) { return fillText("avatar/hat_{0}.zip", number); };
  int32 newest = 3;
  while (dataFolder().has(archiveName(newest + 1))) ++newest;  // the operators may add some
  // The newest archive is asked first, so a file there wins over one of the same name in an older
  // archive. The count above stops at the first gap: without hat_4.zip, a hat_5.zip is not found.
  for (int32 archive = newest; archive >= 0; --archive) {
    auto name = archiveName(archive);
    if (NativeUnzip::checkZipedFile(name, fillText("hat_{0}.{1}", hat, type))) return name;
  }
  return "";
}

PartFiles bodyFiles(const AvatarLook& look) {
  auto zip = GetBodyZipName(look.m_bodyMbac);
  return {zip, fillText("body_{0}.mbac", look.m_bodyMbac), zip,
          fillText("body_{0}.bmp", look.m_bodyBmp), look.m_bodyMode};
}

PartFiles faceFiles(const AvatarLook& look) {
  constexpr const char* kZip = "avatar/face_0.zip";
  return {kZip, fillText("face_{0}.mbac", look.m_faceMbac), kZip,
          fillText(look.m_gender ? "woman/face{0}_w.bmp" : "man/face{0}_m.bmp", look.m_faceBmp)};
}

PartFiles hairFiles(const AvatarLook& look) {
  constexpr const char* kZip = "avatar/hair_0.zip";
  return {kZip, fillText("hair_{0}.mbac", look.m_hairMbac), kZip,
          fillText("hair_{0}.bmp", look.m_hairBmp)};
}

PartFiles weaponFiles(const AvatarLook& look) {
  constexpr const char* kZip = "avatar/weapon_1.zip";
  return {kZip, fillText("weapon_{0}.mbac", look.m_weaponMbac), kZip,
          fillText("weapon_{0}.bmp", look.m_weaponBmp), look.m_weaponMode};
}

// Model and texture are searched for separately, since they may lie in different archives.
PartFiles hatFiles(int32 model, int32 texture, uint32 mode) {
  return {GetHatZipName(model, "mbac"), fillText("hat_{0}.mbac", model),
          GetHatZipName(texture, "bmp"), fillText("hat_{0}.bmp", texture), mode};
}

}  // namespace morva
