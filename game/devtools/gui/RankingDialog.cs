/*
 * Lays out the ranking window and a single row of its list. Register adds both to the library: the
 * screen with its two sorting buttons, and the row as a separate element that the list creates per
 * player.
 */
using Engine;
using EngineCore.GuiSystem;

namespace Game.DevTools;

/// <summary>A long list that is scrolled and put into another order.</summary>
static class RankingDialog
{
    /// <summary>
    /// The controller also derives scores from this, so first place gets 200 * 47 = 9400.
    /// </summary>
    public const int Players = 200;
    public static readonly ViewDescription View = new("GUI/Developer/Ranking");
    const string Row = "GUI/Developer/RankingRow";

    public static void Register(Library library)
    {
        library.AddScreen(
            View,
            screen =>
            {
                var window = screen.AddWindow("Ranking", 760, "close");
                // Links the name "row", which the controller passes for each player, to the row's
                // path.
                window.AddList("players", 0, 392, ("row", Row));
                var answers = window.AddAnswers();
                answers.AddButton("By name", ButtonKind.Plain).Raises("byName");
                answers.AddButton("By score", ButtonKind.Plain).Raises("byScore");
            }
        );

        library.AddElement(
            Row,
            0,
            64,
            row =>
            {
                row.Paint(HouseStyle.Raised.Fade(0.5f));
                row.AddText(TextStyle.Small).At(Alignment.MiddleLeft, HouseStyle.Gap).Shows("place");
                // A fixed start at 96 lines up the names whether the place has one digit or three.
                row.AddText().At(Alignment.MiddleLeft, 96).Shows("name");
                row.AddText(TextStyle.Heading).At(Alignment.MiddleRight, HouseStyle.Wide).Shows("score");
            }
        );
    }
}
