// Widgets that come and go during a battle. None is destroyed: the idle ones wait switched off.
#pragma once
#include "engine/scene/tween.h"
#include "engine/ui/widget.h"

namespace game {

template <class T> class WidgetPool {
public:
    // An idle one, or a new copy of the template below the parent. None: the template has no such component.
    T* Take(const engine::Object* original, engine::Object& parent) {
        std::erase(idle_, nullptr);
        T* widget = nullptr;
        if (!idle_.empty()) {
            widget = idle_.back();
            idle_.pop_back();
        } else if (original && original->get<T>()) {
            widget = engine::copy(*original, &parent).template get<T>();
        } else {
            return nullptr;
        }
        widget->object().resetLocal();
        widget->object().setActive(true);
        out_.emplace_back(widget);
        return widget;
    }

    // Ends its tweens and routines. One that isn't out is passed over.
    void Give(T& widget) {
        if (!std::erase(out_, &widget)) return;
        engine::tween::kill(widget.object());
        widget.object().setActive(false);
        idle_.emplace_back(&widget);
    }
    void GiveAll() {
        for (const engine::Handle<T>& widget : Out())
            if (widget) Give(*widget);
    }
    std::vector<engine::Handle<T>> Out() const { return out_; }  // the oldest first

private:
    std::vector<engine::Handle<T>> out_, idle_;
};

}  // namespace game
