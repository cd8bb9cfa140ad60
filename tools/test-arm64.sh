#!/usr/bin/env bash
# Battles must be the same on every processor: builds the battle engine here and for 64-bit ARM, lets both play the same
# battles, and compares what they tell. The ARM one runs under emulation.
source "$(dirname "$0")/setup.sh"
install_packages g++ g++-aarch64-linux-gnu qemu-user

sources=($(find src/battle/engine src/battle/effects -name '*.cpp') tests/battle/engine/{random,golden}_battle*.cpp tests/battle/arm64/main.cpp)
flags="-std=c++20 -O2 -fno-devirtualize -fwrapv -ffp-contract=off -I. -Isrc"

# build_battles COMPILER FOLDER
build_battles() {
    mkdir -p "$2"
    local objects=()
    for source in "${sources[@]}"; do
        object="$2/${source//\//_}.o"
        objects+=("$object")
        [ "$object" -nt "$source" ] && [ -z "$(find src/battle tests/battle -name '*.h' -newer "$object")" ] ||
            echo "$1 $flags -c $source -o $object"
    done >"$2/todo"
    xargs -r -d '\n' -P "${JOBS:-$(nproc)}" -I{} sh -c '{}' <"$2/todo"
    "$1" -static "${objects[@]}" -o "$2/battles"
}

build_battles g++ build/arm64/here
build_battles aarch64-linux-gnu-g++ build/arm64/there
build/arm64/here/battles >build/arm64/here.txt
qemu-aarch64 build/arm64/there/battles >build/arm64/there.txt
cmp build/arm64/here.txt build/arm64/there.txt
echo "$(wc -l <build/arm64/here.txt) lines, the same on both processors"
