/*
 * Builds the rating window, with a row of stars, a message and two answers, and raises each
 * button's click as an event of the model. Build has to fill the button fields before CustomInit
 * connects them.
 */
namespace EngineCore.GuiSystem;

public class GuiViewRateUs : GuiViewShooterBase<GuiModelRateUs>
{
    Button _buttonRate = null!;
    Button _buttonLater = null!;

    public static void Register(Library library) => library.AddScreen<GuiViewRateUs>(GUIMap.ViewRateUsDialog, Build);

    protected override void CustomInit()
    {
        SubscribeAggregator.Raise(_buttonRate, ViewModel.ViewOnRateClick);
        SubscribeAggregator.Raise(_buttonLater, ViewModel.ViewOnLaterClick);
    }

    static void Build(SceneObject screen, GuiViewRateUs view)
    {
        var window = screen.AddWindow("key_rateUs_title", 680);
        var stars = window.AddRow(96, HouseStyle.Gap, Alignment.MiddleCenter);
        // The sizes rise to the middle and fall again; the largest, 92, still fits the row's 96.
        foreach (var size in new[] { 64, 76, 92, 76, 64 })
            stars.AddIcon("lobby/star", size, HouseStyle.Accent);
        window.AddText("key_rateUs_message").Wrapping();
        var answers = window.AddAnswers();
        view._buttonLater = answers.AddButton("key_later", ButtonKind.Quiet);
        view._buttonRate = answers.AddButton("key_rateUs_rate");
    }
}
