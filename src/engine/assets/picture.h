// Pictures as artists deliver them: PNG and JPEG.
#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/material.h"

namespace engine {

// A damaged picture gives a small checkered one and a log line that names the file.
std::shared_ptr<Texture> decodePicture(std::string_view bytes, std::string name, std::string_view file);
std::shared_ptr<Texture> plainPicture(std::string name);  // the checkered one

// Shows nothing from now on, wherever it is shown.
void blank(Texture& texture);

}  // namespace engine
