// Follows the player through the field, keeps out of walls, and does what scripts want.
//
// In the game's own places; angles are degrees. fieldCamera() is the one that the field shows:
// each frame, once the player has moved, its loop calls update() and then Reflect().
#pragma once
#include <functional>
#include <string>

#include "engine/draw/device.h"
#include "world/camera/camera_scene.h"

namespace morva {

class MorvaCamera {
 public:
  /// What the camera heeds. A test gives a scene of its own.
  std::function<CameraScene()> look = CameraScene::now;

  // The field's loop
  /// As new, behind the player, and as the player left it last time.
  void enterField();
  void Initialize();
  void update(int32 milliseconds);
  /// Follows the player without the rest of an update.
  void updateCamPos(int32 milliseconds);
  /// Places the scene's camera.
  void Reflect() const;

  // Where it is; never the script's camera
  Vector3 getEye() const { return _eye; }
  Vector3 getCenter() const { return _center; }  // what it looks at
  /// x is the pitch, y the yaw.
  Vector2 getRotation() const { return {_pitch, _yaw}; }
  float getLocalDistance() const { return _distance; }
  /// To the center, in lengths of the distance. Of two parts: on the ground, x and z.
  Vector3 GetForword3() const { return (_center - _eye) / _distance; }
  Vector2 GetForword2() const;
  Vector2 GetRight2() const;

  // To be placed
  void SetEye(Vector3 eye);
  /// Looks at who stands there, or steps towards them.
  void SetCenter(Vector3 feet);
  void SetCenterForce(Vector3 feet);
  void ResetCenter();
  /// Turns at once, unless it is locked.
  void SetRotationY(float yaw);
  void SetScriptRotationYForce(float yaw);
  /// Swings there within as many milliseconds as the yaw has degrees.
  void SetRotaionMoveY(float yaw);
  /// Around the player in a moment, and down to where one sees the horizon.
  void swingToHorizon(float yaw);
  /// Scripts call it at warps and where areas begin.
  void cameraReset();

  // Fingers
  /// A finger is so many pixels from where it began: the farther, the faster it turns. At 0 the
  /// drag is over.
  void SetRotXY(float x, float y);
  /// Comes nearer by so much, within limits.
  void Zoom(float nearer);
  float getZoom() const { return _zoom; }
  void setZoom(float distance) { _zoom = distance; }  // without limits
  void NoLimitZoom(int32 farther) { _zoom += float(farther) / 65536; }
  // It turns behind the player, who may not want that
  void setFollowCamera(bool follows) { _follows = follows; }
  bool getFollowCamera() const { return _follows; }
  void changeFollowCamera();
  /// When the player walks: it begins to turn once they look elsewhere.
  void updateFollowCamera();

  // Scripts
  struct ScriptValues {
    float EventCameraY = 0, extendedBattleCameraPosY = 0;  // raise what it looks at
    float extendedBattleCameraEyeY = 0;
    float extendedBattleCameraZoomAddMin = 0, extendedBattleCameraZoomAddMax = 0;
    int32 shakeTime = 0;     // tenths of a second; 255 is without end
    float shakeMonitor = 0;  // in hundredths
  };
  ScriptValues script;
  /// Fingers can't turn it any more.
  void setLockCamera(float yaw) { SetScriptRotationYForce(yaw), _isLocked = true; }
  bool getLockCamera() const { return _isLocked; }
  /// Heeds no walls.
  void SetFreeCamera(bool isFree) { _isFree = isFree; }
  bool GetSetFreeCamera() const { return _isFree; }

  /// Shows from now on what setScriptCamera() says. Switched off, the field's camera goes on from
  /// there.
  void useScriptCamera(bool used);
  bool GetScriptCameraFlg() const { return _usesScript; }
  /// Moves within so many tenths of a second. A start of which all is -3 is where it is now. An x
  /// above -2 and up to 0 stands for the field camera's own point; -2 at an end stays with it.
  /// Areas whose map is drawn aside take the points along, if `adjustPos` says so.
  void setScriptCamera(Vector3 startEye, Vector3 endEye, Vector3 startCenter, Vector3 endCenter,
                       int32 time, bool adjustPos);
  /// To the move's end.
  void Skip();
  /// Switches itself off when its move ends.
  void setCameraAutoReset(bool resets) { _resetsItself = resets; }
  bool GetCameraAutoReset() const { return _resetsItself; }
  Vector3 getScriptEye() const { return _scriptEye.now; }
  Vector3 getScriptCenter() const { return _scriptCenter.now; }

  /// How the player set it, to be kept between visits: RX=15.00@@RY=80.00@@ZOOM=8.00@@
  std::string getCameraInfoString() const;
  void setCameraInfoString(const std::string& text);

 private:
  enum class Drag : uint8 { ANY, YAW, PITCH };
  struct ScriptPoint {
    Vector3 now, end;
    bool staysWithField = false;  // its end is the field camera's own point
  };

  Clearing clearing() const;
  void follow(const CameraScene& scene);
  void center(Vector3 feet, bool steps);
  void turn(const CameraScene& scene, int32 milliseconds);
  void pitch(const FeatureConfig& features, float degrees);
  void turnBehind(float playerYaw);
  void sink(int32 milliseconds);
  void keepOutOfWalls(const CameraScene& scene, int32 milliseconds);
  float freeDistance(const CameraScene& scene) const;
  void stepScript(int32 milliseconds);
  void endScriptMove();
  void shake(int32 milliseconds);

  Vector3 _eye, _center;
  float _pitch = 15, _yaw = 80;
  float _lookUp = 0;               // on an island, beyond what the pitch allows: degrees
  float _zoom = 8, _distance = 8;  // as the player wants it, and as it is now
  bool _isLocked = false, _isFree = false;

  Drag _drag = Drag::ANY;
  float _pitchSpeed = 0, _yawSpeed = 0;

  bool _follows = false;
  bool _turnsBehind = false;
  float _followSpeed = 0;  // degrees a frame

  Vector3 _swingEye;
  float _swingTime = 0;  // milliseconds left
  float _horizonYaw = 0, _horizonTime = 0;

  bool _usesScript = false, _resetsItself = false;
  ScriptPoint _scriptEye, _scriptCenter;
  float _scriptTime = 0;  // milliseconds left; below 0 the move is over
  int32 _shaken = 0;      // milliseconds since the last step
};

MorvaCamera& fieldCamera();

}  // namespace morva
