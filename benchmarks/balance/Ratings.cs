namespace Benchmarks.Balance;

static class Ratings
{
    public static void Run() { }
}
