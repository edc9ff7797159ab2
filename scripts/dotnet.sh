# Sourced by ./test and ./play: finds the .NET SDK, or puts it into the user's folder.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

has_sdk() { command -v "$1" >/dev/null && "$1" --list-sdks 2>/dev/null | grep -q '^10\.'; }

if ! has_sdk dotnet; then
    export DOTNET_ROOT="$HOME/.dotnet" PATH="$HOME/.dotnet:$PATH"
    if ! has_sdk "$DOTNET_ROOT/dotnet"; then
        echo "Bringing the .NET 10 SDK into $DOTNET_ROOT ..."
        installer=$(mktemp)
        curl -fsSL https://dot.net/v1/dotnet-install.sh -o "$installer" || {
            echo "No .NET 10 SDK here, and none could be fetched. Install it, then start again." >&2
            exit 1
        }
        bash "$installer" --channel 10.0 --install-dir "$DOTNET_ROOT"
        rm -f "$installer"
    fi
fi
