namespace Game.Match;

/// <summary>An entity that is interpolated between snapshots. Times are battle seconds.</summary>
public interface IInterpolationEntity
{
    /// <summary>Buffers the model's current state for this time.</summary>
    void FillContainer(float worldTime);

    void Interpolate(float worldTime);

    /// <summary>Drops the entries that are not needed for this time or later ones.</summary>
    void ClearOldBuffer(float worldTime);
}
