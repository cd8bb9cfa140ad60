#!/bin/sh
# Runs the compiler on a precompiled header and leaves its checksum beside it: CCACHE_PCH_EXTSUM reads that for every
# source in place of 85 MB.
"$@" || exit
for word; do
    case $word in *.gch) sha1sum <"$word" >"$word.sum" ;; esac
done
