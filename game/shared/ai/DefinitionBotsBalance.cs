using Core.ErrorHandling;

namespace Game.Match;

/// <summary>The bot balance file: one record for each bot account.</summary>
public class DefinitionBotsBalance
{
    public const string ConfigName = "ConfigMasterBotsBalance";
    const string AuthoredPath = "bots/" + ConfigName;

    /// <summary>Players have the positive ids, and -1 stands for a bot that has not been found yet.</summary>
    const int HighestId = -2;

    static readonly string[] _copiesOfEarlierReleases =
    [
        "270be03b8950732f93320e06c2e7b2d83c6067d5707f712e6478102ae35a326f",
        "bc2251d9890ec5e0b438e3219be311c286f4151b3e406d958e6904ef6966d500",
        "ee9c4d15d4dcd0f9a995e524d7fd8f5966a9a5b2e40a1f3e5407ff4b0c608958",
    ];

    public List<DefinitionParamsAi> bots = [];

    /// <summary>
    /// Reads the file from the role's configuration folder. A missing or unedited one is first written from the game's authored records:
    /// no match would ever fill from an empty file, and nobody would meet the bots of a new release.
    /// </summary>
    public static DefinitionBotsBalance Load(Host host)
    {
        var file = Path.Combine(host.Folders.Beside("config"), ConfigName);
        var balance = CopiedSettings.Load(file, LoadAuthored(host.Library), _copiesOfEarlierReleases);
        HashSet<int> ids = [];
        return balance.bots.Find(bot => bot.id > HighestId || !ids.Add(bot.id)) is not { id: var wrong }
            ? balance
            : throw new SetupException(
                $"{file}: each bot needs an id of its own that is {HighestId} or lower, which the id {wrong} is not. "
                    + "Correct the file, or delete it to get the defaults."
            );
    }

    /// <summary>A new copy of the records in the content folder; empty if the content has none.</summary>
    public static DefinitionBotsBalance LoadAuthored(Library library)
    {
        var reader = new DataReader();
        var balance = reader.Read<DefinitionBotsBalance>($"content/{AuthoredPath}.json", library.Load<string>(AuthoredPath) ?? "{}");
        List<string> problems = [.. reader.Problems, .. reader.UnknownMembers];
        return problems.Count == 0 ? balance! : throw new SetupException(string.Join('\n', problems));
    }

    /// <summary>The free bot whose base rating is nearest, the earlier one on a tie; null if all are taken.</summary>
    public DefinitionParamsAi? FindNearest(int rating, Func<int, bool> isTaken) =>
        bots.Where(bot => !isTaken(bot.id)).MinBy(bot => Math.Abs((long)bot.BaseMMR - rating));
}
