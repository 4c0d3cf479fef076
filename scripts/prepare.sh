# Brings in what the game is built from: Debian packages, and the pictures and fonts that package.json names.
# Sourced by ./play and ./check; on later runs it only looks.

packages=(clang-16 libclang-rt-16-dev llvm-16 cmake ninja-build ccache libgtest-dev libbenchmark-dev
    libsdl2-dev libsdl2-image-dev libfreetype-dev libharfbuzz-dev libfribidi-dev libunibreak-dev
    libboost-json1.81-dev libboost1.81-dev libsqlite3-dev libssl-dev ca-certificates
    libzstd-dev libfluidsynth-dev fluidr3mono-gm-soundfont)

fail() {
    echo "$1" >&2
    exit 1
}

install_packages() {
    local missing=() package
    for package in "${packages[@]}"; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    # Any Node.js will do; Debian's own npm clashes with some that people have.
    command -v npm >/dev/null || missing+=(npm)
    [ ${#missing[@]} -eq 0 ] && return

    local root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || fail "Please install these packages, or sudo: ${missing[*]}"
        root=(sudo)
    fi
    echo "Installing ${missing[*]}"
    local log=build/install.log
    # Without --no-remove a user's other Boost would go.
    "${root[@]}" apt-get update -q >"$log" 2>&1 &&
        "${root[@]}" env DEBIAN_FRONTEND=noninteractive \
            apt-get install -y --no-remove --no-install-recommends "${missing[@]}" >>"$log" 2>&1 ||
        fail "The packages could not be installed: $(grep -m1 '^E:\|^sudo:' "$log" || echo "see $log")"
}

install_art() {
    cmp -s package-lock.json node_modules/.installed && return
    echo "Fetching pictures and fonts"
    npm ci --ignore-scripts --no-audit --no-fund --fetch-retries=1 --fetch-retry-mintimeout=1000 \
        >build/art.log 2>&1 || fail "The pictures could not be fetched: $(grep -m1 'reason:' build/art.log ||
            grep -m1 'npm ERR!\|npm error' build/art.log || echo "see build/art.log")"
    cp package-lock.json node_modules/.installed
}

# build PRESET TARGET...
build() {
    local preset=$1 log=build/$1.log
    shift
    [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >"$log" 2>&1 ||
        fail "The build could not be set up: $(grep -m1 -A2 'CMake Error' "$log" | tr '\n' ' ')"
    [ -f "build/$preset/.ninja_log" ] || echo "Building, which takes a few minutes the first time"
    cmake --build --preset "$preset" --target "$@" >"$log" 2>&1 || {
        grep -E 'error:|Error |problem:|undefined reference' -A3 "$log" | head -n 40 >&2
        fail "The build failed; all of it is in $log"
    }
    exec 9>&-  # others may build while the game or the tests run
}

command -v apt-get >/dev/null || fail "The game is built with Debian's packages; this system has no apt-get."
mkdir -p build
foreign=$(find build -maxdepth 2 ! -writable -print -quit)
[ -z "$foreign" ] || fail "$foreign belongs to somebody else, as after a run with sudo: sudo chown -R $(id -un) build"
exec 9>build/lock  # two installations or builds at once would break each other
flock --nonblock 9 || {
    echo "Waiting until another ./play or ./check has built"
    flock 9
}
install_packages
install_art
