// Who is signed in, where the web services are, and the frame counter: what the application object knows and modules
// below it read.
#pragma once
#include <cstdint>
#include <string>

namespace game::Session {

// ---- the player
inline std::int64_t accountUserID = 0;    // of the web account
inline std::int64_t accountPlayerID = 0;  // on the game server
std::string GameServerID();               // account name of the last sign-in
void SetGameServerID(const std::string& account);
inline bool RealIdCheck = false;  // accounts without a checked real name have to pass that check first
inline bool ServerCmd = true;
inline int signIns = 0;  // on the game server, also after a lost connection

// ---- web services; every address ends in "/"
inline std::string saveIp, centerIp;  // in place of the build's address, without the "/"
inline bool getVersion = true;        // false: the last version check failed
std::string WWWPlatform();
std::string WWWIp();
std::string WWWCenterIP();
std::string WWWBoardIP();

std::string GameGUID();  // of this device

// ---- the frame
inline std::uint32_t mainFrame = 0;
inline bool isUpdateFrame = false;  // true in every fourth frame, for what needn't be fresh
inline bool QuitFlag = false;

}  // namespace game::Session
