/*
 * Checks the developer overlay by reading the labels it puts into the world. The constructor
 * registers fake traffic counters, makes the tools, hands them the UDP client and initializes
 * them, in that order. The tests then change the counters, frame time, connection or regions, let
 * simulated time pass and compare the label texts.
 */
using NotEngineApplication.Network.UDP;

namespace Tests.ClientMatch;

public sealed class DeveloperOverlayTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();
    readonly Counters _counters = new() { Bytes = (5000, 7000) };
    readonly ManagerDeveloperTools _tools;

    public DeveloperOverlayTests()
    {
        // Registered before Make, so that the tools are built with these counters.
        _stage.Application.Container.Given<NetworkCounters>(_counters);
        _tools = _stage.Application.Container.Make<ManagerDeveloperTools>();
        _tools.SetNetworkClient(_stage.Application.Container.Resolve<IUDPClient>());
        _tools.Initialize();
    }

    public void Dispose()
    {
        _tools.Dispose();
        _stage.Dispose();
    }

    [Fact]
    public void TrafficIsRoundedToEvenAndKeptWithoutANetwork()
    {
        // Over four seconds, 2458 bytes are 0.6001 kb/s and 1024 bytes are 0.25, a tie that goes
        // to the even 0.2. The total equals the sum of the two rounded figures; 0.85 rounded by
        // itself would give 0.9.
        const string Traffic = "In: 0.6 kb/s\nOut: 0.2 kb/s\nTotal: 0.8 kb/s\n";
        _stage.Run(1);
        // The 5000 and 7000 bytes counted before the start are a baseline and must not show up as
        // traffic.
        Assert.Contains("In: 0 kb/s\nOut: 0 kb/s\nTotal: 0 kb/s\n", Texts());
        _counters.Bytes = (5000 + 2458, 7000 + 1024);
        _stage.Run(4);
        Assert.Contains(Traffic, Texts());
        // Null stands for no network; the last figures stay instead of dropping to zero.
        _counters.Bytes = null;
        _stage.Run(4);
        Assert.Contains(Traffic, Texts());
    }

    [Fact]
    public void ItShowsTheFrameRateTheConnectionAndTheRegions()
    {
        _stage.FrameSeconds = 0.125;
        _stage.Run(0.5);
        Assert.Contains("FPS: 0", Texts());
        Assert.Contains("Not connection", Texts());
        _tools.SetConnected(true);
        _stage.Application.Container.Resolve<ManagerClientSelectRegions>().SetManualPreferredRegions([Regions.WesternEurope, Regions.Asia]);
        _stage.Run(0.25);
        // One frame takes 0.125 seconds, and 1 / 0.125 is 8.
        Assert.Contains("FPS: 8", Texts());
        Assert.Contains("Ping: 0", Texts());
        Assert.Contains("WesternEurope, Asia", Texts());
    }

    [Fact]
    public void OneOverlayForwardsItsClickUntilItIsClosed()
    {
        var clicks = 0;
        _tools.IntentDisconnectClick.AddSubscription((_, _) => clicks++);
        // The second Initialize must not add another overlay, or Assert.Single would find two
        // captions.
        _tools.Initialize();
        _stage.Run(0.5);
        var caption = Assert.Single(Labels(), label => label.Text == "DISCONNECT");
        _stage.Feed.MoveMouse(System.Numerics.Vector.AsVector2(caption.Transform.Position));
        _stage.Press(Key.MouseLeft);
        Assert.Equal(1, clicks);
        _tools.Dispose();
        _stage.Run(0.5);
        Assert.DoesNotContain("DISCONNECT", Texts());
    }

    List<Label> Labels()
    {
        List<Label> labels = [];
        _stage.World.FindAll(labels);
        return labels;
    }

    IEnumerable<string> Texts() => Labels().Select(label => label.Text);

    sealed class Counters : NetworkCounters
    {
        public (long, long)? Bytes { get; set; }

        public override (long Received, long Sent)? Read() => Bytes;
    }
}
