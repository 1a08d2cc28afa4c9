using Client.Views;

namespace EngineCore.GuiSystem;

/// <param name="Progress">0 at the hit, 1 when it has expired.</param>
public readonly record struct HitInfo(Transform Source, float Progress = 0);

public class ModelComponentHitInfo : ModelComponentBase
{
    /// <summary>The hit indicators, by the attacker's id.</summary>
    public Dictionary<ID, HitInfo> HitDict { get; } = [];

    public CameraController? Camera { get; set; }
}

/// <summary>Lights the sectors around the crosshair from which the player was hit. A hit lasts one second.</summary>
public class GuiControllerSelfHitVisualizer : GuiControllerElem
{
    public const string HitInfoKey = "hitInfo";

    readonly ModelComponentHitInfo _hits = new();

    public void SetCamera(CameraController camera) => _hits.Camera = camera;

    public void VisualizeHit(ID dealerID, Transform source)
    {
        if (_hits.Camera is null)
            throw new InvalidOperationException($"{GetType().Name}. Not found camera.");
        _hits.HitDict[dealerID] = new HitInfo(_hits.HitDict.TryGetValue(dealerID, out var known) ? known.Source : source);
    }

    protected override void CustomInit()
    {
        ViewModel.RegisterComponent(HitInfoKey, _hits);
        ProcessAggregator.RegisterIEnumerateProcessor(Routines.EveryFrame(AgeHits));
    }

    void AgeHits()
    {
        foreach (var id in _hits.HitDict.Keys)
            Age(id);
    }

    // Neither a write in place nor a removal disturbs the enumeration of the keys.
    void Age(ID id)
    {
        ref var hit = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrNullRef(_hits.HitDict, id);
        hit = hit with { Progress = hit.Progress + ProcessAggregator.DeltaTime };
        if (hit.Progress >= 1 || !hit.Source.Exists())
            _hits.HitDict.Remove(id);
    }
}
