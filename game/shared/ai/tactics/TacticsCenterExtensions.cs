namespace Game.Match;

public static class TacticsCenterExtensions
{
    /// <summary>A task to be at a place, which is not published.</summary>
    public static DefendObjectTaskModel CreateDefendTask(this ITacticsCenter center, Vector3 position, float radius)
    {
        var task = center.CreateTacticsTask<DefendObjectTaskModel>();
        task.Position = position;
        task.Radius = radius;
        return task;
    }
}
