/*
 * Adds the processor time of this process to that of the X server, which does part of the
 * painting.
 */
#include "bench/cpu_time.h"

#include <gdk/gdkx.h>

#include <fstream>
#include <string>

#include <sys/socket.h>
#include <time.h>

namespace {

double GetServersTime()
{
    static GdkDisplay* known = nullptr;
    static std::string file;
    GdkDisplay* const display = gdk_display_get_default();
    if (!display)
        return 0;
    // The server's process is looked up once for a display: the socket of the connection tells who
    // is at its other end.
    if (display != known) {
        known = display;
        ucred peer{};
        socklen_t size = sizeof peer;
        getsockopt(ConnectionNumber(gdk_x11_display_get_xdisplay(display)), SOL_SOCKET, SO_PEERCRED, &peer,
                   &size);
        file = "/proc/" + std::to_string(peer.pid) + "/schedstat";
    }
    // The first number in the file is the time on a processor. If it can't be read, this stays 0
    // and only the process's own time counts.
    double nanoseconds = 0;
    std::ifstream(file) >> nanoseconds;
    return nanoseconds / 1e9;
}

} // namespace

double GetCpuTime()
{
    timespec own{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &own);
    return static_cast<double>(own.tv_sec) + static_cast<double>(own.tv_nsec) / 1e9 + GetServersTime();
}
