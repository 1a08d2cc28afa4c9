namespace Tests.ClientMatch;

public class PlayerInputTests
{
    /// <summary>
    /// The player ran north up to tick 10 and now turns east. Each letter is the direction in one tick, and an exclamation mark is a jump.
    /// </summary>
    [Theory]
    [InlineData(9, 10, "N N N")]
    [InlineData(10, 10, "N N N")]
    [InlineData(11, 11, "N N E!")]
    [InlineData(12, 12, "N E E!")]
    [InlineData(13, 13, "E E E!")]
    [InlineData(50, 50, "E E E!")]
    public void EachTickRemembersWhatThePlayerDid(ushort reached, ushort newest, string expected)
    {
        ManagerPlayerInput input = new(null!);
        ManagerHandlerMoveDirectionPlayerInput ticks = new(input);
        ticks.Initialize();
        input.SendInput(Vector2.UnitY);
        ticks.Execute(10);
        input.SendInput(Vector2.UnitX);
        input.JumpInput();
        ticks.Execute(reached);

        var window = input.InputClient;
        Assert.Equal(newest, window.ToStateID);
        Assert.Equal(
            expected,
            string.Join(' ', Enumerable.Range(newest - 2, 3).Select(tick => Describe(window.GetInputForWorldID((ushort)tick))))
        );
        Assert.False(window.ExistInputForWorldID((ushort)(newest - 3)) || window.ExistInputForWorldID((ushort)(newest + 1)));

        // A jump without a new tick is kept for the next one and sent once.
        ticks.Execute(60);
        ticks.Execute(61);
        Assert.Equal(
            reached <= 10 ? "E E! E" : "E E E",
            string.Join(' ', Enumerable.Range(59, 3).Select(tick => Describe(window.GetInputForWorldID((ushort)tick))))
        );
    }

    static string Describe(BufferedInput input) => (input.MoveDirection.Vector.X > 0 ? "E" : "N") + (input.IsJump ? "!" : "");
}
