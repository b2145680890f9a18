#!/bin/bash
# play.sh BUILD SCRIPT [OPTION...]: plays a script on a fresh device with a server of its own. The pictures,
# the log and the saved files lie in BUILD/play/NAME afterwards. With --relist it writes anew what the pictures show.
set -eu
ulimit -n 1024  # so that a leak shows
export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
here=$(realpath "$(dirname "$0")")
export LSAN_OPTIONS="suppressions='$(realpath "$here/../leaks.supp")':print_suppressions=0"
build=$(realpath "$1") script=$(realpath "$2")
shift 2
folder=$build/play/$(basename "$script" .play)
rm -rf "$folder"
mkdir -p "$folder"
cd "$folder"

# A line "# build: NAME" makes it the build of that channel.
channel=$(sed -n 's/^# build: //p' "$script")

# Tests that run meanwhile without a server still call the sample's own ports.
status=0
ASAN_OPTIONS=handle_abort=1:${ASAN_OPTIONS:-} XDG_CONFIG_HOME=$folder/config "$build/standin/qmgame-standin" --ports any --seed 1 --patch-time 0 \
  --build "${channel:-official}" "$build/host/qmgame-host" --save save --play "$script" "$@" 2>log || status=$?
if [ $status != 0 ]; then
  # A check that failed has said all; after a crash the log tells why.
  [ $status = 3 ] || grep -avE '^(url |code = |mishap: |held: )' log | tail -n 70
  echo "FAILED; log: $folder/log"
  exit 1
fi

# Scripts give new accounts the password secret42; the keys and tokens of payments begin with it.
if grep -rahE 'secret42|c2VjcmV0NDI|"(gameToken|AppKey|password)":"[^*"]' log save; then
  echo "FAILED: a secret was written"
  exit 1
fi

# Whatever spends is played with all four faults.
rows=$(awk '/each kind/ { whole = /refuse late lost broken$/ } whole' "$here"/paid-once-*.play)
for name in $(LC_ALL=C sed -n 's|^url .*/\(.*\) spends$|\1|p' log | sort -u); do
  if ! grep -qF "fault $name=\$kind" <<<"$rows"; then
    echo "FAILED: $name spends, but no paid-once script spoils its replies in all four ways"
    exit 1
  fi
done
echo "passed; pictures: $folder"
