using Client.Views;

namespace EngineCore.GuiSystem;

public class GuiViewComponentSelfHitVisualizer : GuiViewComponentBase<ModelComponentHitInfo>
{
    /// <summary>A sector is fully lit by hits within <paramref name="AngleMaxSize"/> degrees of its direction, and not at all from <paramref name="AngleMinSize"/> on.</summary>
    public record ViewHitSettings(Group AlphaSetter, Vector2 AngleVector, float AngleMaxSize = 15, float AngleMinSize = 30);

    public List<ViewHitSettings> HitSettings { get; } = [];

    /// <summary>Opacity by the progress of a hit.</summary>
    public Curve AlphaBehaviour { get; set; } = new();

    /// <summary>The share of the opacity that every sector shows while any hit lasts.</summary>
    public float MinInfluenceWeight { get; set; } = 0.3f;

    protected override void CustomInit() => Run(Routines.EveryFrame(LightSectors));

    void LightSectors()
    {
        foreach (var sector in HitSettings)
            sector.AlphaSetter.Alpha = Model.HitDict.Count > 0 ? GetAlpha(sector) : 0;
    }

    float GetAlpha(ViewHitSettings sector)
    {
        var best = (Weight: 0f, Progress: 0f);
        foreach (var hit in Model.HitDict.Values)
        {
            if (!hit.Source.Exists() || sector.AngleMinSize == sector.AngleMaxSize)
                continue;
            var direction = Bearing.ToDirection(Bearing.Of(hit.Source.Position, Model.Camera!.Camera));
            var angle = Vectors.Angle(direction, sector.AngleVector);
            var weight = Math.Clamp((angle - sector.AngleMinSize) / (sector.AngleMaxSize - sector.AngleMinSize), 0, 1);
            if (weight > best.Weight)
                best = (weight, hit.Progress);
        }
        return AlphaBehaviour.At(best.Progress) * float.Lerp(MinInfluenceWeight, 1, best.Weight);
    }
}
