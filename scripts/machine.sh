# Sourced by ./test and ./play: installs what this machine lacks. ./play passes "window", because a window also needs a graphics library.
# Without DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK, a user who isn't root sees a needless warning at the first build.
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1 DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1 DOTNET_SKIP_WORKLOAD_INTEGRITY_CHECK=1
has_dotnet() { dotnet --list-sdks 2> /dev/null | grep -q '^10\.'; }
if ! has_dotnet; then export DOTNET_ROOT="$HOME/.dotnet" PATH="$HOME/.dotnet:$PATH"; fi

# Installs the missing packages of the system. Without apt-get, or without the rights of root, it only names them.
if [ "$(uname)" = Linux ]; then
    libraries=$({ ldconfig -p || /sbin/ldconfig -p; } 2> /dev/null)
    missing=()
    [[ ${1:-} != window || $libraries == *libGL.so.1* ]] || missing+=(libgl1)
    [[ $libraries == *libssl.so* ]] || missing+=(openssl ca-certificates)
    has_dotnet || command -v curl > /dev/null || missing+=(curl ca-certificates)
    if [ ${#missing[@]} -gt 0 ]; then
        if ! command -v apt-get > /dev/null; then
            echo "The game needs these packages (the names are those of Debian): ${missing[*]}" >&2
            exit 1
        elif [ "$(id -u)" != 0 ]; then
            echo "The game needs a few packages. Run: sudo apt-get install -y ${missing[*]}" >&2
            exit 1
        fi
        echo "Installing ${missing[*]}"
        apt-get update -qq
        DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" > /dev/null
    fi
fi

if ! has_dotnet; then
    echo "Installing .NET 10 into $DOTNET_ROOT"
    # The installer is downloaded completely before any of it runs.
    installer=$(mktemp)
    if ! curl -fsSL --proto '=https' https://dot.net/v1/dotnet-install.sh -o "$installer" \
        || ! bash "$installer" --channel 10.0 --install-dir "$DOTNET_ROOT" > /dev/null; then
        echo ".NET 10 could not be downloaded. Install the .NET 10 SDK, then start again." >&2
        exit 1
    fi
    rm -f "$installer"
fi
