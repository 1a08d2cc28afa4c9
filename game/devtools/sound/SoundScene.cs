/*
 * Offers two panels: buttons that play flat sounds, and a round field where a dot stands for a
 * looping engine heard from the centre. AddButtons shares one flat source among the short sounds
 * and gives the music its own, so stopping the music leaves the others alone. In AddField,
 * dragging and the automatic circle both go through Place, which moves the dot and the spatial
 * source together. Most controls are also played as steps, in the order in which they are added.
 */
namespace Game.DevTools;

/// <summary>Sounds by click, and one that can be dragged around the listener's head.</summary>
[SceneGroup(SceneGroup.InputAndSound)]
sealed class SoundScene : DeveloperScene
{
    /// <summary>
    /// Scale between the field and the world. The rim at 250 units lies 27.8 metres away, just past
    /// the engine's MaxDistance of 27, which is 243 units.
    /// </summary>
    const float UnitsPerMeter = 9;

    AudioSource _flat = null!;

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        Object.AddChild("Ears").Add<AudioListener>();
        _flat = Object.AddChild("Source").Add<AudioSource>();
        AddButtons(Widgets.AddPanel(room, "Sounds", 0, 0, 300, 672));
        AddField(Widgets.AddPanel(room, "Where it comes from", 316, 0, 532, 672));
    }

    void AddButtons(SceneObject panel)
    {
        // Top of the next button, shared by the local functions below. Each button takes 52 units
        // and a gap of 10, so the tops run 44, 106, 168. Four fixed buttons and at most six from
        // the content folder make ten; the last spans 602 to 654 and fits the panel's 672.
        var y = 44f;
        Add("Shot", () => _flat.PlayOnce(Tones.Shot));
        Add("Ding", () => _flat.PlayOnce(Tones.Ding));
        Add(
            "Forty shots at once",
            () =>
            {
                for (var i = 0; i < 40; i++)
                    _flat.PlayOnce(Tones.Shot);
            }
        );
        var music = Object.AddChild("Music").Add<AudioSource>();
        music.Clip = Tones.Music;
        music.Volume = 0.5f;
        music.Loops = true;
        Add(
            "Music",
            () =>
            {
                if (music.IsPlaying)
                    music.Stop();
                else
                    music.Play();
            }
        );
        Check("Music is playing", () => music.IsPlaying);
        Step("Stop the music", music.Stop);
        Check("It is silent", () => !music.IsPlaying);

        // Ding lasts one second, so it must still be heard after 0.8 seconds and be over soon
        // afterwards.
        Step(
            "A sound of one second",
            () =>
            {
                _flat.Clip = Tones.Ding;
                _flat.Loops = false;
                _flat.Play();
            },
            0.8f
        );
        Check("It is playing", () => _flat.IsPlaying);
        Check("It ends in time", () => !_flat.IsPlaying, 1);

        // Lists all sounds of the content folder.
        foreach (var path in World.Host.Library.Paths.Where(path => path.StartsWith("sounds/", StringComparison.Ordinal)).Take(6))
            if (World.Resources.Load<SoundClip>(path) is { } clip)
                AddButton(path[7..], () => _flat.PlayOnce(clip));

        // Makes a button and also a step that plays by itself. The sounds of the content folder
        // use AddButton alone and so add no steps.
        void Add(string title, Action play)
        {
            AddButton(title, play);
            Step(title, play, 0.5f);
        }

        void AddButton(string title, Action play)
        {
            Widgets.AddButton(panel, title, 14, y, 272, 52, play);
            y += 62;
        }
    }

    void AddField(SceneObject panel)
    {
        var field = Widgets.AddShape(panel, "Field", 16, 60, 500, 500, Color.Hex("#0C131B"), new Corners(250));
        field.Outline = new Outline(Widgets.Raised, 3);
        foreach (var meters in new[] { 10, 20 })
        {
            // A corner radius of half the size turns the square into a circle around the field's
            // centre. For 10 metres the radius is 90, the top left corner 160 and the size 180.
            var ring = Widgets.AddShape(
                field.Object,
                "Ring",
                250 - meters * UnitsPerMeter,
                250 - meters * UnitsPerMeter,
                meters * UnitsPerMeter * 2,
                meters * UnitsPerMeter * 2,
                Color.Clear,
                new Corners(meters * UnitsPerMeter)
            );
            ring.Outline = new Outline(Widgets.Raised, 2);
            ring.CatchesPointer = false;
            Widgets.AddText(field.Object, $"{meters} m", 254, 250 - meters * UnitsPerMeter, 60, 20, 13).Color = Widgets.Quiet;
        }
        var head = Widgets.AddShape(field.Object, "Head", 232, 232, 36, 36, Widgets.Ink, new Corners(18));
        Widgets.AddShape(head.Object, "Nose", 14, -10, 8, 16, Widgets.Ink, new Corners(4));

        var source = Object.AddChild("Engine").Add<AudioSource>();
        source.Clip = Tones.Engine;
        source.Loops = true;
        source.IsSpatial = true;
        source.MaxDistance = 27;
        var dot = Widgets.AddShape(field.Object, "Dot", 0, 0, 44, 44, Widgets.Accent, new Corners(22));
        dot.Shadow = new Shadow(Color.Black.Fade(0.6f), new Vector2(0, -3), 10);
        // With anchors and pivot in the middle, AnchoredPosition is the offset from the head,
        // which Place relies on.
        dot.Rectangle.AnchorMin = dot.Rectangle.AnchorMax = dot.Rectangle.Pivot = new Vector2(0.5f);
        var events = dot.Object.Add<PointerEvents>();
        // Dividing by the canvas scale turns pointer movement into canvas units: at a scale of 2,
        // a drag of 20 moves the dot by 10.
        events.Dragged += pointer => Place(dot.Rectangle.AnchoredPosition + pointer.Delta / dot.Rectangle.Canvas!.ScaleFactor);
        Place(new Vector2(130, 60));
        Widgets.AddText(panel, "Drag the sound around the head", 16, 580, 500, 30, 18, Alignment.MiddleCenter).Color = Widgets.Quiet;
        Widgets.AddButton(panel, "On / off", 186, 618, 160, 42, Switch);

        Step("Engine on", Switch);
        Step(
            "Around the head",
            () =>
                World
                    .Tween(
                        this,
                        0,
                        360,
                        3,
                        angle =>
                        {
                            // Sine comes first, so the circle starts ahead of the head at 0
                            // degrees and reaches its right side at 90. The radius of 120 units is
                            // 13.3 metres.
                            var (sine, cosine) = MathF.SinCos(angle * MathF.PI / 180);
                            Place(new Vector2(sine, cosine) * 120);
                        }
                    )
                    .Ease(EaseType.Linear),
            3.2f
        );
        Step("Engine off", Switch);

        // A toggle, so the steps named on and off rely on the engine being silent when the first
        // one runs.
        void Switch()
        {
            if (source.IsPlaying)
                source.Stop();
            else
                source.Play();
        }

        // Keeps the dot's centre within the field and maps up on the screen to forward in the
        // world. For example, (300, 400) has length 500 and becomes (150, 200), which puts the
        // source at about (16.7, 0, 22.2). A zero offset is never normalised, since only lengths
        // above 250 are.
        void Place(Vector2 place)
        {
            dot.Rectangle.AnchoredPosition = place.Length() > 250 ? Vector2.Normalize(place) * 250 : place;
            source.Transform.Position = new Vector3(dot.Rectangle.AnchoredPosition.X, 0, dot.Rectangle.AnchoredPosition.Y) / UnitsPerMeter;
        }
    }
}
