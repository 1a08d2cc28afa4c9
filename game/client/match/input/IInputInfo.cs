namespace Game.Match;

/// <summary>An input message that is sent at every step, or when it has changed.</summary>
public interface IInputInfo
{
    /// <summary>True if the message is due at the next step.</summary>
    bool NeedSend { get; set; }

    /// <summary>True if the message is sent at every step.</summary>
    bool SendAlways { get; }

    void Send();
}
