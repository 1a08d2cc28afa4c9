namespace Client.Views;

public static class Routines
{
    /// <summary>A routine that takes one step at each tick of its scheduler and never ends.</summary>
    public static IEnumerator EveryFrame(Action step)
    {
        while (true)
        {
            step();
            yield return null;
        }
    }
}
