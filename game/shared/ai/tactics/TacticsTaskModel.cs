using EngineCore.Pool;

namespace Game.Match;

/// <summary>Something that a team's bots should do.</summary>
public abstract class TacticsTaskModel : GenericPoolable
{
    public ID ID;
    public int Priority;

    public abstract string Type { get; }
}

/// <summary>Be at a place. This is the only kind that the tactics centres publish.</summary>
public class DefendObjectTaskModel : TacticsTaskModel
{
    public const string TypeName = "defend";

    public Vector3 Position;

    /// <summary>How near counts as being at the place.</summary>
    public float Radius;

    public override string Type => TypeName;
}

public class MoveToPositionTaskModel : TacticsTaskModel
{
    public Vector3 Position;

    public override string Type => "move";
}

public class FightingTaskModel : TacticsTaskModel
{
    public ID TargetID;

    public override string Type => "fight";
}
