// A player in the city with three heroes and a bag, on the local server. One hero is young, one is due for its first
// advancement, one has made them all.
#pragma once
#include "core/session.h"
#include "engine/ui/finger.h"
#include "model/hero/partner_info.h"
#include "net/network_manager.h"
#include "player/store.h"
#include "sample/server/player_state.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/notice_window.h"

namespace game {

struct Heroes : Store {
    static constexpr std::int64_t account = 10002, young = 1, due = 2, grown = 3;

    Heroes() {
        sample::LocalServer& local = client.server();
        local.run([&local] { fill(local.player(account)); });
        client.world.onStep(engine::World::Step::Input, [] { NetworkManager::Instance().Update(); });
        connected_ = NetworkManager::Instance().networkNotif.add([](NetworkType state) {
            if (state != NetworkType::ConnectSucceed) return;
            NetworkManager::Instance().InitSerialNum();
            NetworkManager::Instance().SendMsgToServer(
                NFMsg::AccountReq{.idActor = account, .version = 1, .accountID = "0_", .pwd = "x"});
        });
        bool loaded = false;
        const auto end = server.actionLoadUserEnd.add([&](const NFMsg::LoadUserEndAck&, bool) { loaded = true; });
        NetworkManager::Instance().ConncetToServer("127.0.0.1", local.gamePort());
        if (!client.until([&] { return loaded; })) throw std::runtime_error("the player can't sign in");
    }
    ~Heroes() override { NetworkManager::Instance().DisconnectToServer(); }

    static void fill(sample::Player& player) {
        auto& state = player.of<sample::PlayerState>();
        state.user.level = 90;
        state.user.gold = 1000000;
        state.user.mercenary_level = 5;
        state.items.clear();
        for (const auto& [item, count] : {std::pair(15, 50), std::pair(16, 20), std::pair(17, 10), std::pair(2001, 200),
                                          std::pair(2002, 200), std::pair(2003, 200), std::pair(3007, 20),
                                          std::pair(3011, 20), std::pair(3016, 20), std::pair(6, 1), std::pair(8, 2)})
            state.items.push_back({.id = std::int64_t(state.items.size()) + 1, .configID = item, .num = count});
        const int levels[] = {20, 60, 3085}, stars[] = {3, 3, 4};
        for (std::size_t i = 0; i < 3; ++i) {
            NFMsg::MsgPartner& hero = state.partners.at(i);
            hero.level = levels[i];
            hero.star = stars[i];
            // All but the young one wear six pieces.
            for (int slot = 1; i && slot <= 6; ++slot)
                state.equips.push_back({.id = std::int64_t(10 * i) + slot,
                                        .pos = slot,
                                        .configID = 4001 + 10 * slot + (i == 2 ? 2 : 0),
                                        .partnerid = hero.id,
                                        .level = i == 2 ? 300 : 0});
        }
    }

    template <class W> W* open() {
        W* window = ui().FindWindow<W>();
        return window && window->HasOpen() ? window : nullptr;
    }
    // Until a window has opened and shows its data.
    template <class W> W& shown() {
        if (!client.until([this] { return open<W>(); })) throw std::runtime_error(std::string(W::kind) + " isn't open");
        seconds(0.5);  // it has slid in
        return *open<W>();
    }
    PartnerPtr hero(std::int64_t id) { return team.GetPartner(id); }
    int owned(int item) { return team.GetItemCountByConfigID(item); }

    // The newest floating notice, which is then gone.
    std::string said() {
        client.frames(3);
        auto* notices = open<NoticeWindow>();
        if (!notices) return {};
        std::vector<NoticeNodeUI*> lines;
        notices->mTrNotice->collect(lines);
        const auto newest = std::ranges::min_element(
            lines, {}, [](const NoticeNodeUI* one) { return one->object().localPosition().y; });
        const std::string text = newest == lines.end() ? "" : (*newest)->mLabInfo->text();
        ui().DistoryWindow<NoticeWindow>();
        return text;
    }
    template <class W> void dismiss() { shown<W>().Close(); }
    // Answers the question on the screen with yes.
    void agree() {
        engine::ui::tap(shown<ConfirmWindow>().mTrOk);
        client.frames(2);
    }

private:
    engine::Subscription connected_;
};

}  // namespace game
