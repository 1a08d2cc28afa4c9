using EngineCore.Utils;

namespace ApplicationSystems.DataModels;

/// <summary>The clock of the player's commands.</summary>
public interface IUnixDateTime
{
    /// <summary>In whole Unix seconds.</summary>
    long UtcNow { get; }
}

/// <summary>This machine's clock. The master uses it.</summary>
public class UnixRealDateTime(World world) : IUnixDateTime
{
    public long UtcNow => world.Clock.Utc.ToUnixTimestamp();
}

/// <summary>The master's clock as a client estimates it.</summary>
public class UnixServerDateTime(World world, IModelPlayerState player) : IUnixDateTime
{
    public long UtcNow => world.Clock.Utc.ToUnixTimestamp() + player.PlayerState.serverDeltaTime;
}
