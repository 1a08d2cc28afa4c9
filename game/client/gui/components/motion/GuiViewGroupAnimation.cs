/*
 * Reveals list elements in a staggered sequence. It first hides them, then shows each in turn and
 * sends its animation component a request of its own. Three animated elements start at about 0,
 * 0.1 and 0.2 seconds.
 */
namespace EngineCore.GuiSystem;

/// <summary>Shows the elements of the list on its own object one after another.</summary>
public class GuiViewGroupAnimation : GuiViewComponentAnimation
{
    const double SecondsBetween = 0.1;

    /// <summary>The key of each element's animation component.</summary>
    public string AnimationComponentName { get; set; } = "scaleShow";

    protected override IEnumerator Play(AnimateArgs request)
    {
        var list = Object.Get<IViewComponentElems>() ?? throw new InvalidOperationException($"{Object.Name} has no list to animate");
        var elements = list.GetElemsModel().Select(element => element.ComponentsModels).ToArray();
        foreach (var element in elements)
            SetHidden(element, true);
        foreach (var element in elements)
        {
            SetHidden(element, false);
            // An element without this animation appears at once and adds no pause.
            if (element.GetSafe(AnimationComponentName) is not ModelComponentAnimation animation)
                continue;
            // Each element needs its own request, because a request holds the done state of one
            // animation. Nothing waits for it here, so neighbouring animations may overlap.
            animation.OnEvent.Dispatch(this, new AnimateArgs(request.SpeedProvider));
            yield return new CoroutineSystemWaitForSeconds(SecondsBetween);
        }
    }

    static void SetHidden(NotifierDictionary<string, ModelComponentBase> element, bool isHidden)
    {
        if (element.GetSafe("isHide") is ModelComponentBool hide)
            hide.Value.Value = isHidden;
    }
}
