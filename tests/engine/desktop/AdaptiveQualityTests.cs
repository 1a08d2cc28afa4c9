/*
 * Feeds a quality chooser made-up frame times and watches when it lowers or raises the picture.
 * Play adds up simulated seconds and keeps the chosen quality in a field, from which the next call
 * goes on, so an hour passes without waiting. Lower enum values mean better pictures.
 */
using Engine.Desktop;

namespace Tests.EngineLayer;

public class AdaptiveQualityTests
{
    readonly AdaptiveQuality _adaptive = new(PictureQuality.Full);
    PictureQuality _quality;

    /// <summary>Goes on at some frames a second until the quality changes, or for as long as asked. Returns the seconds that it took.</summary>
    double Play(double framesASecond, double seconds, AdaptiveQuality? adaptive = null)
    {
        var before = _quality;
        var played = 0.0;
        while (played < seconds && _quality == before)
        {
            _quality = (adaptive ?? _adaptive).Choose(_quality, 1 / framesASecond);
            played += 1 / framesASecond;
        }
        return played;
    }

    void SlowDown()
    {
        while (_quality < PictureQuality.Simple)
            Play(10, 10);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(50)]
    public void AfterASlowTimeTheQualityRisesAgainStepByStep(double framesASecond)
    {
        SlowDown();
        foreach (var wait in new[] { 20, 60, 180 })
            Assert.Equal(wait, Play(framesASecond, 1000), 0.1);
        Assert.Equal(PictureQuality.Full, _quality);
    }

    [Fact]
    public void RareHitchesDoNotKeepTheQualityDown()
    {
        SlowDown();
        for (var i = 0; i < 10; i++)
        {
            // One rise within about 42 seconds shows that a hitch does not restart the wait of 20
            // seconds; four smooth seconds alone would never reach it.
            Play(60, 4);
            Play(5, 0.2);
        }
        Assert.Equal(PictureQuality.HardEdges, _quality);
    }

    [Fact]
    public void AWeakMachineTriesABetterPictureEverMoreSeldom()
    {
        var tries = 0;
        for (var played = 0.0; played < 3600; )
        {
            var before = _quality;
            played += Play(_quality < PictureQuality.HardEdges ? 15 : 60, 3600 - played);
            if (_quality < before)
                tries++;
        }
        // Waits that go on tripling, 20 + 60 + 180 + 540 + 1620 = 2420 seconds, leave no room in
        // the hour for a sixth of 4860.
        Assert.Equal(5, tries);
    }

    [Fact]
    public void AMachineThatHeldTheBestQualityRecoversAsFastAsAtFirst()
    {
        SlowDown();
        while (_quality > PictureQuality.Full)
            Play(60, 1000);
        // Ten minutes at the best quality must set the wait back to 20 seconds instead of letting
        // it grow further.
        Play(60, 600);
        Play(10, 10);
        Assert.Equal(20, Play(60, 1000), 0.1);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    public void ASoftwareRendererStaysAtTheLowestQuality(double framesASecond)
    {
        _quality = PictureQuality.Simple;
        Play(framesASecond, 3600, new AdaptiveQuality(PictureQuality.Simple));
        Assert.Equal(PictureQuality.Simple, _quality);
    }
}
