#!/bin/sh
# Runs a command on a virtual screen of its own.

# What a desktop sets for its programs is nothing for the tests, nor is its accessibility service, or a line that
# there is none.
unset $(env | LC_ALL=C sed -n 's/^\(G[DT]K[0-9]*_[A-Z_]*\)=.*/\1/p')
export GTK_THEME=Adwaita NO_AT_BRIDGE=1 XDG_CONFIG_HOME=/nowhere

# Tests that start together would all try the same free number first, and xvfb-run gives up after ten times.
exec xvfb-run -n $(($$ % 50000 + 100)) -a "$@"
