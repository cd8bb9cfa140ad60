#include <gtest/gtest.h>

#include "content/language_manager.h"
#include "doors/social.h"
#include "engine/text/literal.h"
#include "sample/walks/support/fighting.h"
#include "social/mail/mail_manager.h"
#include "social/mail/mail_window.h"
#include "support/game.h"

namespace game {
namespace {

struct Mail : Game {
    static std::vector<std::int64_t> box(bool sorted) {
        std::vector<std::int64_t> ids;
        for (const MailPtr& mail : MailManager::Instance->MailList(sorted)) ids.push_back(mail->id);
        return ids;
    }
    const std::vector<NFMsg::MsgRewardItem> potion{{.config = 15, .num = 1}};
};

TEST_F(Mail, WhatIsStillToDoComesFirst) {
    receive(NFMsg::LoadMailAck{{{.id = 1, .status = 2},
                                {.id = 2, .createtime = 900},
                                {.id = 3, .status = 1},
                                {.id = 4, .createtime = 100, .rewards = potion},
                                {.id = 5, .createtime = 9000}}});
    EXPECT_EQ(box(true), (std::vector<std::int64_t>{4, 5, 2, 3, 1}));
}

TEST_F(Mail, ParametersBecomeNamesAndAMailThatDoesNotFitIsDroppedAlone) {
    allowError("doesn't fit its template");
    receive(NFMsg::LoadMailAck{{{.id = 1, .config = 47, .param = {"2"}},
                                {.id = 2, .config = 47, .param = {"x"}},
                                {.id = 3, .config = 20},
                                {.id = 4, .config = 8, .param = {"[ff0000]Eve", "b", "c"}}}});
    ASSERT_EQ(box(false), (std::vector<std::int64_t>{1, 4}));
    const auto& mails = MailManager::Instance->MailList();
    EXPECT_NE(mails[0]->info.find("[0d7c6e]" + LanguageManager::GetLanguage(5051015) + "[-]"), std::string::npos);
    EXPECT_NE(mails[1]->info.find(engine::literal("[ff0000]Eve")), std::string::npos);
}

TEST_F(Mail, ALateReadLeavesTheRewardsReceived) {
    receive(NFMsg::LoadMailAck{{{.id = 1, .rewards = potion}}});
    receive(NFMsg::MailOperateAck{{1, 77}, int(MailOperate::award)});
    receive(NFMsg::MailOperateAck{{1}, int(MailOperate::read)});
    EXPECT_FALSE(MailManager::Instance->HasClaimable());
}

TEST_F(Mail, TheOpenMailFollowsItsBox) {
    const NFMsg::LoadMailAck box{{{.id = 1, .rewards = potion}}};
    Door::OpenMail();
    seconds(0.5);
    receive(box);
    tap("MailItemUI#0");
    receive(box);  // after a lost connection
    receive(NFMsg::MailOperateAck{{1}, int(MailOperate::award)});
    const MailWindow& mails = window<MailWindow>();
    EXPECT_FALSE(mails.Shown()->IsClaimable());
    receive(NFMsg::MailDelAck{1});
    EXPECT_FALSE(mails.Shown());
}

TEST_F(Mail, TheBoxIsLoadedOnceAConnectionAndWarnsWhenAlmostFull) {
    MailManager::Instance->QueryMail();
    frames(2);
    NFMsg::LoadMailAck full;
    for (int id = 1; id <= 80; ++id) full.mails.push_back({.id = id});
    receive(full);
    Door::OpenMail();
    UNTIL(seesNotice(76));
    EXPECT_EQ(sent<NFMsg::QueryMailReq>().size(), 1);

    sample::cutConnection(*this);
    seconds(5);
    MailManager::Instance->QueryMail();
    UNTIL(sent<NFMsg::QueryMailReq>().size() == 2);
}

}  // namespace
}  // namespace game
