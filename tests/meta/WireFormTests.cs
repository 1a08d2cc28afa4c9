/*
 * Pins the stored JSON and the network bytes of player state and commands, so that a renamed key
 * or reordered field fails here before it makes saved data or a peer's messages unreadable. The
 * JSON tests go through SharedJson and, for one round trip, the typed serializer as well. The
 * network tests encode with MemoryNetwork, then compare raw bytes or read them back with
 * SNetworkReader.
 */
using System.Text;
using App.Network;

namespace Tests.Meta;

public class WireFormTests
{
    /// <summary>
    /// The key "pressets" belongs to the member presets. Saved data uses that spelling, so changing
    /// the key would cut existing states off from their presets.
    /// </summary>
    [Fact]
    public void ANewStateIsStoredUnderTheseKeysInThisOrder() =>
        Assert.Equal(
            """{"playerId":0,"version":0,"nickName":null,"lucky":10.0,"skinLucky":2.0,"inventory":[],"notification":[],"pressets":[],"shopItems":[],"shopProcessors":"""
                + """{"simpleOffer":{"lastCalculateTime":0},"instantOffer":{"doneOffers":[]},"crazyOffer":{"pauseEndTime":0}},"requests":[],"statistic":"""
                + """{"lastVisit":0,"daysInGame":0,"isAnyDonate":false,"matchCount":0,"openBoxCount":0,"mmr":0},"rateUs":{"isRateDone":false},"ModelEventTiles":"""
                + """{"eventIsActive":false,"endTileTime":0,"rewardsPool":null,"rewardIndex":0,"eventCounter":0,"eventEndCooldownTime":0},"adsRewards":{"nextRewardedTime":0}}""",
            SharedJson.Write(new ModelPlayerState())
        );

    [Fact]
    public void AWholeStateSurvivesBothSerializers()
    {
        // The nickname looks like a date on purpose: a reader that converts such strings to dates
        // would write it back differently.
        var state = new ModelPlayerState
        {
            nickName = { Value = "2030-01-01T12:00:00" },
            inventory = { new("gun", 1, 2) },
            notification = { new(NotificationType.NewItem, "offer") },
            presets = { ModelPreset.GetEmpty("presset_0") },
            shopItems =
            {
                new() { id = "offer", isPurchased = { Value = true } },
            },
            requests =
            {
                new() { CommandArgs = new SharedArgsShopItems { shopItems = [new() { id = "next", processor = Processor.Daily }] } },
            },
            ModelEventTiles = { rewardsPool = ["tile"] },
        };
        var stored = SharedJson.Write(state);
        var typed = new global::Core.Serialization.JsonSerializer(StoredTypes.All);

        // Comparing the JSON text covers nested values without needing equality on the model
        // classes.
        Assert.Equal(stored, SharedJson.Write(SharedJson.Read<ModelPlayerState>(stored)));
        Assert.Equal(stored, SharedJson.Write(typed.Deserialize<ModelPlayerState>(typed.Serialize(state))!));
    }

    [Fact]
    public void StoredArgumentsKeepTheirClassWhereverItsNameStands()
    {
        // Here "$type" follows the data, so the reader can't rely on meeting the class name first.
        var request = SharedJson.Read<BatchCommandArgs>(
            """{"CommandArgs":{"value":"a","$type":"Game.Core.Shared.SharedArgsSimpleString"}}"""
        );
        Assert.Equal("a", Assert.IsType<SharedArgsSimpleString>(request.CommandArgs).value);
        // FileInfo is a real .NET class, but not one of the arguments, so its name must be
        // refused.
        Assert.Throws<InvalidDataException>(() => SharedJson.Read<BatchCommandArgs>("""{"CommandArgs":{"$type":"System.IO.FileInfo"}}"""));
    }

    [Fact]
    public void ACommandTravelsUnderItsStatedNames()
    {
        var command = new BatchCommandArgs
        {
            SessionKey = "k",
            RequestId = "r",
            ContextType = ContextType.PlayerState,
            Number = 2,
            CommandName = WireNames.OfCommand<CmdClientPresetChangeSlot>(),
            CommandArgs = new SharedArgsPresetChangeSlot("p", 3, "e"),
        };
        // Each string is a two-byte length, low byte first, then its characters. The four-byte
        // 0x5F counts the 95 bytes after it: 2 + 26 for the command name, 2 + 57 for the argument
        // class and 8 for its values.
        Assert.Equal(
            "\u0001\0k\u0001\0r\u0004\u0002\0\0\0\u005F\0\0\0\u001A\0CmdClientPressetChangeSlot\u0039\0ApplicationSystems.DataModels.SharedArgsPressetChangeSlot\u0001\0p\u0003\0\u0001\0e",
            Encoding.Latin1.GetString(MemoryNetwork.Encode(command))
        );
        // The empty message still takes two bytes, its zero length.
        Assert.Equal(
            "01006B" + "04" + "02000000" + "45" + "0000",
            Convert.ToHexString(
                MemoryNetwork.Encode(new BatchConfirmArgs().Set("k", ContextType.PlayerState, 2, ExecutionResult.RequestNotExist, ""))
            )
        );
    }

    [Fact]
    public void ACommandForAPlayerCannotHoldAnother()
    {
        static SharedArgsMessage Send(SharedArgsMessage inner) =>
            new SNetworkReader(MemoryNetwork.Encode(new SharedArgsPlayerCommand { CommandArgs = inner }))
                .ReadMessage<SharedArgsPlayerCommand>()
                .CommandArgs;

        Assert.IsType<SharedArgsSimpleString>(Send(new SharedArgsSimpleString("grenade")));
        Assert.Throws<InvalidDataException>(() => Send(new SharedArgsPlayerCommand()));
    }

    [Fact]
    public void EveryClassOfArgumentsCanBeSent()
    {
        // The filter also returns SharedArgsMessage itself. Activator needs a concrete class with
        // a public parameterless constructor, so a new argument class without one fails here.
        foreach (var type in typeof(WireNames).Assembly.GetTypes().Where(type => type.IsAssignableTo(typeof(SharedArgsMessage))))
        {
            var sent = new MessageCommand { args = (SMessageBase)Activator.CreateInstance(type)! };
            Assert.IsType(type, new SNetworkReader(MemoryNetwork.Encode(sent)).ReadMessage<MessageCommand>().args);
        }
    }
}
