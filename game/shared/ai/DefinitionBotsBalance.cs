using App;
using Core.ErrorHandling;
using Engine;

namespace Game.Match;

/// <summary>The bot balance file: one record for each bot account.</summary>
public class DefinitionBotsBalance
{
    public const string ConfigName = "ConfigMasterBotsBalance";
    const string AuthoredPath = "bots/" + ConfigName;

    /// <summary>Players have the positive ids, and -1 stands for a bot that has not been found yet.</summary>
    const int HighestId = -2;

    public List<DefinitionParamsAi> bots = [];

    /// <summary>
    /// Reads the file from the role's configuration folder. A missing one is first written from the game's authored records,
    /// because no match would ever fill from an empty file.
    /// </summary>
    public static DefinitionBotsBalance Load(Host host)
    {
        var file = Path.Combine(host.Folders.Beside("config"), ConfigName);
        var balance = ConfigHelper.Load(file, () => LoadAuthored(host.Library));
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
