// An entry in the city's column of events.
#pragma once
#include "engine/ui/view.h"
#include "kit/offers/attention_effect.h"
#include "player/city_event.h"
#include "ui/tutorial_copy.h"

namespace game {

struct EventIcon;
void ShowEventIcon(ui::Sprite& sprite, const EventIcon& icon);  // in its natural size
void SetIconWidth(ui::Sprite& sprite, int width);               // it keeps its shape

class EventUI : public ui::View, public ITutorialCleanacble {
public:
    DECLARE_VIEW(EventUI)
    UI(Label, mLabName)
    UI(Node, mTrTime)  // a trial's countdown
    UI(Label, mLabTime)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprMark)
    UI_ON(OnClickEvent)

    std::function<void(EventUI&)> actionOnDestory;  // its time is up

    void SetEvent(CityEvent& record);  // a trial's record learns when it matures
    const CityEvent& Event() const { return mCityEvent; }
    void RefreshMark();
    void ShowEffect(bool on) { effect_.Show(object(), on); }
    void CopyFrom(const engine::Component& raw) override;
    void onUpdate() override;

private:
    CityEvent mCityEvent;
    int time = 0;  // when it ends; 0: never, or it has
    AttentionEffect effect_;
};

}  // namespace game
