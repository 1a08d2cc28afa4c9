/*
 * Ties a match member to a connection ID that may be absent: assigning ConnectionID raises
 * ExistConnectionID, and reading it while that flag is down throws, so callers test the flag
 * first.
 */
using MasterServer;

namespace Game.Match;

/// <summary>A player of the battle, connected or not.</summary>
public class ModelServerPlayerBattle(PlayerMatchMemberArgs matchMember)
{
    ushort _connectionID;

    public PlayerMatchMemberArgs MatchMember { get; set; } = matchMember;

    /// <summary>
    /// Lowering it makes ConnectionID unreadable but keeps the old number in the field, which
    /// raising it by hand would expose again.
    /// </summary>
    public bool ExistConnectionID { get; set; }

    /// <summary>When the last connection ended.</summary>
    public double DisconnectTime { get; set; }

    /// <exception cref="InvalidOperationException">There is none.</exception>
    public ushort ConnectionID
    {
        get =>
            ExistConnectionID
                ? _connectionID
                : throw new InvalidOperationException(
                    $"{nameof(ModelServerPlayerBattle)}. Not found connection. PlayerID: {MatchMember.ID}, Name: {MatchMember.PlayerState.nickName.Value}"
                );
        set
        {
            _connectionID = value;
            ExistConnectionID = true;
        }
    }
}
