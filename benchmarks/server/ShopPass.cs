using Tests.Shop;

namespace Benchmarks.Servers;

/// <summary>Measures the processor time in which the master calculates the shop items of all players, without its console output.</summary>
static class ShopPass
{
    const int Sessions = 5000;
    const int Days = 15;

    public static void Run()
    {
        using var shop = new MasterShop();
        List<double> changing = [];
        List<double> quiet = [];
        for (var day = 0; day < Days; day++)
        {
            changing.Add(Pass(shop));
            shop.Deliver();
            quiet.Add(Pass(shop));
            shop.UtcNow += 86400;
        }
        Limits.AtMost($"a shop pass over {Sessions} players in which no list changes", quiet.Order().ElementAt(Days / 2), 50, "ms");
        Console.WriteLine($"       one in which all change, without sending them: {changing.Order().ElementAt(Days / 2):0.0} ms");
    }

    static double Pass(MasterShop shop)
    {
        // Keeps the garbage of earlier steps out of the figure.
        GC.Collect();
        var before = Environment.CpuUsage.TotalTime;
        for (var id = 1; id <= Sessions; id++)
            shop.Calculate(id);
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
