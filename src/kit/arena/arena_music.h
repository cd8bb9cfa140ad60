// The lobby music of the competitive modes. It plays as long as any of their windows wants it:
//     void OnRegisterEvent() override { music_.Start(); }
//     void OnUnRegisterEvent() override { music_.Stop(); }   // a tab window also calls its base
#pragma once

namespace game {

class ArenaMusic {
public:
    void Start(), Stop();  // twice is as once

private:
    static inline int arena_flag = 0;  // how many want it
    bool wanted_ = false;
};

}  // namespace game
