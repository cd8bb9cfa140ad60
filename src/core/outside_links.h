// The ways out of the game: stores, community pages, sharing.
#pragma once
#include <string>

#include "core/game_setting.h"

namespace game {

enum class TaolunFunType {  // taolun: discussion; the entries of the community and share windows
    xinshou = 0,            // for beginners
    gonglue = 1,            // guides
    zhenrong = 2,           // lineups
    dati = 3,               // quiz
    tieba = 4,
    weixin = 5,
    taptap = 6,
    qq = 7,
    twitter = 8,
    facebook = 9,
    sina = 100,
};

namespace GameUtils {

// For every address that comes from a server, a text or a table: only http and https. Any other could start a program.
bool OpenWebPage(const std::string& address);

void GoAppStoreUpdate();                        // the store, its page, or the end
bool UpdateToMarketShop(GamePlatform channel);  // inside the store's own app
void LoginKtPlay(const std::string& address);   // at most one page in 2 s
std::string GetAppShareUrl();
bool ShowShareBtn();  // some stores forbid sharing
bool FunIsOpen(TaolunFunType type);

}  // namespace GameUtils

}  // namespace game
