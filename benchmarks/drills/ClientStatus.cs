namespace Benchmarks.Drills;

enum Place
{
    Elsewhere,
    Lobby,
    Match,
}

/// <summary>What a <see cref="DrillClient"/> reports several times a second.</summary>
sealed record ClientStatus
{
    public int OrdersDone { get; init; }
    public Place Place { get; init; }

    /// <summary>The texts of the error dialog, if one is open.</summary>
    public string? Dialog { get; init; }

    /// <summary>The texts of the matchmaking dialog, if it is open.</summary>
    public string? Search { get; init; }

    /// <summary>How often the link to the master was lost and restored.</summary>
    public int Recoveries { get; init; }
    public int UnconfirmedCommands { get; init; }
    public int RefusedCommands { get; init; }
    public int AccountId { get; init; }
    public string? Nick { get; init; }

    /// <summary>The matches that the player has been rewarded for.</summary>
    public int Rewards { get; init; }
    public int OpenedChests { get; init; }

    /// <summary>The counts of all that the player owns, by id.</summary>
    public Dictionary<string, int> Items { get; init; } = [];
    public List<string> Offers { get; init; } = [];

    /// <summary>The texts of the lobby's main screen.</summary>
    public string Hub { get; init; } = "";
    public MatchStatus? Match { get; init; }
}

/// <param name="Positions">X and Z of each character.</param>
/// <param name="LongestSilence">The longest wait for a snapshot while playing, since the order "watch", in seconds.</param>
sealed record MatchStatus(
    int ServerPort,
    int OwnPort,
    int? OwnCharacter,
    Dictionary<int, float[]> Positions,
    int Snapshots,
    double LongestSilence,
    bool IsConnected,
    bool IsCompleted
);
