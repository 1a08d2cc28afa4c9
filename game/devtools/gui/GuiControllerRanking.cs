/*
 * Fills a list with invented players and lets two buttons reorder it. Scores fall by 47 per place,
 * so sorting the row keys, which are places, also sorts by score.
 */
using EngineCore.GuiSystem;
using Game.Core;

namespace Game.DevTools;

sealed class GuiControllerRanking : GuiControllerElem
{
    protected override void CustomInit()
    {
        var players = ComponentContainer.AddList("players", this);
        string[] names = ["Anker", "Brisk", "Corvo", "Dune", "Ember", "Frogger", "Gale", "Hexe", "Ingo", "Juno"];
        for (var place = 1; place <= RankingDialog.Players; place++)
        {
            // Three digits make ordinal order match numeric order: "002" sorts before "010", while
            // "2" would sort after "10".
            var row = players.AddOrUpdate<GuiControllerRankingRow>($"{place:000}", "row")!.ComponentContainer;
            row.AddText("place", $"{place}");
            // Place 1 becomes "Hexe 47". As 7 and 10 share no factor, ten places in a row use ten
            // different names.
            row.AddText("name", $"{names[place * 7 % 10]} {place * 37 % 90 + 10}");
            row.AddText("score", $"{(RankingDialog.Players + 1 - place) * 47:N0}");
        }
        ComponentContainer.AddClick("close", Close);
        ComponentContainer.AddClick("byScore", () => players.Sort(StringComparer.Ordinal));
        ComponentContainer.AddClick(
            "byName",
            () =>
                players.SetInfoElemsOrder(
                    players
                        .Model.Elems.OrderBy(row => ((ModelComponentText)row.Value.ComponentsModels["name"]).Text.Value)
                        .Select(row => row.Key)
                )
        );
    }
}

/// <summary>
/// Needs no code of its own, as the ranking adds the row's components from outside.
/// </summary>
sealed class GuiControllerRankingRow : GuiControllerElem;
