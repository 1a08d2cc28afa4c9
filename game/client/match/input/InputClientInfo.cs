using NotEngineApplication.Network.UDP;

namespace Game.Match;

/// <summary>The player's movement input per tick. Each message carries the last three ticks, which covers packet loss.</summary>
public class InputClientInfo : InputInfo<MessageInputClientState>
{
    const int WindowLength = 3;

    public InputClientInfo(IUDPClient client)
        : base(client, NetMsgType.ClientInputState, Channels.PlayerInput, sendAlways: true)
    {
        for (var i = 0; i < WindowLength; i++)
            Value.Inputs.Add(default);
    }

    /// <summary>The current movement direction.</summary>
    public ExactNormalizedVector2 MoveDirection { get; set; }

    public GameEvent<GameEventArgs> OnJump { get; } = new();

    /// <summary>The newest tick of the window.</summary>
    public ushort ToStateID => Value.StateID.Value;

    public bool ExistInputForWorldID(ushort tick) => GetIndex(tick) is >= 0 and < WindowLength;

    public BufferedInput GetInputForWorldID(ushort tick) => Value.Inputs[GetIndex(tick)];

    /// <summary>Advances the window to a later tick. Skipped ticks repeat the current direction; a jump is recorded only once.</summary>
    public void Advance(ushort toTick, bool isJump)
    {
        var inputs = Value.Inputs;
        for (var left = Math.Min(toTick - ToStateID, WindowLength); left > 0; left--)
        {
            inputs.RemoveAt(0);
            inputs.Add(new(MoveDirection, isJump && left == 1));
        }
        Value.StateID = new(toTick);
    }

    /// <summary>Empties the window. The next tick may be an earlier one.</summary>
    public void Restart() => Value.StateID = default;

    int GetIndex(ushort tick) => tick + WindowLength - 1 - ToStateID;
}
