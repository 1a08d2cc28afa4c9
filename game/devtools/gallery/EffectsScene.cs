/*
 * Sets up one example of each effect in front of a wall and declares steps that trigger the
 * sparks, the flash, the ball's lap and the smoke. The smoke plays from the start, while the
 * sparks and the flash stay invisible until their step runs. Particles and the mark share one soft
 * dot texture, which is computed once for the type.
 */
namespace Game.DevTools;

/// <summary>Sparks, smoke, a trail, a beam, a sprite and a flash of light.</summary>
[SceneGroup(SceneGroup.Rendering)]
sealed class EffectsScene : DeveloperScene
{
    protected override void Build()
    {
        AddDaylight().Transform.Rotation = Rotations.FromEuler(30, 60);
        AddCamera(new Vector3(0, 1.9f, -5.4f), new Vector3(0, 1.5f, 0));
        Shapes.Add(Object, Shapes.Box, "#6F6A63", new Vector3(0, -0.5f, 0), new Vector3(30, 1, 30));
        Shapes.Add(Object, Shapes.Box, "#B9B2A6", new Vector3(0, 1.5f, 3), new Vector3(10, 3, 0.4f));
        var soft = new Material(Material.Unlit) { Blend = Blend.Clear, MainTexture = SoftDot };
        var glowing = new Material(Material.Unlit) { Blend = Blend.Glow, MainTexture = SoftDot };

        var sparks = Object
            .AddChild("Sparks")
            .Add<ParticleEmitter>(emitter =>
            {
                emitter.Material = glowing;
                emitter.Burst = 40;
                // With no steady rate, the 40 particles of the burst are all that one Play gives.
                emitter.Rate = 0;
                emitter.Duration = 0.1f;
                emitter.Speed = new(3, 7);
                emitter.Spread = 70;
                emitter.Gravity = 9.8f;
                emitter.Life = new(0.4f, 0.9f);
                emitter.Size = new(0.06f, 0.12f);
                emitter.Growth = 0.3f;
                emitter.Colors = new Gradient(Color.Hex("#FFE7A0"), Color.Hex("#FF7A1800"));
            });
        // A pitch of -90 points the emitter upwards, so the sparks fan out and then fall under
        // gravity.
        sparks.Transform.Set(new Vector3(-2.5f, 1, 0), Rotations.FromEuler(-90, 0));
        var smoke = Object
            .AddChild("Smoke")
            .Add<ParticleEmitter>(emitter =>
            {
                emitter.Material = soft;
                emitter.Loops = true;
                emitter.PlaysAtOnce = true;
                // At 14 a second and a life of about 2 s, some 28 puffs are in the air at once.
                emitter.Rate = 14;
                emitter.Speed = new(0.8f, 1.2f);
                emitter.Spread = 14;
                // Negative gravity lets the smoke go on rising.
                emitter.Gravity = -0.3f;
                emitter.Life = new(1.6f, 2.4f);
                emitter.Size = new(0.3f, 0.5f);
                emitter.Growth = 3.5f;
                emitter.Radius = 0.1f;
                // Clear at both ends and densest at 15% of the life, so puffs neither pop up nor
                // vanish suddenly.
                emitter.Colors = new Gradient((0, Color.Hex("#F2EEE600")), (0.15f, Color.Hex("#F2EEE690")), (1, Color.Hex("#D8D4CC00")));
            });
        smoke.Transform.Set(new Vector3(2.6f, 0.1f, 1), Rotations.FromEuler(-90, 0));
        var beam = Object
            .AddChild("Beam")
            .Add<LineRenderer>(line =>
            {
                // Makes room for the two points that are set below by index.
                line.Count = 2;
                line.StartWidth = 0.08f;
                line.EndWidth = 0.02f;
                line.StartColor = Color.Hex("#40C8FF");
                line.EndColor = Color.Hex("#40C8FF20");
            });
        beam[0] = new Vector3(-4, 0.5f, 1);
        beam[1] = new Vector3(4, 2.6f, 2.5f);
        var ball = Shapes.Add(Object, Shapes.Ball, "#F2B31C", new Vector3(0, 1.4f, 0), new Vector3(0.25f));
        ball.Object.Add<TrailRenderer>(trail =>
        {
            trail.Seconds = 0.5f;
            trail.StartWidth = 0.2f;
            trail.Colors = new Gradient(Color.Hex("#F2B31CC0"), Color.Hex("#F2B31C00"));
        });
        var mark = Object
            .AddChild("Mark")
            .Add<SpriteRenderer>(shown =>
            {
                // The dot is 64 pixels wide, so this makes it one metre.
                shown.Sprite = new Sprite("dot", SoftDot) { PixelsPerMeter = 64 };
                shown.Color = Color.Hex("#FF6030");
            });
        mark.Transform.Position = new Vector3(-3.5f, 2, 1);
        var flash = Object
            .AddChild("Flash")
            .Add<Light>(light =>
            {
                light.Color = Color.Hex("#FFB050");
                // Dark until the flash step, whose tween ends at 0 again.
                light.Intensity = 0;
                light.Range = 7;
            });
        flash.Transform.Position = new Vector3(0, 1.5f, 1.5f);

        Step("Sparks", sparks.Play);
        Step("Flash of light", () => World.Tween(flash, 6, 0, 0.5f, value => flash.Intensity = value), 0.1f);
        // The lap is an ellipse around (0, 2.4): angle 0 gives the ball's resting place at height
        // 1.4, a quarter turn gives (1.5, 2.4) and half a turn height 3.4. It starts and ends
        // where the ball rests, so the trail has no jump. The step waits 0.6 s of the 1.5 s, so
        // the next steps run during the lap.
        Step(
            "Circle",
            () =>
                World.Tween(
                    ball,
                    0,
                    MathF.Tau,
                    1.5f,
                    angle => ball.Transform.Position = new Vector3(MathF.Sin(angle) * 1.5f, 1.4f - MathF.Cos(angle) + 1, 0)
                ),
            0.6f
        );
        Step("No more smoke", smoke.Stop);
        Step("Smoke", smoke.Play, 1.5f);
    }

    static Texture SoftDot { get; } = MakeSoftDot();

    static Texture MakeSoftDot()
    {
        const int Size = 64;
        var pixels = new byte[Size * Size * 4];
        for (var i = 0; i < Size * Size; i++)
        {
            // Maps pixel centres to the range -1 to 1: column 0 gives -0.984 and column 63 gives
            // 0.984, which keeps the dot symmetric.
            var away = new Vector2(i % Size + 0.5f, i / Size + 0.5f) / (Size / 2) - Vector2.One;
            // The corners lie about 1.39 from the middle. Without the limit at 0 their negative
            // strength would be squared below and give an alpha of about 148.
            var strength = Math.Max(0, 1 - away.Length());
            // Colour stays white even where the pixel is clear, so filtering brings in no dark rim
            // and tints apply unchanged.
            pixels.AsSpan(i * 4, 3).Fill(255);
            // A smooth curve that is flat at the middle and at the rim: strength 0.5 gives alpha
            // 127, and 0 and 1 give 0 and 255.
            pixels[i * 4 + 3] = (byte)(255 * strength * strength * (3 - 2 * strength));
        }
        return new Texture("soft dot", Size, Size, pixels);
    }
}
