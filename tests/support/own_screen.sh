#!/bin/sh
# Runs a command on a virtual screen of its own.

# Tests that start together would all try the same free number first, and xvfb-run gives up after ten times.
exec xvfb-run -n $(($$ % 50000 + 100)) -a "$@"
