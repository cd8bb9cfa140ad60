// Packages made for one test, in place of all others.
#pragma once
#include <map>
#include <string>

#include "engine/assets/package.h"
#include "engine/assets/temporary_folder.h"

namespace game {

class MadePackages {
public:
    using Assets = std::map<std::string, std::string>;
    std::map<std::string, Assets> all;  // by name

    MadePackages() {
        engine::setApplicationFolder(folder_.path + "/application");
        engine::setStandIns([this](const std::string& name) -> std::unique_ptr<engine::Package> {
            const auto found = all.find(name);
            return found == all.end() ? nullptr : std::make_unique<Made>(name, found->second);
        });
    }
    ~MadePackages() { engine::setStandIns(nullptr); }
    const std::string& folder() const { return folder_.path; }

private:
    class Made final : public engine::Package {
    public:
        Made(const std::string& name, Assets assets) : Package(name), assets_(std::move(assets)) {}
        std::vector<std::string> names() const override {
            std::vector<std::string> all;
            for (const auto& [name, bytes] : assets_) all.push_back(name);
            return all;
        }

    private:
        std::optional<std::string> readBytes(std::string_view asset) const override {
            const auto found = assets_.find(std::string(asset));
            return found == assets_.end() ? std::nullopt : std::optional(found->second);
        }
        std::shared_ptr<engine::Texture> makeTexture(std::string_view asset) override {
            if (!readBytes(asset)) return nullptr;
            auto made = std::make_shared<engine::Texture>();
            made->name = asset;
            return made;
        }
        std::unique_ptr<engine::Sound> makeSound(std::string_view asset) override {
            if (!readBytes(asset)) return nullptr;
            auto made = std::make_unique<engine::Sound>();
            made->name = asset;
            return made;
        }
        engine::Object* makeObject(std::string_view asset) override {
            return readBytes(asset) ? &engine::createTemplate(std::string(asset)) : nullptr;
        }
        Assets assets_;
    };
    engine::TemporaryFolder folder_;
};

}  // namespace game
