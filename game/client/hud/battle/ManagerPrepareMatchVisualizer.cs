/*
 * Keeps the progress bar shown from StartVisualize until StopVisualize or Dispose.
 */
namespace Game.Match;

/// <summary>Shows the progress of a zombie escape's preparation on its battle screen.</summary>
public class ManagerPrepareMatchVisualizer : IDisposable
{
    readonly SubscribeAggregator _subscriber = new();

    public void Dispose() => StopVisualize();

    public void StartVisualize(GuiControllerGameScreenZombieEscape screen, ModelMatchZombieEscape match)
    {
        // Ends an earlier run first, so two matches never feed the bar together.
        StopVisualize();
        screen.ChangeActiveProgress(true);
        // The cast keeps the fraction: 51 becomes 0.2, where whole-number division would give 0.
        _subscriber.Follow(match.PrepareMatchProgress, progress => screen.SetProgress(progress / (float)byte.MaxValue));
        // Hides the bar when StopVisualize unsubscribes.
        _subscriber.AddRelease(() => screen.ChangeActiveProgress(false));
    }

    public void StopVisualize() => _subscriber.Unsubscribe();
}
