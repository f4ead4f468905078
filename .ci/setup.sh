# Sourced by ./play and ./test: what the window needs of the machine.

say() { echo "$*" >&2; }

# need WHAT apt dnf pacman: installs the packages of that name, or says what to install if this may not be done here.
need() {
  local root=(env) package command
  if [ "$(id -u)" != 0 ]; then
    if sudo -n true 2>/dev/null; then root=(sudo -n); else root=(false); fi # nobody is asked for a password
  fi
  if command -v apt-get >/dev/null; then package=$2; command="apt-get install -y --no-install-recommends"
  elif command -v dnf >/dev/null; then package=$3; command="dnf install -y"
  elif command -v pacman >/dev/null; then package=$4; command="pacman -S --noconfirm"
  else say "Lanternhold needs $1: please install it."; return 1; fi
  say "Installing $package ($1)..."
  if [[ $command == apt-get* ]]; then "${root[@]}" apt-get update -qq >/dev/null 2>&1 || true; fi
  # shellcheck disable=SC2086
  DEBIAN_FRONTEND=noninteractive "${root[@]}" $command $package >/dev/null 2>&1 && return
  say "Lanternhold needs $1. Please run: sudo $command $package"
  return 1
}

need_dotnet() {
  [ -x "$HOME/.dotnet/dotnet" ] && PATH="$PATH:$HOME/.dotnet"
  command -v dotnet >/dev/null && dotnet --list-sdks | grep -qE '^(1[0-9]|[2-9][0-9])\.' && return
  say "Lanternhold needs the .NET SDK 10: https://dotnet.microsoft.com/download"
  return 1
}

# The database that many players share. Without it the rules of the backend are tested on a file alone.
need_postgres() {
  ls /usr/lib/postgresql/*/bin/initdb >/dev/null 2>&1 || command -v initdb >/dev/null && return
  need "PostgreSQL" postgresql postgresql-server postgresql
}

has_library() { { ldconfig -p 2>/dev/null || /sbin/ldconfig -p; } | grep -q "$1"; }

# The graphics driver of the system; on Windows and macOS it is always there.
need_graphics() {
  [ "$(uname)" = Linux ] || return 0
  has_library libGL.so.1 || need "OpenGL" "libgl1 libgl1-mesa-dri" "mesa-libGL mesa-dri-drivers" "mesa" || return 1
  has_library libfontconfig.so.1 || need "fontconfig" libfontconfig1 fontconfig fontconfig || return 1
}

# Without a display: starts a virtual one of that size, and ends it with the script.
need_display() {
  [ "$(uname)" = Linux ] || return 0
  [ -z "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || return 0
  virtual_display "$1"
}

virtual_display() {
  command -v Xvfb >/dev/null || need "a virtual display" "xvfb libgl1-mesa-dri" xorg-x11-server-Xvfb xorg-server-xvfb || return 1
  local chosen; chosen=$(mktemp)
  # It looks for a free number itself and says which when it is ready.
  Xvfb -displayfd 3 -screen 0 "${1}x24" -nolisten tcp 3>"$chosen" >/dev/null 2>&1 &
  display_process=$!
  trap 'kill "$display_process" 2>/dev/null || true' EXIT
  for _ in $(seq 100); do
    if [ -s "$chosen" ]; then DISPLAY=:$(cat "$chosen"); export DISPLAY; rm -f "$chosen"; unset WAYLAND_DISPLAY; return 0; fi
    kill -0 "$display_process" 2>/dev/null || break
    sleep .1
  done
  say "The virtual display did not start."
  return 1
}
