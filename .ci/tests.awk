# Reads what "ctest -V" writes. Shows the tests that failed; the last line tells how many passed and failed.

# A line of a test program: the program's number stands before it.
/^[0-9]+: / {
    program = $1
    line = substr($0, length(program) + 2)
    if (line ~ /^\[ RUN /)
        begin[program] = length(text[program])
    text[program] = text[program] line "\n"
    if (line ~ /^\[       OK \]/)
        text[program] = substr(text[program], 1, begin[program])
    else if (line ~ /^\[  PASSED  \] [0-9]+ tests?\.$/)
        good[program] = $5
    else if (line ~ /^\[  FAILED  \] [0-9]+ tests?, listed below:$/)
        bad[program] = $5
}

# A program has ended. One that doesn't say how many tests passed or failed counts as one.
/^ *[0-9]+\/[0-9]+ Test +#[0-9]+: / {
    match($0, /#[0-9]+:/)
    program = substr($0, RSTART + 1, RLENGTH - 1)
    if ($0 ~ / Passed +[0-9.]+ sec$/) {
        passed += program in good ? good[program] : 1
    } else {
        passed += good[program]
        failed += program in bad ? bad[program] : 1
        print $0 "\n" text[program]
    }
}

END {
    print passed + 0 " passed, " failed + 0 " failed"
    exit passed == 0
}
