/*
 * Maps each kind of error to the texts of its dialog, which are filled from content as a list of
 * sets and searched by error type.
 */
namespace Game.Definitions;

public enum TypeErrorMessage
{
    Ladder = 1,
    JoinTimeoutLimited = 2,
    JoinOthers = 3,
    MasterRestartInitiate = 4,
    NoInternetConnection = 5,
}

/// <summary>The text keys of the error dialog for each kind of error.</summary>
public class DefinitionError : DefinitionAsset
{
    public const string Id = "DefinitionError";

    public List<MessageSet> messagesSets = [];

    /// <summary>
    /// The result is never null: without a set for Ladder, the caller gets one titled "Not find
    /// set: Ladder".
    /// </summary>
    public MessageSet Get(TypeErrorMessage typeError) =>
        messagesSets.Find(set => set.errorType == typeError) ?? new() { title = $"Not find set: {typeError}" };

    public class MessageSet
    {
        public TypeErrorMessage errorType;
        public string title = "";
        public string description = "";
        public string actionText = "";
    }
}
