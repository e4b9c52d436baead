# Read by run and test. Goes to the project's folder.

cd "$(dirname "$(readlink -f "$0")")" || exit

packages="cmake ninja-build ccache g++ pkg-config libwxgtk3.2-dev libgtk-3-dev libssl-dev libxcb1-dev
    libgtest-dev libgmock-dev libbenchmark-dev xvfb xauth locales"

fail()
{
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# Installs what building and testing need. With everything in place it asks no package server.
install_missing()
{
    local missing="" package as_root="" log
    for package in $packages; do
        [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=" $package"
    done
    [ -n "$missing" ] || return 0

    if [ "$(id -u)" != 0 ]; then
        sudo -n true 2>/dev/null || sudo -v 2>/dev/null ||
            fail "packages are missing, install them as root: apt-get install$missing"
        as_root=sudo
    fi
    echo "Installing$missing"
    log=$(mktemp)
    if ! { $as_root apt-get -q update && $as_root env DEBIAN_FRONTEND=noninteractive \
               apt-get -qy --no-install-recommends install $missing; } >"$log" 2>&1; then
        cat "$log" >&2
        rm "$log"
        fail "this failed: apt-get install$missing"
    fi
    rm "$log"
}
