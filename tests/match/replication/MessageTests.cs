/*
 * Pins the bodies of the network messages as hex text, the JSON form of a match announcement and a
 * few rules of the message classes. Bodies pairs a filled message with its expected bytes; one
 * theory writes the message, reads the bytes into a fresh object twice and writes that object
 * again. Further tests feed in bodies with impossible counts, merge hits and check the win rule.
 * Numbers are low byte first, and strings carry a two-byte length before their UTF-8 bytes.
 */
using App.Network;
using Core.Serialization;
using static Tests.Replication.Wire;

namespace Tests.Replication;

public class MessageTests
{
    /// <summary>
    /// The item name used in the rewards below, as a string on the wire: length 16 (1000), then its
    /// 16 bytes.
    /// </summary>
    const string Ticket = "100074696B65745F626F785F746965725F31";

    /// <summary>
    /// Vector3.UnitX as three floats; 0000803F is 1.0 with its low byte first.
    /// </summary>
    static readonly string _unit = "0000803F" + "00000000" + "00000000";
    static readonly string _nowhere = "000000000000000000000000";

    /// <summary>
    /// Values such as 258 (0201) differ in their two low bytes, so a wrong byte order or width
    /// shows up. Cases with unset fields pin the defaults and the parts that are left out, such as
    /// the player state of a failed identification, which ends after its 00.
    /// </summary>
    public static TheoryData<SMessageBase, string> Bodies =>
        new()
        {
            {
                new MessageIdentification { PlayerID = 258 },
                "02010000"
            },
            {
                new MessageGameServerIdentificationResult { PlayerState = [1] },
                "00"
            },
            {
                new MessageGameServerIdentificationResult { Success = true },
                "01" + "00000000" + "00000000"
            },
            {
                new MessageGameServerIdentificationResult
                {
                    // After the success byte come a four-byte length with the state bytes, then a
                    // four-byte count with pairs of name and two-byte short id.
                    Success = true,
                    PlayerState = [1, 2],
                    DefinitionShortMap = { ["gun"] = 258 },
                },
                "01" + "02000000" + "0102" + "01000000" + "030067756E" + "0201"
            },
            {
                new MessageInputClientState
                {
                    // The first byte holds the flags: the aim and the jump of the third input set
                    // the two bits of 09. Then follow the state id, a one-byte count, two signed
                    // bytes for each move (81 is -127) and the look direction.
                    StateID = Id(100),
                    IsAim = true,
                    LookDirection = Vector3.UnitX,
                    Inputs = { new(new(0, 127)), new(new(0, -127)), new(new(127, 0), IsJump: true) },
                },
                "09" + "6400" + "03" + "007F" + "0081" + "7F00" + _unit
            },
            { new MessageInputClientState(), "00" + "0000" + "00" + _nowhere },
            {
                new MessageInputShooting
                {
                    // The world time is written only while shooting; the next case has IsShooting
                    // off and its body ends with that 00.
                    Direction = Vector3.UnitX,
                    IsShooting = true,
                    VisibleWorldTime = 1,
                },
                _unit + _nowhere + "01" + "0000803F"
            },
            {
                new MessageInputShooting { ShootingPosition = Vector3.UnitX },
                _nowhere + _unit + "00"
            },
            {
                new MessageWeaponChangeInput { WeaponID = Id(258) },
                "0201"
            },
            {
                new MessageWeaponShoot { WeaponID = Id(258) },
                "0201"
            },
            {
                new MessageLikeCharacter { CharacterID = Id(258) },
                "0201"
            },
            {
                new MessageNetworkUShort { Value = 258 },
                "0201"
            },
            {
                new MessageSynchronizeTime { Value = 7, WorldID = Id(258) },
                "07" + "0201"
            },
            {
                new MessageClientRequestThrowGrenade { Direction = Vector3.UnitX },
                _nowhere + _unit + _nowhere
            },
            { new MessageClientRequestRespawn(), "" },
            { new MessageClientRequestStartBattle(), "" },
            {
                new MessageBattleEventCharacterTakeDamage
                {
                    // Damage takes one byte (30 is 1E), which is why AddHit has to stop at 255.
                    DealerID = Id(1),
                    TargetID = Id(2),
                    Damage = 30,
                },
                "0100" + "0200" + "1E" + "00"
            },
            {
                new MessageBattleEventCharacterTakeDamage { HitType = CharacterHitType.Body },
                "0000" + "0000" + "00" + "01"
            },
            {
                new MessageBattleEventCharacterTakeDamage { HitType = CharacterHitType.Head },
                "0000" + "0000" + "00" + "02"
            },
            {
                new MessageBattleEventKillCombo
                {
                    KillerID = Id(258),
                    KillCount = 3,
                    IsFirstBlood = true,
                },
                "0201" + "03" + "01"
            },
            {
                new MessagePlayerGameStatistics
                {
                    // The damage dealt takes four bytes and the three counters two each. The last
                    // byte counts the consumables, which follow as two-byte id and two-byte
                    // amount, as the next case shows.
                    DealDamage = 258,
                    Deaths = 1,
                    Frags = 2,
                    TaskTime = 3,
                },
                "02010000" + "0100" + "0200" + "0300" + "00"
            },
            {
                new MessagePlayerGameStatistics { ConsumablesSpent = { [258] = 2 } },
                "00000000" + "0000" + "0000" + "0000" + "01" + "0201" + "0200"
            },
            { new MessagePeerMatchEnd(), "00000000" + "00000000" },
            {
                new MessagePeerMatchEnd
                {
                    // Both lists start with a four-byte count. The empty second reward still takes
                    // 16 bytes: match, player, experience and an item count of zero.
                    Rewards =
                    {
                        new()
                        {
                            MatchId = 5,
                            PlayerId = 7,
                            RewardExp = 600,
                            RewardItems = { ["tiket_box_tier_1"] = 1 },
                        },
                        new(),
                    },
                    Ratings =
                    {
                        new()
                        {
                            // The rating change is signed, so -2 is written as FEFFFFFF.
                            MatchId = 5,
                            PlayerId = 7,
                            PvpRatingDelta = -2,
                        },
                    },
                },
                "02000000"
                    + "05000000"
                    + "07000000"
                    + "58020000"
                    + "01000000"
                    + Ticket
                    + "01000000"
                    + "00000000"
                    + "00000000"
                    + "00000000"
                    + "00000000"
                    + "01000000"
                    + "05000000"
                    + "07000000"
                    + "FEFFFFFF"
            },
            {
                new GameInfo
                {
                    // The port is left unset here and goes out as -1, the FFFFFFFF between the
                    // address and the match id.
                    ip = "1",
                    MatchID = 2,
                    isHost = true,
                    maxPlayers = 10,
                    mapName = "m",
                    matchType = "t",
                    customParams = { ["a"] = "b" },
                },
                "010031" + "FFFFFFFF" + "02000000" + "00" + "01" + "0A000000" + "01006D" + "010074" + "01000000" + "010061" + "010062"
            },
        };

