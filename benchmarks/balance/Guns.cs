namespace Benchmarks.Balance;

static class Guns
{
    public static void Run() { }
}
