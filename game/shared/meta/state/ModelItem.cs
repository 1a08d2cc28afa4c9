namespace ApplicationSystems.DataModels;

/// <summary>Something the player owns. Currencies are items too.</summary>
public class ModelItem
{
    public readonly NotifierProperty<int> count = new();

    /// <summary>Anything below 2 counts as level 1.</summary>
    public readonly NotifierProperty<int> level = new();

    public string definitionId = "";

    public ModelItem() { }

    public ModelItem(string definitionId, int count, int level = 0)
    {
        this.definitionId = definitionId;
        this.count.Value = count;
        this.level.Value = level;
    }

    /// <summary>Saturates, so that a huge grant cannot overflow a balance into a debt.</summary>
    public static int Sum(int count, int change) => int.CreateSaturating((long)count + change);

    public void Add(int change) => count.Value = Sum(count.Value, change);

    /// <summary>Like <see cref="Add"/>, but stops at 0.</summary>
    public void AddClamped(int change) => count.Value = Math.Max(0, Sum(count.Value, change));
}
