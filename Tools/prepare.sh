# Sourced by ./run and ./test: installs what is missing, then builds into build/.
# Says each step in a line; a second call only looks and goes on.

say() { printf '\033[1m%s\033[0m\n' "▸ $*"; }

install_packages() {
    local wanted missing
    wanted=$(grep -v '^#' Tools/packages.txt)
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
    mkdir -p "$dir/$version"
    (cd "$dir" && npm pack --silent "@iconify-json/fluent-emoji-flat@$version" > /dev/null \
        && tar -xzf iconify-json-fluent-emoji-flat-$version.tgz -C "$version")
}

build() { # build FOLDER TARGET CMAKE-OPTIONS…
    local dir=$1 target=$2
    shift 2
    [ -f "$dir/build.ninja" ] && [ $# = 0 ] || { say "Configuring $dir"; cmake -S . -B "$dir" -G Ninja "$@" > /dev/null; }
    say "Building"
    ninja -C "$dir" "$target"
}
