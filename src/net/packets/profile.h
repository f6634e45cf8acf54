// Profile cards: a character in a picture of four layers.
#pragma once
#include <array>

#include "net/packets/basic.h"

namespace morva {

constexpr PacketIdToClient PI_RequestCharaProfile{0xB600, kAnswered};
constexpr PacketIdToClient PI_UpdateCharaProfileLayers{0xB601, kUnanswered};
constexpr PacketIdToClient PI_UpdateCharaProfileMessage{0xB602, kUnanswered};
constexpr PacketIdToClient PI_UpdateCharaProfileAvatar{0xB603, kUnanswered};
constexpr PacketIdToClient PI_UpdateCharaProfileResult{0xB604, kSettled};
constexpr PacketIdToClient PI_RequestCharaProfileAppend{0xB605, kAnswered};
constexpr PacketIdToClient PI_UpdateCharaProfileConfig{0xB606, kUnanswered};
constexpr PacketIdToClient PI_UpdateCharaProfileLayersAppend{0xB607, kUnanswered};

struct ProfileCardLayer {
  int32 resourceId{};
  double hsv0{};  // hue, 1 is a full turn
  double hsv1{};  // saturation
  double hsv2{};  // brightness
  int32 posX{};
  int32 posY{};
  double scale{};
  int32 angle{};
};

/// The picture: base, frame and two points.
struct ProfileCardLayerAll {
  std::array<ProfileCardLayer, 4> layer{};
};

/// Somebody's card. Received.
struct CharaProfilePacket {
  static constexpr auto id = PI_RequestCharaProfile;
  int32 uuid{};
  std::string name;
  int16 job{};
  std::string guild;  // _GM_NOAFFI if there is none
  int64 lastLogin{};  // milliseconds ago
  std::string message;
  int32 fontColor{};  // 0xAARRGGBB
  int32 weapon{};     // what the figure wears
  int32 body{};
  int32 hat{};
  int32 add{};
  int32 motion{};  // its emotion
  int32 gender{};
  int32 hairType{};
  int32 hairColor{};
  int32 face{};
  ProfileCardLayerAll layers;
};

/// Somebody's card, with what its owner hides. Received.
struct CharaProfileAppendPacket {
  static constexpr auto id = PI_RequestCharaProfileAppend;
  enum Config {
    HIDE_JOB = 0x01,
    HIDE_GUILD = 0x02,
    HIDE_MESSAGE = 0x04,
    HIDE_LAST_LOGIN = 0x08,
    HIDE_FIGURE = 0x10,
    USE_BACK_FONT_COLOR = 0x20,
  };

  CharaProfilePacket profile;
  int32 backFontColor{};  // 0xAARRGGBB
  int32 config{};         // Config
};

/// The player changes the picture. Sent.
struct UpdateProfileCardLayerPacket {
  static constexpr auto id = PI_UpdateCharaProfileLayers;
  ProfileCardLayerAll layers;
  int32 fontColor{};
};

/// The player changes the picture, and what to hide. Sent.
struct UpdateProfileCardLayerAppendPacket {
  static constexpr auto id = PI_UpdateCharaProfileLayersAppend;
  UpdateProfileCardLayerPacket cardLayer;
  int32 backFontColor{};
  int32 config{};  // CharaProfileAppendPacket::Config
};

/// The player changes the text. Sent.
struct UpdateCharaProfileMessage {
  static constexpr auto id = PI_UpdateCharaProfileMessage;
  std::string message;
};

/// The player changes the figure. Sent.
struct UpdateProfileAvatarPacket {
  static constexpr auto id = PI_UpdateCharaProfileAvatar;
  int32 weapon{};
  int32 body{};
  int32 hat{};
  int32 add{};
  int32 motion{};
};

/// The player hides or shows parts of the card. Sent.
struct UpdateCharaProfileConfig {
  static constexpr auto id = PI_UpdateCharaProfileConfig;
  int32 config{};  // CharaProfileAppendPacket::Config
};

}  // namespace morva
