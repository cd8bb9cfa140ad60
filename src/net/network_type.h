#pragma once

namespace game {

enum class NetworkType { ConnectSucceed = 0, ConnectFail = 1, DisConnect = 2, Initiative = 3, Kick = 4 };

}  // namespace game
