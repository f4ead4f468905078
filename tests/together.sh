#!/usr/bin/env bash
# Passes the built tests in several processes and sums up what they tell. ./test runs this; arguments are those of "dotnet test".
# Who passes which test, the processes settle among themselves: Shares.cs.
set -euo pipefail
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
folder=$(mktemp -d -t lanternhold.XXXXXX)
# shellcheck disable=SC2046
trap 'kill $(jobs -p) 2>/dev/null || true; rm -rf "$folder"' EXIT
mkdir "$folder/taken"
export LANTERNHOLD_SHARES=$folder/taken DOTNET_CLI_UI_LANGUAGE=en

# More than eight would only wait for the longest class.
cores=$(getconf _NPROCESSORS_ONLN)
processes=()
for number in $(seq $((cores < 8 ? cores : 8))); do
  dotnet test "$root/tests/bin/Release/net10.0/Lanternhold.Tests.dll" --nologo --logger "console;verbosity=minimal" "$@" >"$folder/$number" 2>&1 &
  processes+=($!)
done

broken=0
for number in "${!processes[@]}"; do
  wait "${processes[$number]}" || { broken=1; cat "$folder/$((number + 1))"; }
done
grep -hE '^(  Failed |The active test run was aborted)' "$folder"/[0-9]* || true
# Passed!  - Failed:     0, Passed:   312, Skipped:     0, Total:   312, Duration: ...
cat "$folder"/[0-9]* | awk -F '[:,]' -v broken=$broken '
  /^[A-Z][a-z]+! +- Failed:/ { failed += $2; passed += $4; skipped += $6 }
  END {
    printf "Tests: %d passed, %d failed, %d skipped.\n", passed, failed, skipped
    if (!passed && !failed) print "No test ran."
    exit broken || failed || !passed
  }'
