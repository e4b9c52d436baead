# Read by run and test. Goes to the project's folder.

cd "$(dirname "$(readlink -f "$0")")" || exit

# The compiler links on all cores only where it finds make.
packages="cmake ninja-build ccache g++ make pkg-config libwxgtk3.2-dev libgtk-3-dev libssl-dev openssl libxcb1-dev
    libgtest-dev libgmock-dev libbenchmark-dev xvfb xauth locales"

fail()
{
    echo "$(basename "$0"): $*" >&2
    exit 1
}

# After a "sudo ./run" the build belongs to root, and everybody else would get a wall of errors.
blocked=$(find build ! -type l ! -writable -print -quit 2>/dev/null)
[ -z "$blocked" ] || fail "$blocked belongs to $(stat -c %U "$blocked"). Remove the build: sudo rm -r build"
[ -e build ] || [ -w . ] || fail "$PWD can't be written"

# Runs apt-get, after another one that is at work. What it said when it failed is added to $log.
apt()
{
    local output
    until output=$($as_root env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qy "$@" 2>&1); do
        if [[ $output != *"held by process"* ]]; then
            log+=$output$'\n'
            return 1
        fi
        sleep 2
    done
}

# Installs what building and testing need. With everything in place it asks no package server.
install_missing()
{
    local missing="" package as_root="" log=""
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
    apt update # one dead source fails it, and the others may do
    if ! apt --no-install-recommends install $missing; then
        echo "$log" >&2
        fail "this failed: apt-get install$missing"
    fi
}
