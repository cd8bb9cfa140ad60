# Sourced by ./run, ./test and ./bench: installs what is missing, configures and builds.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages=(clang-16 cmake ninja-build ccache lld pkg-config
    libsdl2-dev libsdl2-mixer-dev libegl-dev libgles-dev libegl-mesa0 libgl1-mesa-dri
    libfreetype-dev libpng-dev libturbojpeg0-dev libglm-dev libstb-dev libtinygltf-dev fonts-wqy-microhei librecast-dev
    libcurl4-gnutls-dev libzip-dev nettle-dev nlohmann-json3-dev
    protobuf-compiler libprotoc-dev libprotobuf-dev libgtest-dev libbenchmark-dev)

install_packages() {
    local missing=()
    for package in "$@"; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}" >&2
    local root=()
    [ "$(id -u)" -eq 0 ] || root=(sudo)
    "${root[@]}" apt-get update -q >/dev/null
    "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends "${missing[@]}" >/dev/null
}

# build FOLDER PRESET TARGET...
build() {
    local folder=$1 preset=$2
    shift 2
    mkdir -p "$folder"
    # Two builds at once would spoil each other's libraries.
    exec {lock}>>"$folder/.lock"
    flock -n "$lock" || { echo "Waiting for another build in $folder" >&2 && flock "$lock"; }
    install_packages "${packages[@]}"
    [ "$folder/build.ninja" -nt CMakePresets.json ] || cmake --preset "$preset" -B "$folder" >/dev/null
    # A terminal sees the progress on one line; a log gets only what the compiler has to say.
    if [ -t 2 ]; then
        cmake --build "$folder" --target "$@" -- ${JOBS:+-j "$JOBS"} >&2
    else
        echo "Building $*" >&2
        cmake --build "$folder" --target "$@" -- ${JOBS:+-j "$JOBS"} --quiet >&2
    fi
    exec {lock}>&-
}
