#!/usr/bin/env bash
# Plays the walks and tests of the game, and names the windows and pages that none of them has shown.
source "$(dirname "$0")/setup.sh"
build build/dev dev game_tests
export SHOWN_VIEWS=$PWD/build/dev/shown-views.txt
: >"$SHOWN_VIEWS"
ctest --test-dir build/dev --output-on-failure -j "${JOBS:-$(nproc)}" -L '^game$' -E '^Stray\.'
unseen=$(build/dev/tests/game_tests --windows | grep -vxFf "$SHOWN_VIEWS" || true)
[ -z "$unseen" ] && echo "Every window and page was shown." && exit
printf 'Shown by no walk or test:\n%s\n' "$unseen"
exit 1
