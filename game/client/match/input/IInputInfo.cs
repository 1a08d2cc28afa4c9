namespace Game.Match;

/// <summary>Something that the player's input says again and again, or whenever it has changed.</summary>
public interface IInputInfo
{
    /// <summary>With the next step.</summary>
    bool NeedSend { get; set; }

    /// <summary>With every step.</summary>
    bool SendAlways { get; }

    void Send();
}
