/*
 * Gives each kind of message a distinct byte, by which the receiver can tell what to deserialize.
 * Client and server must agree on these numbers. As constants they are copied into the code that
 * uses them, so after a change both sides must be rebuilt.
 */
namespace Game.Match;

/// <summary>The ids of the messages between a battle's clients and its game server.</summary>
public static class NetMsgType
{
    public const byte ClientIdentification = 11;
    public const byte ClientInputState = 12;
    public const byte ClientInputWeaponChange = 16;
    public const byte SyncFullGameState = 17;
    public const byte ClientSyncTicks = 18;
    public const byte ClientRequestRespawn = 20;
    public const byte ClientRequestReloadWeapon = 22;
    public const byte IdentificationResult = 23;
    public const byte ClientInputShooting = 24;
    public const byte ClientRequestStartBattle = 25;
    public const byte SyncCompressedGameState = 26;
    public const byte ClientRequestGetFullState = 27;
    public const byte WeaponShoot = 28;
    public const byte ClientRequestLikeCharacter = 29;

    /// <summary>The request and its answer.</summary>
    public const byte TimeSynchronization = 30;

    public const byte ClientRequestThrowGrenade = 31;
    /// <summary>
    /// The battle events take 60 to 63, apart from the requests and state messages, which stay
    /// below 32. A new id must not repeat one in use.
    /// </summary>
    public const byte BattleEventCharacterDie = 60;
    public const byte BattleEventCharacterTakeDamage = 61;
    public const byte BattleEventUpdateGameStatistics = 62;
    public const byte BattleEventKillCombo = 63;
    public const byte ConsoleCommand = 64;
}
