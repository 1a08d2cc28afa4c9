namespace Benchmarks.Balance;

static class Sides
{
    public static void Run() { }
}
