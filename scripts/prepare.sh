# Brings in what the game is built from: Debian packages, and the pictures and fonts that package.json names.
# Sourced by ./play and ./check; on later runs it only looks.

packages=(cmake ninja-build ccache
    libsdl2-dev libsdl2-image-dev libfreetype-dev libharfbuzz-dev libfribidi-dev libunibreak-dev libicu-dev
    libsqlite3-dev libssl-dev ca-certificates
    libzstd-dev libfluidsynth-dev fluidr3mono-gm-soundfont)
if dpkg --compare-versions "$(dpkg-query -W -f='${Version}' libc-bin)" lt 2.37; then
    # What Debian 12 calls just clang and Boost is too old.
    packages+=(clang-16 lld-16 libboost-json1.81-dev libboost1.81-dev)
    for_tests=(libclang-rt-16-dev llvm-16)
else
    packages+=(clang lld libboost-json-dev libboost-dev)
    for_tests=(libclang-rt-dev llvm)
fi
# Whoever only plays waits for none of these.
[ -z "${with_tests:-}" ] || packages+=("${for_tests[@]}" libgtest-dev libbenchmark-dev)

fail() {
    echo "$1" >&2
    # Each program says it in its own words, or can't even write them down.
    [ "$(df --output=avail -m . | tail -n 1)" -ge 500 ] ||
        echo "The disk is full, or nearly so; the first build needs about 4 GB." >&2
    exit 1
}

stopped() {
    fail "Stopped; the next run goes on from here."
}

# As apt-get, but waits until no other program installs anything, and leaves what it says in the log.
apt_get() {
    local told=
    until "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive LC_ALL=C.UTF-8 apt-get "$@" >"$log" 2>&1; do
        [ $? -ne 130 ] || stopped  # under sudo, Ctrl-C may reach apt-get alone
        grep -q 'Could not get lock' "$log" || return 1
        [ "$told" ] || echo "Waiting until another program has installed its packages"
        told=yes
        sleep 2
    done
    ! grep -q 'Operation was interrupted' "$log" || stopped  # which apt-get calls a success
}

install_packages() {
    local missing=() package
    for package in "${packages[@]}"; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    # Any Node.js will do; Debian's own npm clashes with some that people have.
    command -v npm >/dev/null || missing+=(npm)
    [ ${#missing[@]} -eq 0 ] && return

    echo "Installing ${missing[*]}"
    local as_root=() log=build/install.log
    if [ "$(id -u)" -ne 0 ]; then
        as_root=(sudo)
        command -v sudo >/dev/null && sudo true ||
            fail "You may not install packages here. Please ask somebody who may to install those."
    fi
    # Some source may be out of order that none of them comes from.
    local complaint clash
    apt_get update || true
    complaint=$(grep -m1 'Failed to fetch\|^E:' "$log" || true)
    # Without --no-remove a user's other Boost would go.
    apt_get install -y --no-remove --no-install-recommends "${missing[@]}" && return
    clash=$(sed -n '/will be REMOVED:/,/^[^ ]/{/^ /p}' "$log" | xargs)
    [ -z "$clash" ] || fail "Other packages are in the way. To remove them: sudo apt-get remove $clash"
    fail "The packages could not be installed: $(
        grep -m1 '^E:' "$log" || tail -n 1 "$log")${complaint:+ ($complaint)}"
}

install_art() {
    cmp -s package-lock.json node_modules/.installed && return
    echo "Fetching pictures and fonts"
    npm ci --ignore-scripts --no-audit --no-fund --fetch-retries=1 --fetch-retry-mintimeout=1000 \
        >build/art.log 2>&1 || fail "The pictures could not be fetched: $(grep -m1 'reason:' build/art.log ||
            grep -m1 'npm ERR!\|npm error' build/art.log || tail -n 1 build/art.log)"
    cp package-lock.json node_modules/.installed
}

# build PRESET TARGET...
build() {
    local preset=$1 log=build/$1.log
    shift
    # A clone that was copied or renamed with its build folder would go on building the old one.
    { [ -f "build/$preset/build.ninja" ] &&
        grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt"; } ||
        cmake --fresh --preset "$preset" >"$log" 2>&1 ||
        fail "The build could not be set up: $(grep -m1 -A2 'CMake Error' "$log" | tr '\n' ' ')"
    [ -f "build/$preset/.ninja_log" ] || echo "Building, which takes a few minutes the first time"
    cmake --build --preset "$preset" --target "$@" >"$log" 2>&1 || {
        grep -m10 -A3 -E 'error:|Error |problem:|undefined reference' "$log" >&2 || tail -n 5 "$log" >&2
        fail "The build failed; all of it is in $log"
    }
    exec 9>&-  # others may build while the game or the tests run
    trap - INT
}

command -v apt-get >/dev/null || fail "The game is built with Debian's packages; this system has no apt-get."
trap stopped INT
mkdir -p build node_modules
foreign=$(find build node_modules -maxdepth 2 ! -writable -print -quit)
[ -z "$foreign" ] ||
    fail "$foreign belongs to somebody else, as after a run with sudo: sudo chown -R $(id -un) build node_modules"
exec 9>build/lock  # two installations or builds at once would break each other
flock --nonblock 9 || {
    echo "Waiting until another ./play or ./check has built"
    flock 9
}
install_packages
install_art
