namespace Game.Components;

/// <summary>Shows a cooldown through a number of a material, which rises to its end value as the cooldown runs out.</summary>
public class ClientComponentCooldownSetMaterial : AbstractUniversalComponent
{
    public ClientComponentCooldownCalculator CooldownCalculator { get; set; } = null!;

    public Material SourceMaterial { get; set; } = null!;

    public Renderer Renderer { get; set; } = null!;

    public string ParamName { get; set; } = "_Progress";

    public float EndValue { get; set; } = 3.142f;

    public override void Init(UniversalComponentContainer container)
    {
        var material = SourceMaterial.Copy();
        Renderer.Material = material;
        SubscribeAggregator.Follow(
            CooldownCalculator.CooldownProgress,
            progress => material.Set(ParamName, EndValue * Math.Clamp(1 - progress, 0, 1))
        );
    }
}