    [Theory]
    [MemberData(nameof(Bodies))]
    public void AMessageHasItsBodyAndReadsItBack(SMessageBase message, string body)
    {
        // The comparison is with the literal bytes first, since a round trip alone would miss a
        // mistake made alike in writing and reading.
        Assert.Equal(body, Hex(message.Serialize));

        // Activator needs a public parameterless constructor, so a message class without one fails
        // here.
        var read = (SMessageBase)Activator.CreateInstance(message.GetType())!;
        read.Deserialize(Reader(body));
        // Receivers reuse one object for all messages of a kind, so a second read must replace everything.
        read.Deserialize(Reader(body));
        // Lists and maps that were added to instead of replaced would show here as doubled counts.
        Assert.Equal(body, Hex(read.Serialize));
    }

    /// <summary>
    /// FFFFFF7F is 2147483647, put in turn where the state length, the short id map, the rewards
    /// and the custom parameters have their counts. Throws wants exactly IndexOutOfRangeException,
    /// so reading has to fail at the end of the bytes; reserving an array of that size first would
    /// end in another exception.
    /// </summary>
    [Theory]
    [InlineData(typeof(MessageGameServerIdentificationResult), "01" + "FFFFFF7F")]
    [InlineData(typeof(MessageGameServerIdentificationResult), "01" + "00000000" + "FFFFFF7F")]
    [InlineData(typeof(MessagePeerMatchEnd), "FFFFFF7F" + "00000000")]
    [InlineData(typeof(GameInfo), "0000" + "00000000" + "00000000" + "00" + "00" + "00000000" + "0000" + "0000" + "FFFFFF7F")]
    public void AMessageThatPromisesMoreThanItBringsIsRefused(Type type, string body) =>
        Assert.Throws<IndexOutOfRangeException>(() => ((SMessageBase)Activator.CreateInstance(type)!).Deserialize(Reader(body)));

