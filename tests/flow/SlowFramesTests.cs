/*
 * Counts how often NetworkUpdater raises OnUpdate in ten frames, with both clocks moved by hand.
 */
using App.Network;
using Core.ErrorHandling;
using EngineCore.CoroutineSystem;

namespace Tests.Flow;

public class SlowFramesTests
{
    [Theory]
    [InlineData(0.02, 0, 10)]
    [InlineData(0.02, 0.02, 2)]
    [InlineData(1, 0.02, 10)]
    public void TheTransportTicksInEveryFrameWhileThatIsCheapAndOtherwiseInEveryFifth(double frameSeconds, double tickSeconds, int expected)
    {
        var clock = new ManualClock();
        var frames = new TimeProviderManual(0);
        var updater = new NetworkUpdater(new CoroutineManager { TimeProvider = frames }, new ErrorHandler(), clock);
        var ticks = 0;
        updater.OnUpdate += () =>
        {
            ticks++;
            // The tick itself uses up time. Frames of 0.02 with free ticks give 10, ticks as long
            // as the frame give 2, and frames of 1 second give 10 again.
            clock.Advance(tickSeconds);
        };

        for (var frame = 0; frame < 10; frame++)
        {
            clock.Advance(frameSeconds);
            frames.Update();
        }

        Assert.Equal(expected, ticks);
    }
}
