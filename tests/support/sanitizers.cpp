// Settings of the sanitizers, which look for these functions in the program.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_options();

// The toolkit's libraries keep memory until the process ends. Leaks of our own are still reported.
const char* __lsan_default_suppressions()
{
    return "leak:libGLX_mesa\nleak:libdbus\nleak:libfontconfig\nleak:libglib-2.0\n";
}

const char* __lsan_default_options()
{
    return "print_suppressions=0";
}
