#!/bin/sh
# Runs the compiler on a precompiled header and leaves a checksum of all that it was made of beside it. CCACHE_PCH_EXTSUM
# reads that for every source: it is the same in every checkout, where the precompiled header itself names its folder.
"$@" || exit
for word; do
    case $word in
        *.pch.d) sed 's/^[^:]*://; s/\\$//' "$word" | tr -s ' ' '\n' | grep -v cmake_pch | xargs cat | sha1sum >"${word%.d}.sum" ;;
    esac
done
