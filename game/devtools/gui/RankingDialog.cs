using Engine;
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

/// <summary>A long list that is scrolled and put into another order.</summary>
static class RankingDialog
{
    public const int Players = 200;
    public static readonly ViewDescription View = new("GUI/Developer/Ranking");
    const string Row = "GUI/Developer/RankingRow";

    public static void Register(Library library)
    {
        library.AddScreen(View, screen =>
        {
            var window = screen.AddWindow("Ranking", 760, "close");
            window.AddList("players", 0, 392, ("row", Row));
            var answers = window.AddAnswers();
            answers.AddButton("By name", ButtonKind.Plain).Raises("byName");
            answers.AddButton("By score", ButtonKind.Plain).Raises("byScore");
        });

        library.AddElement(Row, 0, 64, row =>
        {
            row.Paint(HouseStyle.Raised.Fade(0.5f));
            row.AddText(TextStyle.Small).At(Alignment.MiddleLeft, HouseStyle.Gap).Shows("place");
            row.AddText().At(Alignment.MiddleLeft, 96).Shows("name");
            row.AddText(TextStyle.Heading).At(Alignment.MiddleRight, HouseStyle.Wide).Shows("score");
        });
    }
}

sealed class GuiControllerRanking : GuiControllerElem
{
    protected override void CustomInit()
    {
        var players = ComponentContainer.AddList("players", this);
        string[] names = ["Anker", "Brisk", "Corvo", "Dune", "Ember", "Frogger", "Gale", "Hexe", "Ingo", "Juno"];
        for (var place = 1; place <= RankingDialog.Players; place++)
        {
            var row = players.AddOrUpdate<GuiControllerRankingRow>($"{place:000}", "row")!.ComponentContainer;
            row.AddText("place", $"{place}");
            row.AddText("name", $"{names[place * 7 % 10]} {place * 37 % 90 + 10}");
            row.AddText("score", $"{(RankingDialog.Players + 1 - place) * 47:N0}");
        }
        ComponentContainer.AddClick("close", Close);
        ComponentContainer.AddClick("byScore", () => players.Sort(StringComparer.Ordinal));
        ComponentContainer.AddClick("byName", () => players.SetInfoElemsOrder(players.Model.Elems.OrderBy(row => ((ModelComponentText)row.Value.ComponentsModels["name"]).Text.Value).Select(row => row.Key)));
    }
}

sealed class GuiControllerRankingRow : GuiControllerElem;
