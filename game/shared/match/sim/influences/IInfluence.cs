namespace Game.Match;

/// <summary>Acts on somebody's attributes for a while.</summary>
public interface IInfluence
{
    /// <summary>It has nothing more to do.</summary>
    bool Completed { get; }

    void Setup(AttributeContainer attributeContainer, InfluenceContainer influenceContainer);
    void Enter();
    void Exit();

    /// <summary>Once in each step of its container.</summary>
    void Execute();

    /// <param name="time">Seconds since it was added.</param>
    void SetTime(float time, float deltaTime);
}

/// <summary>Has its share in what others do to the attributes, like a shield that takes damage.</summary>
public interface IInfluenceProcessed
{
    /// <summary>What is left of the value.</summary>
    IAttributeValue CalculateProcess(byte influenceName, IAttributeValue value);
}

/// <summary>What influences do to each other.</summary>
public static class InfluenceNames
{
    public const byte DAMAGE = 0;
    public const byte HEAL = 2;
}
