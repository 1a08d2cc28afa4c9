using Engine;
using EngineCore.NotifierTypes;
using Game.Core;

namespace Game.Client;

public class GuiModelContextMarker : ModelsComponentContainer
{
    public NotifierList<Transform> Elems { get; } = [];
}

/// <summary>A marker that can be placed over an element.</summary>
public class GuiViewContextMarker : Component
{
    public Transform Target { get; set; } = null!;
    public Transform Elem { get; set; } = null!;

    public void TestTarget() => Elem.Position = Target.Position;
}
