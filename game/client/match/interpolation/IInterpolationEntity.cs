namespace Game.Match;

/// <summary>Something that is shown between the states that the server tells. Times are the battle's seconds.</summary>
public interface IInterpolationEntity
{
    /// <summary>The model says now how it was at this moment.</summary>
    void FillContainer(float worldTime);

    void Interpolate(float worldTime);

    /// <summary>Forgets what is not needed to show this moment or a later one.</summary>
    void ClearOldBuffer(float worldTime);
}
