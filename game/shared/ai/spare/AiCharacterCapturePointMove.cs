namespace Game.Match;

/// <summary>Walks a character from one random capture point to the next without a behaviour tree, for as long as it exists.</summary>
public class AiCharacterCapturePointMove : Component
{
    [Inject]
    readonly IProcessAggregator _processAggregator = null!;

    [Inject]
    readonly ManagerControllerCapturePoints _capturePoints = null!;

    /// <summary>The component has to be injected from the battle's container first.</summary>
    public void Begin(ControllerCharacter character) => _processAggregator.RegisterIEnumerateProcessor(Patrol(character));

    protected override void Destroyed() => _processAggregator?.Uninit();

    IEnumerator Patrol(ControllerCharacter character)
    {
        var points = _capturePoints.Controllers.Values.ToArray();
        while (points.Length > 0)
        {
            yield return new DoCharacterMovePoint(character, points[World.Host.Random.Int(0, points.Length)].Root.Position).Run();
            yield return null;
        }
    }
}
