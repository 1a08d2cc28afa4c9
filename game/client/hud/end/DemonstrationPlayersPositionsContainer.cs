/*
 * Turns a level's named scene objects into a DemonstrationVariantContainer. ChooseVariant gathers
 * the camera target groups, keeps those whose parent is a podium and picks one at random. Read
 * then looks up the stands, look-at points and cameras under that same parent, and a missing
 * object throws instead of giving a half-filled podium.
 */
namespace Game.Match;

/// <summary>Finds the podiums of a level by the names that the level's file gives their objects.</summary>
public static class DemonstrationPlayersPositionsContainer
{
    const string PodiumName = "Podium";
    const int Stands = 4;

    /// <summary>One of the level's podiums, at random. Fails if it has none.</summary>
    public static DemonstrationVariantContainer ChooseVariant(World world)
    {
        List<CameraTargetGroup> groups = [];
        world.FindAll(groups);
        // A group without a parent compares null with the name and is left out.
        var podiums = groups.FindAll(group => group.Transform.Parent?.Object.Name == PodiumName);
        if (podiums.Count == 0)
            throw new KeyNotFoundException(
                $"{nameof(EndBattleStepShowBestPlayers)}. not found {nameof(DemonstrationPlayersPositionsContainer)}"
            );
        return Read(podiums[world.Host.Random.Int(0, podiums.Count)]);
    }

    static DemonstrationVariantContainer Read(CameraTargetGroup group)
    {
        // Object names count from 1 but the lists from 0, so Stand_1 ends up at index 0 and
        // Stand_4 at index 3.
        var numbers = Enumerable.Range(1, Stands).ToArray();
        return new DemonstrationVariantContainer
        {
            PlacesSettings = [.. numbers.Select(n => new DemonstrationCharacterSettings(Find($"Stand_{n}"), Find($"LookAt_{n}")))],
            VCameraStep1 = FindCamera("PodiumWideCamera"),
            VCamerasStep2 = [.. numbers.Select(n => FindCamera($"PodiumCloseCamera_{n}"))],
            TargetGroup = group,
        };

        // The parent can't be null here, because ChooseVariant passes on only groups whose parent
        // has the podium's name.
        Transform Find(string name) => group.Transform.Parent!.Find(name) ?? throw new KeyNotFoundException($"The podium has no {name}.");

        VirtualCamera FindCamera(string name) => Find(name).Object.Get<VirtualCamera>()!;
    }
}
