using Game.Match;

namespace Game.Definitions;

/// <summary>A definition that is pure data: nothing in a match is made from it.</summary>
public abstract class DefinitionAsset : DefinitionBase
{
    public override Type GetModelType() => throw new NotImplementedException();

    public override ModelNetworkBase CreateModel() => throw new NotImplementedException();

    public override Type GetControllerType() => throw new NotImplementedException();
}
