// What an artist says about an object of a model or a scene beyond its shape, in the extras of its node:
//     {"layer": "Preview", "active": false, "BoxCollider": {"size": [1, 2, 1]}, "Actor": {"top": "body/head"}}
// A key that begins with a capital is a component with its values. A reference is a path from the top of the file.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/material.h"
#include "engine/scene/object.h"

namespace engine {

class AuthoredValues {
public:
    struct File {  // how names in the values are found; none: the file has no such thing
        std::function<Object*(std::string_view path)> object;
        std::function<std::shared_ptr<Texture>(std::string_view name)> picture;
    };
    explicit AuthoredValues(File file) : file_(std::move(file)) {}

    // Adds the components. Throws std::exception when the text is no JSON.
    void add(Object& object, const std::string& extras);
    // {"environment": {"fogEnd": 90}} in the extras of a scene.
    void addEnvironment(const std::string& extras);
    // Gives them their values, now that all exist. Returns what it couldn't make sense of, which is left out.
    std::vector<std::string> fill();

private:
    File file_;
    std::vector<std::function<void()>> later_;
    std::vector<std::string> problems_;
};

}  // namespace engine
