namespace Game.Match;

/// <summary>True once when the bot has tried to walk for a while without getting anywhere. It has to be asked on every tick.</summary>
public sealed class CheckStuck : AiCondition
{
    const float Radius = 0.5f;
    const float Patience = 0.8f;

    Vector3 _anchor;
    float _walkedSeconds;

    protected override bool Check()
    {
        if (Vector3.Distance(Agent.Position, _anchor) > Radius)
        {
            _anchor = Agent.Position;
            _walkedSeconds = 0;
        }
        if (Agent.Model.MoveDirection.Value != ExactNormalizedVector2.Zero)
            _walkedSeconds += Agent.ControllerCharacter.DeltaTime;
        if (_walkedSeconds < Patience)
            return false;
        _walkedSeconds = 0;
        return true;
    }
}
