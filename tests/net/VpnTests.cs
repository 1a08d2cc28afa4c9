/*
 * Lets a player join a battle over a network that passes only datagrams of up to 1,252 bytes.
 */
using Tests.ClientMatch;

namespace Tests.Net;

public class VpnTests
{
    [Fact]
    public void APlayerBehindAVpnGetsIntoTheBattle()
    {
        using var battle = new PlayedBattle();
        battle.Server.Network.Passes = datagram => datagram.Length + 28 <= 1280;
        battle.Join(1, Game.Match.TeamNumber.First);
    }
}
