using System.Data.Common;

namespace MasterServer;

/// <summary>Moves the rating of an account. The result is the new rating.</summary>
public sealed class DoSetRatingChange(BackgroundQueries queries) : DoAsyncDBTask<int>(queries, "db parse DoSetRaitingChange exception")
{
    int _change;

    public int AccId { get; private set; }

    protected override SqlStatement Statement =>
        new(
            "INSERT INTO raiting (accId, isBot, pvp) Values (:accId, :isBot , :pvp) On Conflict (accId) "
                + $"Do Update Set pvp = LEAST(GREATEST ( raiting.pvp + :pvpChange, {Rating.Min}), {Rating.Max});\n"
                + "Select pvp From raiting Where accId = :accId;",
            ("accId", AccId),
            ("isBot", false),
            ("pvp", Rating.Default + _change),
            ("pvpChange", _change)
        );

    public DoSetRatingChange SetContent(int accId, int change)
    {
        AccId = accId;
        _change = change;
        return this;
    }

    protected override int Read(DbDataReader reader)
    {
        reader.Read();
        return Rating.Clamp(reader.GetInt32(0));
    }
}
