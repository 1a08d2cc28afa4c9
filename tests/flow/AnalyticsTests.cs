/*
 * Checks what reaches an analytics provider when the game reports regions, player events and
 * opened boxes. The senders share one hub with two providers, the engine's and a Recorder, which
 * keeps an event as its key followed by its data in JSON. Tests compare these strings exactly, so
 * the order of the fields counts too. Definitions come from the server battle's library through a
 * short-lived world.
 */
using Newtonsoft.Json;
using Tests.Simulation;

namespace Tests.Flow;

public class AnalyticsTests
{
    readonly Recorder _sent = new();
    readonly AnalyticsAggregator _hub;

    public AnalyticsTests() => _hub = new([new EngineAnalyticsProvider(), _sent]);

    static IDefinitionHolder Definitions
    {
        get
        {
            using var world = new World(new Host { Library = ServerBattle.Library });
            return world.Resources.Load<DefinitionHolderProject>("DefinitionHolder")!;
        }
    }

    /// <summary>
    /// The result does not follow the ping order: WesternEurope at 120 comes before Asia at 40.
    /// CentralAmerica is in with an average of (59 + 60) / 2 = 59.5 and out with 60, while
    /// WesternEurope is in at 159 and out at 170. A ping of 0 does not make Asia preferred, and
    /// WesternEurope takes its place.
    /// </summary>
    [Theory]
    [InlineData("WesternEurope:120 Asia:40 CentralAmerica:55", "WesternEurope Asia CentralAmerica")]
    [InlineData("WesternEurope:170 Asia:80 CentralAmerica:90", "Asia")]
    [InlineData("Asia:30 CentralAmerica:59 CentralAmerica:60", "Asia CentralAmerica")]
    [InlineData("Asia:30 CentralAmerica:60", "Asia")]
    [InlineData("Asia:30 WesternEurope:159", "WesternEurope Asia")]
    [InlineData("Asia:0", "WesternEurope")]
    public void RegionsArePreferredByTheirAveragePingAndReported(string pings, string preferred)
    {
        var regions = new ManagerClientSelectRegions(null!, null!, _hub, null!);

        // Pairs rather than a dictionary, because a region may be measured more than once.
        regions.Evaluate(
            pings.Split(' ').Select(ping => ping.Split(':')).Select(ping => (Enum.Parse<Regions>(ping[0]), int.Parse(ping[1])))
        );

        Assert.True(regions.IsSelectedRegion);
        Assert.Equal(preferred, string.Join(' ', regions.PreferredRegions));
        Assert.Contains($"\"preffered_regions_id_{regions.PreferredRegions[0]}\":0", Assert.Single(_sent));
    }

    [Fact]
    public void OnlyListedEventsGetTheBaseFieldsThatTheyLack()
    {
        var definitions = Definitions;
        var player = new ModelPlayerStateHolder
        {
            PlayerState = { statistic = { matchCount = 15 }, inventory = { new("Def_Weapon_Hawk", 1), new("money_soft", 9) } },
        };
        var filler = new AnalyticsFiller(player, definitions, _hub);

        filler.Send("shop_Open", ("match_count", -1));
        filler.Send("MM_Click");
        new AnalyticsFiller(new HolderPlayerStateAdapter(new SharedLogicsHolder()), definitions, _hub).Send("shop_Open");

        // The caller's match_count of -1 wins over the player's 15. The money in the inventory is
        // not counted as a weapon. "MM_Click" gets no base fields, nor does "shop_Open" when the
        // player state comes from an empty holder.
        Assert.Equal(
            ["""shop_Open {"match_count":-1,"any_donate":false,"box_count":20,"weapons":1}""", "MM_Click {}", "shop_Open {}"],
            _sent
        );
    }

    [Fact]
    public void AResolverTakesThePlaceOfItsProviderAlone()
    {
        // Resolvers are keyed by provider type. The first silences the recorder, the second only
        // the other provider, so just "kept" arrives.
        _hub.SendEvent("dropped", [], new() { [typeof(Recorder)] = new NotSendAnalyticsResolver() });
        _hub.SendEvent("kept", [], new() { [typeof(EngineAnalyticsProvider)] = new NotSendAnalyticsResolver() });

        Assert.Equal(["kept {}"], _sent);
    }

    [Fact]
    public void ABoxReportsItsKindsOfWeaponsAndNoCurrency()
    {
        var definitions = Definitions;
        // Read from the definitions, so that the test holds whatever rarity the weapon has.
        var rarity = ((IRareItem)definitions["Def_Weapon_Hawk"]).Rarity;

        new AnalyticsBox(definitions, _hub).SendOpenBox(
            "box",
            new()
            {
                ["Def_Weapon_Hawk"] = 3,
                ["money_soft"] = 50,
                ["unknown"] = 1,
            }
        );

        // Three copies of one weapon count as one kind. The currency and the unknown key are left
        // out.
        Assert.Equal(["box_Open {\"box_Id\":\"box\",\"dropItems\":{\"Main\":{\"" + rarity + "\":1}}}"], _sent);
    }

    sealed class Recorder : List<string>, IAnalyticsProvider
    {
        public void SendEvent(string eventKey, Dictionary<string, object?> data) => Add($"{eventKey} {JsonConvert.SerializeObject(data)}");

        public void SendCrash(string error, string stackTrace) => Add(error);
    }
}
