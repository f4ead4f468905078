#!/usr/bin/env bash
# Prints all figures: calls in the game's own process, a million players, one and three servers, a rush, and kills in the middle of it.
# Takes two minutes and leaves nothing running.   measure.sh [PEOPLE]
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/../.." && pwd)
folder=$(mktemp -d -t measure.XXXXXX)
chmod 755 "$folder"
load="$root/tools/load/bin/Release/net10.0/load"
declare -A server
gone() { while kill -0 "$1" 2>/dev/null; do sleep .05; done; }
database() { head -1 "$folder/db/data/postmaster.pid"; }
say() { printf '\n%s  %s\n' "$(date +%T)" "$*"; }
trap 'kill "${server[@]}" $(database) 2>/dev/null || true; gone "$(database)"; rm -rf "$folder"' EXIT

start() {
  for port in "$@"; do
    dotnet "$root/src/Server/bin/Release/net10.0/Lanternhold.Server.dll" --urls "http://127.0.0.1:$port" --database "$address" \
      --assets "$root/assets" --workshop yes --calls-a-second 100000 --strangers-a-minute 10000000 >"$folder/$port.log" 2>&1 &
    server[$port]=$!
    disown
    until curl -s "http://127.0.0.1:$port/health" >/dev/null; do sleep .1; done
  done
}
# Processor time that programs have had, in ms, with that of those that they have ended.
used() { local p; for p in "$@"; do cat "/proc/$p/stat" 2>/dev/null || true; done | awk '{ sum += $14 + $15 + $16 + $17 } END { print sum * 10 }'; }
# rate SERVERS PLAYERS SECONDS: calls a second, and what each costs: that is the same on a busy machine.
rate() {
  local of_servers of_database figures
  of_servers=$(used "${server[@]}"); of_database=$(used "$(database)" $(pgrep -P "$(database)"))
  figures=$("$load" rate "$@"); echo "$figures"
  awk -v calls="${figures%% *}" -v seconds="$3" -v servers=$(($(used "${server[@]}") - of_servers)) -v database=$(($(used "$(database)" $(pgrep -P "$(database)")) - of_database)) \
    'BEGIN { printf "  processor a call: servers %.2f ms, database %.2f ms\n", servers / calls / seconds, database / calls / seconds }'
}
crash() { local main; main=$(database); kill -9 "$main" $(pgrep -P "$main") "$@"; gone "$main"; }

for project in src/Server tools/load; do dotnet build "$root/$project" -c Release -v q -clp:ErrorsOnly -nologo >/dev/null; done
say "In the game's own process"; "$load" embedded "$folder/own.db"
address=$("$root/tests/online/postgres.sh" "$folder/db")
say "A week's ranking on PostgreSQL"; "$load" people "$address" "${1:-1000000}"
start 7701; one=http://127.0.0.1:7701; all=$one,http://127.0.0.1:7702,http://127.0.0.1:7703
say "One player, one server"; rate $one 1 3
say "100 players, one server"; rate $one 100 6
start 7702 7703
say "100 players, three servers"; rate $all 100 6
say "2,000 players report points in the same instant, a hundred join one guild, each sending twice"; "$load" rush $all 2000

say "200 players report points all the time"; "$load" endure $all 200 22 & attack=$!
sleep 4; say "kill -9: a server"; kill -9 "${server[7701]}"; sleep 1; start 7701
sleep 2; say "kill -9: the database"; crash; "$root/tests/online/postgres.sh" "$folder/db" >/dev/null
sleep 3; say "kill -9: the database and two servers at once"; crash "${server[7702]}" "${server[7703]}"; "$root/tests/online/postgres.sh" "$folder/db" >/dev/null; start 7702 7703
wait $attack
