// The game's notices and privacy texts, as the web services tell them.
#pragma once
#include <string>
#include <vector>

#include "core/game_setting.h"
#include "engine/base/signal.h"

namespace game {

struct BoardInfo {
    bool IsUpdate = false;  // about a new version
    std::string Id, Title;
    std::string Des;  // empty until it was asked for
};

class MessaManager {
public:
    static MessaManager& Instance();

    engine::Action<> actionQueryBoard;                      // the list has arrived
    engine::Action<const BoardInfo&> actionQueryBoardOnce;  // the text of one
    engine::Action<const std::vector<std::string>&> actionQueryPrivacyPolicy;

    void QueryBoard();
    void QueryBoardOnce(const BoardInfo& info);
    void QueryPrivacyPolicy();

    int GetBoardListCount() const { return int(mDicBoardInfo.size()); }
    std::vector<BoardInfo> GetBoardInfos(int isUpdate) const;  // -1: all
    const BoardInfo* Find(const std::string& id) const;
    double mSendBoardTime = 0;  // real time at which the list arrived

private:
    std::vector<BoardInfo> mDicBoardInfo;  // no id twice
    engine::Subscription newLanguage_ =
        GameSetting::actionDefaultLanguageChange.add([this](LanguageType) { mDicBoardInfo.clear(); });
};

}  // namespace game
