/*
 * Measures what a crowd adds to the triangles of a joined match, apart from the level. It counts
 * both cameras once with the player alone and once after the server has created ten armed soldiers
 * in front of the player.
 */
using Tests.ClientMatch;
using Tests.Simulation;

namespace Tests.Content;

public class CrowdedViewTests
{
    static readonly string[] _skins = ["defSkin1", "defSkin2", "defSkin3", "defSkin6", "defSkin8", "defSkin10"];
    static readonly string[] _guns = ["Separator", "Hawk", "Splitter", "Thompson", "AK47", "GrandpaCarabine", "Nightmare"];

    /// <summary>The level is hidden, because <see cref="LevelTests"/> holds every level to its own share.</summary>
    [Fact]
    public void TenArmedSoldiersAndThePlayersHandsLeaveTheLevelItsShareOfTriangles()
    {
        using var stage = ClientStage.Join(Constants.Matches.CAPTURE_POINT);
        stage.Play();
        stage.Run(2);
        // The level must be hidden before the first count, or its triangles would be part of the
        // baseline.
        stage.World.Find("Level")!.Active = false;
        var cameras = stage.Get<CameraController>();
        var me = stage.ServerCharacter.Model;
        var alone = Count();

        // Integer division makes five rows of two: x is -0.5 or 0.5, and z runs from 3 to 6.2 in
        // steps of 0.8. Ten soldiers are enough to use each skin and each gun at least once.
        for (var i = 0; i < 10; i++)
            stage
                .GetOfServer<ManagerControllerCharacters>()
                .CreateCharacter(
                    new()
                    {
                        DefinitionID = Constants.Definitions.DEF_CHARACTER,
                        SpawnPosition = me.Position.Value + new Vector3(i % 2 - 0.5f, 0, 3 + i / 2 * 0.8f),
                        Rotation = -Vector3.UnitZ,
                        Team = TeamNumber.Second,
                        Inventory = [ServerBattle.Give("Def_Weapon_" + _guns[i % _guns.Length])],
                        SkinDefinitionID = _skins[i % _skins.Length],
                    }
                );
        stage.Run(1);

        // The lower bound proves that the soldiers are really in view; without it an empty picture
        // would pass.
        Assert.InRange(Count(), alone + 10 * 4000, TriangleBudget.View - TriangleBudget.Level);

        int Count() => TriangleBudget.Count(cameras.Camera) + TriangleBudget.Count(cameras.HandCamera);
    }
}
