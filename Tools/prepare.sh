# Sourced by ./run and ./test: installs what is missing, then builds into build/.
# Says each step in a line; a second call only looks and goes on.

# Whoever stops a build does not want the next.
trap 'exit 130' INT

say() { printf '\033[1m%s\033[0m\n' "▸ $*"; }

install_packages() { # install_packages [MORE…]
    local wanted missing
    wanted="$(grep -v '^#' Tools/packages.txt) $*"
    command -v npm > /dev/null || wanted="$wanted npm"
    missing=$(for p in $wanted; do
        dpkg-query -W -f='${db:Status-Status}' "$p" 2> /dev/null | grep -qx installed || echo "$p"
    done)
    [ -z "$missing" ] && return
    local root=""
    [ "$(id -u)" = 0 ] || root="sudo"
    say "Installing packages: $(echo $missing)"
    $root apt-get update -qq
    $root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing > /dev/null
}

# The open icon set that our drawings start from (MIT). Kept in .cache/, never in the repository.
fetch_icons() {
    local version=1.2.6 dir=.cache/icons
    [ -f "$dir/$version/package/icons.json" ] && return
    say "Fetching the icon set"
    # Whoever stops it halfway must not find half of them the next time.
    mkdir -p "$dir" .cache/draft
    (cd "$dir" && npm pack --loglevel=error --fetch-retry-maxtimeout=10000 "@iconify-json/fluent-emoji-flat@$version" > /dev/null \
        && tar -xzf iconify-json-fluent-emoji-flat-$version.tgz -C ../draft \
        && rm -rf "$version" && mv ../draft "$version") && return
    say "The icon set did not come: the first start needs the network"
    return 1
}

# How many compilers have room side by side: the sources of a folder together take up to a gigabyte. A container
# may have less memory than its machine.
compilers() {
    awk -v n=$(($(nproc) + 2)) '
        /^MemAvailable:/ && $2 / 1e6 < n { n = int($2 / 1e6) }
        FILENAME ~ /cgroup/ && $1 != "max" && $1 / 1e9 < n { n = int($1 / 1e9) }
        END { print n ? n : 1 }
    ' /proc/meminfo $(ls /sys/fs/cgroup/memory.max /sys/fs/cgroup/memory/memory.limit_in_bytes 2> /dev/null)
}

# A new build compiles the sources of a folder together, which takes a quarter of the time; one that is there
# keeps its way.
build() { # build FOLDER TARGET CMAKE-OPTIONS…
    local dir=$1 target=$2 jobs again
    shift 2
    jobs=$(compilers)
    if [ ! -f "$dir/build.ninja" ]; then
        say "Configuring $dir"
        cmake --fresh -S . -B "$dir" -G Ninja -DFOLDERS=ON "$@" > /dev/null
    fi
    say "Building"
    ninja -j "$jobs" -C "$dir" "$target" && return
    grep -q "^FOLDERS:BOOL=ON" "$dir/CMakeCache.txt" || return 1
    # What failed for want of memory, since others needed it too, goes with fewer compilers. Else only what was
    # compiled together can do better alone: a mistake in a table stays one.
    say "Trying again what failed"
    again=$(ninja -j $(((jobs + 1) / 2)) -C "$dir" "$target") && return
    grep -q "^FAILED: .*/Unity/" <<< "$again" || return 1
    if [ -n "$(git status --porcelain -- '*.cpp' '*.h' 2> /dev/null)" ]; then
        say "If only two sources of a folder don't go together: cmake $dir -DFOLDERS=OFF compiles each alone"
        return 1
    fi
    # What nobody has changed is sound: two of its sources don't go together.
    say "Building once more, file by file"
    cmake "$dir" -DFOLDERS=OFF > /dev/null
    ninja -j "$jobs" -C "$dir" "$target"
}
