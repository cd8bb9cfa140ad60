#include "ui/notice/item_question.h"

#include "ui/widget_helpers.h"

namespace game {

void ItemQuestion::OnInitWindow() {
    originalHeight = labInfo->height();
    BGHeight = sprBG->height();
    BG2Height = sprBG2->height();
    posPanY = panItems->object().localPosition().y;
    posLineY = trLine->localPosition().y;
    posBtnY = trOKBtn->localPosition().y;
}

void ItemQuestion::setY(Node* node, float y) {
    const Vec3 at = node->localPosition();
    node->setLocalPosition({at.x, y, at.z});
}

int ItemQuestion::ask(const GameNoticeData& row, const std::string& info, GameNotice::Answer ok,
                      GameNotice::Answer cancel) {
    actionOk = std::move(ok);
    actionCancel = std::move(cancel);
    panItems->setClipOffset({0, 0});
    labInfo->setText(info);
    if (!row.okStr.empty()) labOK->setText(row.okStr);
    if (!row.cancelStr.empty()) labCancel->setText(row.cancelStr);
    const int higher = std::max(0, labInfo->height() - originalHeight);
    setY(&panItems->object(), posPanY - float(higher));
    return higher;
}

void ItemQuestion::finish(int higher) {
    trGrid->layout();
    if (auto* scroll = panItems->object().get<ScrollView>()) scroll->reset();
    sprBG->setHeight(BGHeight + higher);
    sprBG2->setHeight(BG2Height + higher);
    setY(trLine, posLineY - float(higher));
    setY(trOKBtn, posBtnY - float(higher));
    setY(trCancelBtn, posBtnY - float(higher));
}

void ItemQuestion::answer(GameNotice::Answer answer) {
    GameUtils::PlaySound("click");
    Close();
    if (answer) answer();
}
void ItemQuestion::OnClickOk() { answer(actionOk); }
void ItemQuestion::OnClickCancel() { answer(actionCancel); }

}  // namespace game
