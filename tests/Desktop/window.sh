#!/usr/bin/env bash
# The window on a virtual display: it opens, draws, takes a press, follows its size and closes, with all saved.
# ./test builds the game and runs this.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/../.." && pwd)
source "$root/.ci/setup.sh"

command -v xdotool >/dev/null || need "a hand that presses" xdotool xdotool xdotool
command -v import >/dev/null || need "an eye that sees" imagemagick ImageMagick imagemagick
virtual_display 1000x1000

home=$(mktemp -d)
LANTERNHOLD_HOME=$home dotnet "$root/src/Desktop/bin/Release/net10.0/Lanternhold.dll" --scene Showcase --size 540x960 2>"$home/errors" &
game=$!
trap 'kill "$game" "$display_process" 2>/dev/null || true; rm -rf "$home"' EXIT

fail() { say "The window test failed: $*"; cat "$home/errors" "$home"/log/*.log >&2 || true; exit 1; }

colour_at() { import -window root -crop "1x1+$1+$2" -depth 8 txt:- 2>/dev/null | grep -oE '#[0-9A-F]{6}' | head -1; }

# expect COLOUR X Y WHAT: waits until the screen shows it there.
expect() {
  for _ in $(seq 150); do
    [ "$(colour_at "$2" "$3")" != "$1" ] || return 0
    kill -0 "$game" 2>/dev/null || fail "the game ended before $4"
    sleep .2
  done
  fail "$4 did not happen; at $2,$3 there is $(colour_at "$2" "$3")"
}

expect "#7FB85A" 8 940 "the first picture"
colours=$(import -window root -format %k info:)
[ "$colours" -gt 1000 ] || fail "the picture has only $colours colours"

window=$(xdotool search --onlyvisible --name '^Lanternhold$' | head -1)
xdotool mousemove --window "$window" 270 800 click 1
expect "#F0C878" 8 940 "lighting the lamp"

xdotool windowsize "$window" 900 700
expect "#F0C878" 890 690 "growing with the window"

kill -TERM "$game"
for _ in $(seq 50); do kill -0 "$game" 2>/dev/null || break; sleep .2; done
! kill -0 "$game" 2>/dev/null || fail "it does not close"
wait "$game" || fail "it ended with code $?"
grep -q ' 900 700 0$' "$home/window.txt" || fail "it forgot its size: $(cat "$home/window.txt")"
! grep -q ' Error: ' "$home"/log/lanternhold.log || fail "its log has errors"
echo "The window opens, draws, takes a press, follows its size and closes."
