#!/bin/sh
# Starts the game on a fresh device: the patch of the sample game must arrive, and the player must get in.
# Arguments: the command to start.
set -e
rm -rf start-save
"$@" --save start-save --play "$(dirname "$0")/start.play" >start.log 2>&1 || { cat start.log; exit 1; }
grep -q 烽原补丁一 start-save/patch_dir/GameResources/globalres/strings.xml
grep 'url .*/heartbeatWA' start.log
grep 'url .*/initInfo' start.log

if grep -rahE 'secret42|c2VjcmV0NDI|"(gameToken|AppKey|password)":"[^*"]' start.log start-save; then
  echo "a secret was written"
  exit 1
fi
