#include <fstream>

#define TINYGLTF_IMPLEMENTATION
#include "engine/assets/gltf/gltf.h"
