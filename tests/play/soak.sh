#!/bin/bash
# soak.sh MINUTES [JOBS] [BUILD] [FIRST_SEED]: lets monkeys play from every screen of steps/to/, with ever new seeds and with
# replies that go wrong or come late. Each failure leaves its script, log and picture in BUILD/soak/; play.sh plays it again.
# WAYS="bag shop" keeps to some screens. The builds of the channels take turns with the official one.
set -u
here=$(cd "$(dirname "$0")" && pwd)
minutes=${1:?minutes} jobs=${2:-$(nproc)} build=$(realpath "${3:-$here/../../build/test}") first=${4:-$(date +%s)}
kept=$build/soak
tally=$kept/tally-$first
mkdir -p "$kept"
export LP_NUM_THREADS=0
export ASAN_OPTIONS=quarantine_size_mb=64
channels=(official huawei official quick official x7sy official google)
read -ra ways <<<"${WAYS:-$(basename -s .play "$here"/steps/to/*.play | xargs)}"

# Without a subshell, which would lose the seed.
pick() {
  shift $((RANDOM % $#))
  picked=$1
}

script() {
  RANDOM=$1
  local channel=${channels[$1 % ${#channels[@]}]} login=sign-in
  pick 640x400 712x400 890x400 && local options="--size $picked"
  [ $channel = official ] || { echo "# build: $channel"; login=channel-sign-in options+=" --user -"; }
  echo "options $options"
  # Without mishaps a missing picture or text counts too.
  pick 0 10 25 50 && local percent=$picked
  echo "include $here/steps/start-screen.play"
  echo "include $here/steps/first-census.play $login"
  for _ in 1 2 3 4 5 6; do
    pick "${ways[@]}" && local way=$picked
    # Nobody logs in from a channel's start screen unless the channel says so.
    [[ $channel != official && $way = @(newcomer|start-screen) ]] && continue
    pick laojiang{,,,,,,,,} fengyuan
    local account=$(sed -n 's/^# as: //p' "$here/steps/to/$way.play")
    account=${account:-$picked}
    pick 40 80 160 && local deeds=$picked
    pick 0 0 0 "$percent" && echo "include $here/steps/romp.play $account $way $deeds $RANDOM $picked $percent $login"
    pick 1 1 600 90000 && echo "clock +$picked"
  done
}

job() {
  for ((seed = first + $1; SECONDS < minutes * 60; seed += jobs)); do
    local name=$kept/soak-$seed
    script $seed >"$name.play"
    "$here/play.sh" "$build" "$name.play" >"$name.out" 2>&1
    local status=$?
    { grep -ahE '^monkey:|given up:|^mishap:|^held:' "$name.out" "$build/play/soak-$seed/log"; echo "status $status"; } >>"$tally"
    if [ $status = 0 ]; then
      rm "$name.play" "$name.out"
    else
      mv "$build/play/soak-$seed/log" "$name.log"
      mv "$build/play/soak-$seed/failed.png" "$name.png" 2>/dev/null
      echo "FAILED: $name.out"
    fi
    rm -r "$build/play/soak-$seed"
  done
}

TIMEFORMAT='%0R s, on the processor %0U + %0S s'
time {
  for ((number = 0; number < jobs; ++number)); do job $number & done
  wait
}
awk '/^monkey:/ { rounds++; deeds += $2; early += $4; counts += $6; for (i = 9; i <= NF; i++) if (!seen[$i]++) kinds++ }
  /^mishap:/ { mishaps++ } /^held:/ { held++ } /given up:/ { closed++ } /^status/ { runs++; failed += $2 != 0 }
  END { printf "%d runs, %d failed; %d rounds, %d of them short of their screen; ", runs, failed, rounds, closed
        printf "%d deeds on %d kinds of layers, %d of them before a reply; ", deeds, kinds, early
        printf "%d spoilt and %d held replies; %d counts in the hub\n", mishaps, held, counts; exit failed > 0 }' "$tally"
