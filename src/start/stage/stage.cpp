#include "start/stage/stage.h"

#include <map>

#include "content/bundle_load_helper.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "start/stage/exits.h"
#include "ui/await_answer.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_COMPONENT(Stage)

namespace {
engine::Handle<Stage> current;
std::map<StageType, StageArgs> recordArgs;
}  // namespace

struct Stage::ChangeStageState : fsm::Event {
    explicit ChangeStageState(Change change) : Event(EventType::ChangeStage), change(std::move(change)) {}
    Change change;
};

Stage* Stage::curstage() { return current; }

Stage* Stage::CreateStage(StageType type) {
    const std::string name = ToString(type);
    engine::Object& object = engine::create(name);
    auto* stage = dynamic_cast<Stage*>(object.add(name));
    if (!stage) {
        engine::error("there is no stage ", name);
        engine::destroy(&object);
        return nullptr;
    }
    return stage;
}

void Stage::onCreated() {
    current = this;
    setCurrentStage(this);
    engine::surviveSceneChange(object());
    mSagetype_ = ParseStageType(className());
    InitStateMachine();
}

void Stage::onStarted() {
    OnInitStage();
    stateMachine.Start();
}

void Stage::onDestroyed() {
    if (currentStage() == this) setCurrentStage(nullptr);
}

void Stage::InitStateMachine() {
    fsm::State& start = stateMachine.Child("start");
    mainloop = &stateMachine.Child("mainloop");
    fsm::State& changeStage = stateMachine.Child("changeStage");
    start.onEnter = [this](const fsm::Event&) { EnterStartState(); };
    mainloop->onEnter = [this](const fsm::Event&) {
        if (const auto change = std::exchange(kept_, {}))
            ChangeStage(change->type, change->args);
        else
            OnRunStart();
    };
    changeStage.onEnter = [this](const fsm::Event& event) {
        const Change& change = static_cast<const ChangeStageState&>(event).change;
        EnterChangeStageState(change.type, change.args);
    };
    start.Add(*mainloop, EventType::Run);
    mainloop->Add(changeStage, EventType::ChangeStage);
    changeStage.Add(*mainloop, EventType::Run);
}

void Stage::RunState() {
    OnInitScene([self = engine::Handle<Stage>(this)] {
        if (self) self->stateMachine.Send(EventType::Run);
    });
}

void Stage::OnRunStart() { std::exchange(GameNotice::untilNextScene, {}); }

// ---- from one stage to the next

void Stage::ChangeStage(StageType type, StageArgs args) {
    if (!engine::ClassEntry::find(ToString(type))) {
        engine::error("there is no stage ", ToString(type));
        LoadingProcess::NoticeCloseLoading();
        return;
    }
    Awaited::End();
    const auto& active = stateMachine.currentStates();
    const bool running = !active.empty() && active.front() == mainloop;
    if (!running || isChanging()) {
        const bool underWay = type == asked_;  // a second tap on the same button
        kept_ = underWay ? std::optional<Change>() : Change{type, std::move(args)};
        if (!running && type == StageType::LaunchStage) {
            // Back to the sign-in: what this stage is loading, or waits for, may never come.
            stopRoutines();
            timers_.StopAll();
            stateMachine.Send(EventType::Run);
        }
        return;
    }
    OnResetScene();
    asked_ = type;
    stateMachine.Send(std::make_unique<ChangeStageState>(Change{type, std::move(args)}));
}

void Stage::EnterChangeStageState(StageType type, StageArgs args) {
    nextStage_ = type;
    OnDestroyStage([this, type, args = std::move(args)] { switchTo(type, args); });
}

void Stage::OnDestroyStage(Completion completion) {
    stageArgs = nullptr;
    completion();
}

void Stage::switchTo(StageType type, StageArgs args) {
    engine::destroy(&object());  // lives on to the end of the frame
    Stage* next = CreateStage(type);
    if (!next) return;
    next->lastStage = mSagetype_;
    next->lastSceneName = sceneName;
    next->lastOtherStage = type == mSagetype_ ? lastOtherStage : mSagetype_;  // one battle may follow another
    next->stageArgs = std::move(args);
    next->kept_ = std::move(kept_);
}

void Stage::AddRecord(StageArgs record) { recordArgs[mSagetype_] = std::move(record); }
StageArgs Stage::PopRecord() {
    auto record = recordArgs.extract(mSagetype_);
    return record ? std::move(record.mapped()) : nullptr;
}

// ---- scenes

void Stage::LoadScene(const std::string& name, Completion completion) {
    sceneName = name;
    start(name == lastSceneName ? KeepScene(std::move(completion)) : LoadSceneCoroutine(name, std::move(completion)));
}

engine::Routine Stage::KeepScene(Completion completion) {
    LoadingProcess::OpenLoadingWnd(std::make_shared<AutoLoadingWatcher>());
    co_await engine::NextFrame{};
    OnBuildScene([this, completion = std::move(completion)] { finishLoading(completion); });
}

engine::Routine Stage::LoadSceneCoroutine(std::string name, Completion completion) {
    // Those of the last stage. Not after the load: a question that is asked meanwhile has to stay.
    UIManager::Instance()->DestoryWndByFlagType(UIFlagType::LoadingWnd, false);
    engine::World& world = engine::world();
    std::shared_ptr<BundleRef> package;
    bool missing = false;
    if (!world.canLoad(name)) {
        LoadingProcess::OpenLoadingWnd(std::make_shared<AutoLoadingWatcher>());
        package = BundleLoadHelper::GetInst().PreLoadScene(name);
        missing = !world.canLoad(name);
        if (missing) {
            engine::error("scene ", name, " can't be opened");
            sceneName = name = "Empty";
        } else {
            const auto ready = std::make_shared<bool>(false);
            PreLoading([ready] { *ready = true; });
            co_await engine::Until{[&ready] { return *ready; }};
        }
    } else if (!IsSpeedLoad) {
        const auto emptying = std::make_shared<SceneLoadingWatcher>();
        LoadingProcess::OpenLoadingWnd(emptying);
        const auto operation = world.load("Empty");
        emptying->Init(operation);
        co_await engine::Until{[&operation] { return operation->done(); }};
    }

    const auto loading = std::make_shared<SceneLoadingWatcher>();
    LoadingProcess::OpenLoadingWnd(loading);
    const auto operation = world.load(name);
    loading->Init(operation);
    co_await engine::Until{[&operation] { return operation->done(); }};
    co_await engine::NextFrame{};  // what is new has started
    OnChangeSceneComplete();
    co_await engine::NextFrame{};
    if (package) BundleLoadHelper::GetInst().UnLoadScene(package);

    if (missing) {
        stateMachine.Send(EventType::Run);  // only a running stage can change
        GameUtils::GotoLogin();
        co_return;
    }
    OnBuildScene([this, completion = std::move(completion)] { finishLoading(completion); });
}

void Stage::finishLoading(const Completion& completion) {
    TimerManager::StartFramer(1, TimeMode::Once, LoadingProcess::NoticeCloseLoading);
    if (completion) completion();
}

}  // namespace game
