#!/usr/bin/env bash
# The game as it is handed to a friend: packed for Linux, it starts where nothing is installed, and somebody new can play it.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/../.." && pwd)
source "$root/.ci/setup.sh"

# nobody waits for the start of this one
PublishReadyToRun=false "$root/pack" linux
command -v identify >/dev/null || need "an eye that sees" imagemagick ImageMagick imagemagick
virtual_display 540x960
home=$(mktemp -d)
trap 'kill "$display_process" 2>/dev/null || true; rm -rf "$home"' EXIT

fail() { say "The packed game failed: $*"; cat "$home/errors" "$home"/log/*.log >&2 || true; exit 1; }

# An empty machine: the system's libraries, fonts and display, the game, and its folder. All is gone with the process.
alone() {
  local machine="$HOME/machine" part
  mount -t tmpfs none "$machine"
  mkdir "$machine/tmp"
  for part in /lib /lib64 /usr/lib /usr/lib64 /usr/share/fonts /usr/share/drirc.d /etc/fonts /etc/ld.so.cache /dev /proc /tmp/.X11-unix "$HOME" "$game"; do
    [ -e "$part" ] || continue
    mkdir -p "$machine$(dirname "$part")"
    if [ -L "$part" ]; then cp -P "$part" "$machine$part"; continue; fi
    if [ -d "$part" ]; then mkdir -p "$machine$part"; else touch "$machine$part"; fi
    mount --rbind "$part" "$machine$part"
  done
  [ ! -d "$machine/usr/lib/dotnet" ] || mount -t tmpfs none "$machine/usr/lib/dotnet"
  exec chroot "$machine" "$@"
}

game="$root/packed/Lanternhold-linux"
play=("$game/Lanternhold" --newcomer yes --size 540x960 --shot "$home/night.png" --after 90)
if unshare -rm true 2>/dev/null; then
  mkdir "$home/machine"
  play=(unshare -rm "$BASH" -euc "$(declare -f alone); alone \"\$@\"" alone "${play[@]}")
else say "Nobody may make an empty machine here: the game starts beside what is installed."; fi
(cd / && env -i PATH="$PATH" HOME="$home" DISPLAY="$DISPLAY" LANTERNHOLD_HOME="$home" game="$game" "${play[@]}" 2>"$home/errors") || fail "it ended with code $?"
[ "$(identify -format %k "$home/night.png")" -gt 1000 ] || fail "its picture is empty"
grep -q PlayerWorldMap "$home/saves/preferences.json" || fail "nothing was saved"
! grep -q ' Error: ' "$home"/log/lanternhold.log || fail "its log has errors"
echo "The packed game starts where nothing is installed, and can be played."