    /// <summary>
    /// A head hit wins over a body hit in either order, but a message that starts with Nothing
    /// keeps Nothing.
    /// </summary>
    [Theory]
    [InlineData(CharacterHitType.Body, CharacterHitType.Head, CharacterHitType.Head)]
    [InlineData(CharacterHitType.Head, CharacterHitType.Body, CharacterHitType.Head)]
    [InlineData(CharacterHitType.Nothing, CharacterHitType.Body, CharacterHitType.Nothing)]
    public void HitsOfOneDealerOnOneTargetTravelTogether(CharacterHitType first, CharacterHitType second, CharacterHitType together)
    {
        MessageBattleEventCharacterTakeDamage message = new() { Damage = 20, HitType = first };
        message.AddHit(new() { Damage = 25, HitType = second });
        Assert.Equal((45, together), (message.Damage, message.HitType));
        // 45 + 250 would be 295, more than the damage byte can hold, so the sum stops at 255.
        message.AddHit(new() { Damage = 250 });
        Assert.Equal(255, message.Damage);
    }

    [Fact]
    public void AMatchIsAnnouncedAsJson()
    {
        // StoredTypes.All supplies the types that the serializer knows; their names appear as
        // $type in the text.
        JsonSerializer serializer = new(StoredTypes.All);
        GameInfo info = new()
        {
            ip = "10.0.0.1",
            port = 7000,
            MatchID = 3,
            customParams = { ["mapSeed"] = "5" },
        };
        var text = serializer.SerializeString(info);

        // The whole text is compared, so the order of the fields counts as well. The map name,
        // match type and player limit are not set above and show the defaults of GameInfo.
        Assert.Equal(
            """{"$type":"GameInfo","ip":"10.0.0.1","port":7000,"MatchID":3,"isDebugGame":false,"isHost":false,"maxPlayers":0"""
                + ""","mapName":"SceneGame_level_1","matchType":"CapturePoint","customParams":{"$type":"Dictionary[string,string]","mapSeed":"5"}}""",
            text
        );
        // ToString is called on the object read back, so this also checks the deserialized values.
        // It ends with a line break, hence the empty last entry.
        Assert.Equal(
            [
                "ip: 10.0.0.1. port: 7000, debug: False. IsHost: False",
                "map: SceneGame_level_1, match: CapturePoint",
                "params: ",
                "mapSeed : 5",
                "",
            ],
            serializer.DeserializeString<GameInfo>(text)!.ToString().Split(Environment.NewLine)
        );
    }

    /// <summary>
    /// The win is derived from RewardExp alone here: 600 counts as a win and 599 does not. ToString
    /// puts a comma after each item, the last one included.
    /// </summary>
    [Fact]
    public void AWinnerIsKnownByTheExperience()
    {
        SharedPlayerRewardArgs reward = new()
        {
            MatchId = 5,
            PlayerId = 7,
            RewardExp = 600,
            RewardItems = { ["box"] = 1 },
        };
        Assert.True(reward.CheckIsWin());
        Assert.Equal("match:5 playerId: 7 exp:600 items:box:1,", reward.ToString());
        reward.RewardExp = 599;
        Assert.False(reward.CheckIsWin());
    }
}
