namespace Client;

public class DefinitionTutorial : DefinitionAsset
{
    public const string Id = "DefinitionTutorial";

    /// <summary>The template of the object that carries the tutorial's graph.</summary>
    public TutorialGraph template = null!;

    public string testAtt = "";
}

/// <summary>Carries a tutorial. Its states follow each other in a <see cref="Sequence"/>; a state is a <see cref="Race"/> of its actions and its end.</summary>
public class TutorialGraph : Component
{
    /// <summary>The blackboard variable that holds the client's services. Its first letter is Cyrillic.</summary>
    public const string ContextVariable = "\u0441ontext";

    public Func<Node> CreateRoot { get; set; } = null!;
}

public interface IFsmEventHandler
{
    void EndFsm();
}
