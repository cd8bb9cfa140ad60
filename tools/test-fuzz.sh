#!/usr/bin/env bash
# Gives each reader of tests/fuzz, or only NAME, made-up bytes for so many SECONDS. An input that ends the client, or
# that takes too much time or memory, is kept in build/fuzz/found.
source "$(dirname "$0")/setup.sh"
install_packages clang-16 libclang-rt-16-dev libc++-16-dev libc++abi-16-dev
build build/dev dev packages
build build/fuzz fuzz fuzz

names=(messages replies packages models layouts tables texts saves)
if [[ ${1:-} == [a-z]* ]]; then
    names=("$1")
    shift
fi
mkdir -p build/fuzz/found
for name in "${names[@]}"; do
    mkdir -p "build/fuzz/inputs/$name"
    build/fuzz/tests/fuzz "$name" "build/fuzz/inputs/$name" -max_total_time="${1:-120}" -timeout=2 -rss_limit_mb=1500 \
        -artifact_prefix="build/fuzz/found/$name-" 2>"build/fuzz/$name.log" || {
        tail -60 "build/fuzz/$name.log"
        exit 1
    }
    echo "$name: $(sed -n 's/^Done \(.*\) runs in .*/\1/p' "build/fuzz/$name.log") inputs, nothing found"
done
