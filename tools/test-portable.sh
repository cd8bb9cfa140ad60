#!/usr/bin/env bash
# Checks every source of the client by itself, with Clang and libc++: the phone's compiler and library. That also finds
# an include that is missing but hidden by a neighbour in the same unit. Arguments: only these folders.
source "$(dirname "$0")/setup.sh"
install_packages clang-16 libc++-16-dev libc++abi-16-dev
build build/dev dev schema

mkdir -p build/portable
compile="clang++-16 -std=c++20 -stdlib=libc++ -Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-unused-const-variable
         -Isrc -Ibuild/dev/generated $(pkg-config --cflags-only-I freetype2 | sed 's/-I/-isystem /g')"
$compile -x c++-header -fpch-instantiate-templates src/pch.h -o build/portable/pch.h.pch
find "${@:-src}" -name '*.cpp' ! -name 'protoc-gen-*' | sort >build/portable/sources
xargs -P "${JOBS:-$(nproc)}" -n 4 $compile -include-pch build/portable/pch.h.pch -fsyntax-only <build/portable/sources
echo "$(wc -l <build/portable/sources) sources stand by themselves"
