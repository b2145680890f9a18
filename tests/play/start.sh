#!/bin/sh
# Starts the game on a fresh device; the patch of the sample game must arrive. Arguments: the command to start.
set -e
rm -rf start-save
"$@" --save start-save --play "$(dirname "$0")/start.play"
grep -q 烽原补丁一 start-save/patch_dir/GameResources/globalres/strings.xml
