namespace Game.Match;

/// <summary>
/// Runs beside a <see cref="MoveToPointTask"/>, which halts for one tick at every corner of its path, and keeps the bot going
/// through that tick. Never ends.
/// </summary>
public sealed class DoCoastThroughCorners : AiAction
{
    bool _hasCoasted;

    protected override void Execute() => _hasCoasted = false;

    protected override void Update()
    {
        var isHalted = Agent.Model.MoveDirection.Value == ExactNormalizedVector2.Zero;
        if (isHalted && !_hasCoasted)
            Bot.Walk(Bot.MovableComponent.MoveDirection.Vector);
        _hasCoasted = isHalted;
    }
}
