/*
 * Takes the lobby tour a hundred times at one desk, times each tap through Measure and checks the
 * slowest time of each screen. The first trip is untimed. What the desk holds after the second
 * trip is the limit for what it may hold after the last, so whatever piles up from trip to trip
 * shows.
 */
using System.Diagnostics;
using Tests.Lobby;

namespace Benchmarks.Client;

/// <summary>Opens every lobby screen a hundred times. Each time includes the tap and the three frames after it, without drawing.</summary>
static class LobbyScreens
{
    const int Trips = 100;

    public static void Run()
    {
        using var desk = new LobbyDesk();
        desk.StartHub();
        LobbyTour.Take(desk, (_, tap) => tap());

        Dictionary<string, List<double>> times = [];
        LobbyTour.Take(desk, Measure);
        var second = LobbyTour.CountHeld(desk);
        // Trips 1 and 2 are done above, so 98 follow and 99 are timed.
        for (var trip = 3; trip <= Trips; trip++)
            LobbyTour.Take(desk, Measure);
        var last = LobbyTour.CountHeld(desk);

        foreach (var (screen, all) in times)
            Limits.AtMost($"{screen}, slowest (median {all.Order().ElementAt(all.Count / 2):0.0} ms)", all.Max(), 50, "ms");
        Limits.AtMost("textures after the last trip", last.Textures, second.Textures, "");
        Limits.AtMost("scene objects after the last trip", last.Objects, second.Objects, "");
        Limits.AtMost("subscriptions after the last trip", last.Subscriptions, second.Subscriptions, "");
        Limits.AtMost("controllers after the last trip", last.Controllers, second.Controllers, "");

        void Measure(string screen, Action tap)
        {
            var start = Stopwatch.GetTimestamp();
            tap();
            times.TryAdd(screen, []);
            times[screen].Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
