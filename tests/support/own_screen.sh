#!/bin/sh
# Runs a command on a virtual screen of its own.

# A desktop's accessibility service, or a line that there is none, is nothing for the tests.
export NO_AT_BRIDGE=1

# Tests that start together would all try the same free number first, and xvfb-run gives up after ten times.
exec xvfb-run -n $(($$ % 50000 + 100)) -a "$@"
