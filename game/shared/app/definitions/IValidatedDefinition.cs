namespace Game.Definitions;

/// <summary>A definition with rules that span several members. They are checked when its file is loaded.</summary>
public interface IValidatedDefinition
{
    /// <summary>One sentence for each broken rule, beginning with the name of the member at fault.</summary>
    IEnumerable<string> FindProblems();
}
