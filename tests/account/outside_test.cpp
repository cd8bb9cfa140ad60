// Reminders, ads and the notice board.
#include "account/notices/board_window.h"
#include "account/outside/ads_manager.h"
#include "account/outside/notificstion_manager.h"
#include "account/outside/outside_services.h"
#include "content/native_utils.h"
#include "core/game_time.h"
#include "tests/account/sign_in.h"

namespace game {

using testing::ElementsAre;

// ---- reminders

struct Device : NotificationService {
    static inline std::vector<std::string> scheduled;
    void cancelAll() override { scheduled.clear(); }
    void schedule(const std::string&, const std::string& title, const std::string&,
                  std::chrono::local_seconds at) override {
        scheduled.push_back(DeviceDate::ToText(at) + " " + title);
    }
};

struct Reminders : SignIn {
    static inline std::string now;
    Reminders() {
        now = "2026-12-26 12:00:00";
        DeviceDate::Now = [] { return DeviceDate::Time(*DeviceDate::FromText(now)); };
        outside().notifications = std::make_unique<Device>();
        NotificstionManager::InitLocalNotificstion();
    }
    ~Reminders() override {
        DeviceDate::Now = DeviceDate::systemTime;
        outside() = {};
    }
    static bool add(const char* when, NotificstionMsgType type = NotificstionMsgType::explore) {
        return NotificstionManager::AddNotificstion({.firTime = *DeviceDate::FromText(when), .type = type});
    }
};

TEST_F(Reminders, ComeByDayAndNotTogether) {
    EXPECT_FALSE(add("2026-12-26 11:59:59"));
    EXPECT_TRUE(add("2026-12-26 14:00:00"));
    EXPECT_FALSE(add("2026-12-26 16:00:00"));
    EXPECT_TRUE(add("2026-12-26 22:00:00"));
    EXPECT_TRUE(add("2026-12-26 23:30:00"));   // the next morning
    EXPECT_FALSE(add("2026-12-27 07:10:00"));  // and this one too
    NotificstionManager::SetNotification();
    EXPECT_THAT(Device::scheduled,
                ElementsAre("2026-12-26 14:00:00 Expedition complete", "2026-12-26 22:00:00 Expedition complete",
                            "2026-12-27 08:00:00 Expedition complete"));
}

TEST_F(Reminders, ComeOnceHoweverOftenThePlayerLeaves) {
    add("2026-12-26 14:00:00");
    add("2026-12-26 18:00:00", NotificstionMsgType::power);
    for (int i = 0; i < 3; ++i) {
        NotificstionManager::SetNotification();
        EXPECT_EQ(Device::scheduled.size(), 2u);
        NotificstionManager::InitLocalNotificstion();
    }
    now = "2026-12-26 15:00:00";
    GameSetting::LanguagePackage = LanguageType::Chinese;
    client.loadContent();
    NotificstionManager::SetNotification();
    NotificstionManager::InitLocalNotificstion();
    NotificstionManager::SetNotification();
    EXPECT_THAT(Device::scheduled, ElementsAre("2026-12-26 18:00:00 体力已满"));
    NotificstionManager::InitLocalNotificstion();
    GameSetting::SetNotification(NotificstionMsgType::power, false);
    NotificstionManager::SetNotification();
    EXPECT_THAT(Device::scheduled, ElementsAre());
}

TEST_F(Reminders, ADamagedListIsNoHarm) {
    GameSetting::NotificationSave = std::string(
        "1,soon,a,b,0,0;;x,2026-12-26 18:00:00,a,b,0,0;1,2026-12-26 18:00:00,a,b,9,0;1,2026-12-26 18:00:00,a;"
        "1,2026-12-26 19:00:00,a,b,1,0;");
    NotificstionManager::InitLocalNotificstion();
    NotificstionManager::SetNotification();
    EXPECT_EQ(Device::scheduled.size(), 1u);
}

// ---- ads

struct Source : AdsBase {
    int& shown;
    bool ready = true;
    explicit Source(int& shown) : shown(shown) {}
    void Init() override {}
    void Clear() override {}
    void OnShowAd() override { ++shown; }
    bool IsCanShowAd() const override { return ready; }
};

TEST_F(SignIn, AdsTakeTurnsAndRewardOnce) {
    GameTime::SetCurrentServerTime(1'800'000'000'000);
    AdsManager ads;
    ads.Init();
    ads.ShowRewardedAd(AdRewardType::MONEY);  // there is nothing to show
    int shown[2] = {0, 0};
    for (int& one : shown) ads.adsList.push_back(std::make_unique<Source>(one));
    auto& first = static_cast<Source&>(*ads.adsList[0]);
    ads.ShowRewardedAd(AdRewardType::GOLD);
    first.OnAdsSuccessFinish();
    EXPECT_EQ(ads.AdCD(), 0);  // gold doesn't make anyone wait
    ads.ShowRewardedAd(AdRewardType::GOLD);
    EXPECT_THAT(shown, ElementsAre(1, 1));
    NativeUtils::OnIDFAValue("unasked");
    EXPECT_THAT(shown, ElementsAre(1, 1));

    first.ready = false;
    ads.ShowRewardedAd(AdRewardType::MONEY);
    EXPECT_TRUE(first.IsWaitShow());
    first.ready = true;
    ads.OnUpdate();
    EXPECT_THAT(shown, ElementsAre(2, 1));
    first.OnAdsSuccessFinish();
    EXPECT_EQ(ads.AdCD(), 10);
    ads.ShowRewardedAd(AdRewardType::MONEY);
    EXPECT_THAT(shown, ElementsAre(2, 1));
    ads.Clear();
    AdsManager::Instance = nullptr;
}

// ---- the notice board

TEST_F(SignIn, TheBoardShowsNoticesByTab) {
    reply("xq7_news_notice.php", "news:Old,n0|news: Fair , n1;Nothing;Rain,n2||update:New heroes,u1:x");
    reply("xq7_news_notice_once.php", "Come {in May}and see{in June}.");
    bool closed = false;
    auto* board = UIManager::Instance()->OpenWindowByParam<BoardWindow>({[&] { closed = true; }});
    ASSERT_TRUE(client.until([&] { return !board->mLabDes->text().empty(); }));
    EXPECT_EQ(board->mLabTitle->text(), "Fair");
    EXPECT_EQ(board->mLabDes->text(), "[7a3f25]Come and see.[-]");
    EXPECT_EQ(board->mLabTime->text(), "[7a3f25]in June[-]");
    EXPECT_EQ(MessaManager::Instance().GetBoardInfos(0).size(), 2u);
    board->OnClickBoard(MessaManager::Instance().GetBoardInfos(0).at(1));
    EXPECT_EQ(board->mLabTitle->text(), "Rain");  // also before its text is there
    board->OnClickChangePage(board->mPageBtns[1]->object());
    ASSERT_TRUE(client.until([&] { return board->mLabTitle->text() == "New heroes"; }));

    reply("xq7_news_notice.php", "0");
    const auto asked = [this] { return this->asked().size(); };
    const std::size_t before = asked();
    board->Close();
    EXPECT_TRUE(closed);
    UIManager::Instance()->OpenWindow<BoardWindow>();
    client.frames(3);
    EXPECT_EQ(asked(), before);  // all of it is fresh
    EXPECT_EQ(board->mLabTitle->text(), "Fair");
    GameSetting::LanguagePackage = LanguageType::Chinese;
    board->Close();
    UIManager::Instance()->OpenWindow<BoardWindow>();
    EXPECT_TRUE(client.until([&] { return asked() > before; }));  // but not in this language
}

TEST_F(SignIn, NoBoardIsTooLongToBeShown) {
    std::string notices = "news:", text;
    for (int i = 0; i < 50'000; ++i) notices += engine::join("title", i, ",n", i, ';');
    for (int i = 0; i < 250'000; ++i) text += "a{}";
    reply("xq7_news_notice.php", notices);
    reply("xq7_news_notice_once.php", text);
    const std::clock_t from = std::clock();
    auto* board = UIManager::Instance()->OpenWindow<BoardWindow>();
    ASSERT_TRUE(client.until([&] { return !board->mLabDes->text().empty(); }));
    EXPECT_EQ(MessaManager::Instance().GetBoardListCount(), 5000);
    EXPECT_LT(double(std::clock() - from) / CLOCKS_PER_SEC, 3);
}

}  // namespace game
