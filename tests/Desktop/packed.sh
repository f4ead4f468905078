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

(cd / && env -i HOME="$home" DISPLAY="$DISPLAY" LANTERNHOLD_HOME="$home" "$root/packed/Lanternhold-linux/Lanternhold" \
  --newcomer yes --size 540x960 --shot "$home/night.png" --after 90 2>"$home/errors") || fail "it ended with code $?"
[ "$(identify -format %k "$home/night.png")" -gt 1000 ] || fail "its picture is empty"
grep -q PlayerWorldMap "$home/saves/preferences.json" || fail "nothing was saved"
! grep -q ' Error: ' "$home"/log/lanternhold.log || fail "its log has errors"
echo "The packed game starts where nothing is installed, and can be played."
