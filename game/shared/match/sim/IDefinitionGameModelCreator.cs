namespace Game.Match;

/// <summary>The component of a definition that makes its replicated model.</summary>
public interface IDefinitionGameModelCreator : IDefinitionComponent
{
    ModelNetworkBase Create();
}
