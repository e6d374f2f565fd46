# Checks for what the game needs of the system, and installs it where it can. Sourced by ./play and ./test.

missing=() packages=()

# need NAME PACKAGE: a command on the path, or a library that Linux knows, and the Debian package that brings it.
need() {
  case "$1" in
    *.so*) [ "$(uname)" != Linux ] || /sbin/ldconfig -p 2>/dev/null | grep -qF "$1" ;;
    *) command -v "$1" >/dev/null ;;
  esac || { missing+=("$1"); packages+=("$2"); }
}

install_missing() {
  [ ${#missing[@]} -gt 0 ] || return 0
  if ! command -v apt-get >/dev/null; then
    echo "Ostrevia needs these, which your system's packages bring: ${missing[*]}"
    exit 1
  fi

  local command="apt-get install -y --no-install-recommends ${packages[*]}"
  if [ "$(id -u)" = 0 ]; then
    echo "Installing ${packages[*]}"
    { apt-get update && DEBIAN_FRONTEND=noninteractive $command; } >/dev/null && return 0
  fi
  echo "Ostrevia needs a few system packages. Please run:"
  echo "  sudo $command"
  exit 1
}

if ! command -v dotnet >/dev/null; then
  echo "Ostrevia needs the .NET 10 SDK: https://dotnet.microsoft.com/download"
  exit 1
fi

need libGL.so.1 libgl1
need libX11.so.6 libx11-6
need libXext.so.6 libxext6
need libXrandr.so.2 libxrandr2
need libXcursor.so.1 libxcursor1
need libXfixes.so.3 libxfixes3
need node nodejs
need npm npm

export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

# Fonts, pictures and icons; the lock file says which.
fetch_pictures() {
  local done=content/node_modules/.package-lock.json
  [ "$done" -nt content/package-lock.json ] && return 0
  npm ci --prefix content --ignore-scripts --no-audit --no-fund --no-update-notifier --loglevel=error && touch "$done"
}
