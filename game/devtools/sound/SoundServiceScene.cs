/*
 * Builds the objects that SoundManagerTest needs and then plays the tester: it adds the sound
 * group, starts and stops the shots, and triggers the delayed bell. Results are read in two ways,
 * from the number of sounds the service reports for the category and from the line that the test
 * writes to the console. The group must be added before Q is pressed, because the shots come from
 * it.
 */
using Game.Sound;

namespace Game.DevTools;

/// <summary>A sound service of its own fires a series of shots beside the listener.</summary>
[SceneGroup(SceneGroup.InputAndSound)]
sealed class SoundServiceScene : DeveloperScene
{
    const string Category = "weapons";

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var log = LogPanel.Add(room, 0, 136, 848, 536);
        var panel = Widgets.AddPanel(room, "Add the sounds, then press Q for shots or W for a delayed bell", 0, 0, 848, 120);
        // This action only logs the click; SoundManagerTest subscribes to the same button and adds
        // the group.
        var button = Widgets.AddButton(panel, "Add the sound group", 14, 48, 300, 52, () => World.Host.Console.Info("The group is added."));
        Object.AddChild("Ears").Add<AudioListener>();
        var gun = Object.AddChild("Gun");
        gun.Transform.Position = new Vector3(3, 0, 1);
        var sounds = SoundRoot.Create(World);
        sounds.Transform.SetParent(Transform, keepWorld: false);
        Object.Add<SoundManagerTest>(test =>
        {
            test.SoundManager = sounds;
            test.InitSoundManager = button;
            test.Group = SoundRoot.LoadGroup(World, "rifle", Category, isSpatial: true);
            test.Sound = "rifleShot";
            test.TransformFollow = gun.Transform;
            test.PlayDelay = 0.5f;
            test.Source = gun.Add<AudioSource>(source => source.Clip = Tones.Ding);
        });

        TapStep("Add the sound group", button);
        KeyStep("Q: start shooting", Key.Q, 0.5f);
        // Shots follow each other every 0.12 seconds by default, so more than one voice means that
        // a new shot does not cut off the last.
        Check("Shots overlap", () => Voices() > 1, 1);
        KeyStep("Q: stop shooting", Key.Q);
        Check("They die away", () => Voices() == 0, 5);
        KeyStep("W: a delayed bell", Key.W);
        Check("It counts as playing", () => log.Has("Is playing: True"));

        int Voices() => sounds.GetSoundCategory(Category).CurrentSoundsCount;
    }
}
