// Signing in and sharing through social platforms. Each has an adapter, which a build adds to mListKplatform; requests
// to a platform without one are never answered.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace game::KPlatform {

enum class PlatformType { facebook = 0, google = 1, twitter = 2 };
enum class ResponseState { Begin = 0, Success = 1, Fail = 2, Cancel = 3, BeginUPLoad = 4 };
struct AuthData {
    std::string id, name;  // the player there; the id never changes
};
using AuthHandler = std::function<void(PlatformType type, ResponseState state, const AuthData& data)>;
using ShareHandler = std::function<void(PlatformType type, ResponseState state)>;

class Kplatform {
public:
    virtual ~Kplatform() = default;
    virtual PlatformType KPlatformtype() const = 0;
    virtual void DoAuth(AuthHandler) {}
    virtual void DoShare(const std::string& /*imagePath*/, ShareHandler) {}
};

namespace KPlatformManager {
inline std::vector<std::unique_ptr<Kplatform>> mListKplatform;
Kplatform* GetKplatform(PlatformType type);
void DoAuth(PlatformType type, AuthHandler authCB);
void DoShare(PlatformType type, const std::string& imagePath, ShareHandler shareCB);
}  // namespace KPlatformManager

}  // namespace game::KPlatform
