// How characters grow beyond their first missions: arucristas set on pages, statuses that
// experience releases, extra points, and a weapon that can ignite. The server decides; what follows
// from its word is reckoned here.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "net/packets/zuridodur.h"

namespace morva {

enum CrystalColor : int8 { CRYSTAL_NONE, CRYSTAL_RED, CRYSTAL_GREEN, CRYSTAL_BLUE };

/// Between the arucristas of a page: each pair of colours gives something of its own.
inline constexpr int32 kBoardLines = 8;
/// Red counts 1, green 2 and blue 4, both ends together; 0 when an end is empty.
int32 lineValue(const ArucristaStatusPacket& page, int32 line);

struct Zuridodur {
  // ---- Arucristas
  using Page = ArucristaStatusPacket;
  /// By its number from 0; empty beyond the last one.
  Page page(int32 number) const;
  Page page() const { return page(pageNumber()); }
  /// The one that counts.
  int32 pageNumber() const;
  void turnTo(int32 number);
  /// The number of the last one that is open.
  int32 lastPage() const;
  /// In the page that counts. 0 empties the place.
  void set(int32 place, ArucristaUnitPacket crystal);
  std::vector<Page> pages;

  // ---- Released statuses, each by its ReleaseStatus::Mode
  struct Release {
    int16 mode = ReleaseStatus::M_NONE;  // where experience goes
    std::array<int16, ReleaseStatus::M_MAX> level{0, 1, 1, 1, 1, 1, 1};
    std::array<int32, ReleaseStatus::M_MAX> exp{};  // since that level
  } release;
  /// No status counts for more than half the character's level.
  static int32 mostReleased();
  int32 released(int32 status) const;
  int32 totalReleased() const;
  int32 releasePoints() const;  // for the status menu to spend
  void gain(const ReleaseExpChangePacketRes& exp);
  /// What the player has yet to be told of.
  struct Gain {
    int16 mode;
    int32 exp;
    int16 newLevel;  // 0: the same as before
  };
  std::vector<Gain> gains;

  // ---- Extra points, by ExtraStatus::eExtra
  std::array<int16, ExtraStatus::ARU_BLUE + 1> extra{};
  int32 totalExtra() const;
  void setExtra(const std::vector<ExtraStatusUnit>& units);

  // ---- Ignition
  struct IgniteTime {
    int32 most, limit;  // seconds: that can be stored now, and some day before the next step
  };
  IgniteTime igniteTime() const;
  int32 recoveryTime() const;                  // of one second that burns, in real ones
  int32 igniteSeconds() const;                 // that are stored
  static constexpr int32 kIgniteSeconds = 30;  // that the weapon burns
  void setIgnite(const IgniteStatusPacket& status);
  std::optional<IgniteStatusPacket> ignite;

  void atLogin() { *this = {}; }

 private:
  int64 charge() const;  // in real seconds
  double _igniteSince = 0;
};

}  // namespace morva
