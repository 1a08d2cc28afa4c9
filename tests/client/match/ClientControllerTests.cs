/*
 * Checks through a small Probe what a client controller refuses in Init and what it still cleans
 * up when its own end fails.
 */
using Client.Views;
using EngineCore.Aggregators;

namespace Tests.ClientMatch;

public sealed class ClientControllerTests : IDisposable
{
    readonly ClientStage _stage = ClientStage.Open();
    readonly Probe _controller;

    public ClientControllerTests()
    {
        _controller = _stage.World.Create("Crate").Add<Probe>();
        _stage.Application.Container.Inject(_controller);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void AModelOrDefinitionOfAnotherTypeIsRefusedByTheViewsName()
    {
        // The message names the scene object, here Crate, so a wrong model can be traced to its
        // view.
        var owner = _controller.Transform;
        Assert.Equal(
            "Set uncorrect model in view:Crate",
            Assert.Throws<ArgumentException>(() => _controller.Init(owner, new ModelRole(), null)).Message
        );
        Assert.Equal(
            "Set uncorrect definition in view:Crate",
            Assert.Throws<ArgumentException>(() => _controller.Init(owner, null, new DefinitionCamera())).Message
        );
    }

    [Fact]
    public void RoutinesEndWithTheControllerEvenIfItsOwnEndFails()
    {
        _controller.Init(_controller.Transform, null, null);
        _stage.Step();
        // The exception from CustomUninit reaches the caller, yet the routine has to be gone.
        // Frames is 1 from the single step before and would grow during the next 0.1 s if it still
        // ran.
        Assert.Throws<NotSupportedException>(_controller.Uninit);
        _stage.Run(0.1);
        Assert.Equal(1, _controller.Frames);
    }

    sealed class Probe : ClientControllerDef<ModelCharacter, DefinitionCharacter>
    {
        public int Frames { get; private set; }

        /// <summary>
        /// The routine counts frames, which makes visible whether it is still being run.
        /// </summary>
        protected override void CustomInit() => ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(() => Frames++));

        protected override void CustomUninit() => throw new NotSupportedException();
    }
}
