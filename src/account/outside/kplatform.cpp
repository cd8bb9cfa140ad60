/*
 * Logs sign-in and share requests and hands each to the adapter of its platform, together with the
 * handler that takes the answer. Without an adapter the request ends after the log line.
 */
#include "account/outside/kplatform.h"

#include "core/logging.h"

namespace game::KPlatform {

static const char* nameOf(PlatformType type) {
    constexpr const char* names[] = {"facebook", "google", "twitter"};
    // The enum value is the index, so the names must keep the order of PlatformType, and a new
    // type needs its name here.
    return names[int(type)];
}

Kplatform* KPlatformManager::GetKplatform(PlatformType type) {
    for (const auto& one : mListKplatform)
        if (one->KPlatformtype() == type) return one.get();
    return nullptr;
}

void KPlatformManager::DoAuth(PlatformType type, AuthHandler authCB) {
    Debuger::Log(std::string("DoAuth ") + nameOf(type));
    if (Kplatform* platform = GetKplatform(type)) platform->DoAuth(std::move(authCB));
}

void KPlatformManager::DoShare(PlatformType type, const std::string& imagePath, ShareHandler shareCB) {
    Debuger::Log(std::string("DoShare ") + nameOf(type) + " " + imagePath);
    if (Kplatform* platform = GetKplatform(type)) platform->DoShare(imagePath, std::move(shareCB));
}

}  // namespace game::KPlatform
