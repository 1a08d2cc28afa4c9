/*
 * Plays the opening of a chest over the received items. A ModelFollower passes each model path to
 * Show, which replaces the chest, lays out the content for it and resets the effects. Play then
 * runs four parts in turn: the picture pops up, rattles, bursts open and is lifted. Each part goes
 * through Over, which turns elapsed time into a progress from 0 to 1. Without a chest Play ends at
 * once, and the content stays in the larger layout that Show gave it.
 */
using Game.Sound;

namespace ApplicationSystems;

/// <summary>Drops a chest onto the screen, rattles it, bursts it open and lifts it out of the way of what it held.</summary>
sealed class GuiViewComponentChestOpening : GuiViewComponentAnimation
{
    const float PictureSize = 560;
    const float LiftedHeight = 190;
    const float LiftedScale = 0.4f;
    const float LoweredContent = -76;

    // A purchase without a chest has few items and the whole screen for them.
    const float PlainContentScale = 1.4f;
    const int SparkCount = 14;

    readonly List<Image> _sparks = [];
    Rectangle _stage = null!;
    Rectangle _content = null!;
    TextureImage _picture = null!;
    Image _flash = null!;
    Image _ring = null!;
    ChestOpening? _chest;

    /// <param name="stage">Moves and shrinks with the chest.</param>
    /// <param name="content">Makes room for the chest.</param>
    public static void AddTo(SceneObject stage, SceneObject content, string modelKey, string animationKey)
    {
        // The animation is bound first, because the follower needs it: its CustomInit passes
        // Opening.Show on as the handler.
        var opening = stage.Bind<GuiViewComponentChestOpening>(animationKey, component => component.Build(stage, content));
        stage.Bind<ModelFollower>(modelKey, follower => follower.Opening = opening);
    }

    /// <summary>
    /// Destroys the chest's object far above the lobby, which lies outside this screen, and with it
    /// the texture.
    /// </summary>
    protected override void CustomUninit() => Show(null);

    protected override IEnumerator Play(AnimateArgs request)
    {
        if (_chest is not { } chest)
            yield break;
        var picture = _picture.Rectangle;
        var sounds = SoundManager.Of(World);
        yield return Over(0.3f, request, EaseType.BackOut, part => picture.LocalScale = new(part));
        sounds?.PlaySound("open");
        yield return Over(
            0.7f,
            request,
            EaseType.Linear,
            part =>
            {
                // Squaring the progress makes the shaking faster towards the end. 44 radians are
                // almost exactly seven full swings, so the sine is back near 0 at the end and the
                // chest stands upright for the burst.
                var rattle = MathF.Sin(part * part * 44);
                chest.Pose(rattle * 6 * part, MathF.Abs(rattle) * 0.07f * part);
                picture.LocalScale = new(1 + 0.08f * part, 1 - 0.06f * part, 1);
            }
        );
        sounds?.PlaySound("start");
        yield return Over(
            0.55f,
            request,
            EaseType.CubicOut,
            part =>
            {
                // The lid is fully open at a progress of about 0.77, while the swelling of the
                // picture peaks at 0.5 with 1.14 and returns to 1.
                chest.Pose(0, MathF.Min(1, part * 1.3f));
                picture.LocalScale = new(1 + 0.14f * MathF.Sin(part * MathF.PI));
                Burst(part);
            }
        );
        yield return Over(0.25f, request, EaseType.CubicInOut, Lift);
    }

    IEnumerator Over(float seconds, AnimateArgs request, EaseType easeType, Action<float> show)
    {
        var ease = Ease.GetFunc(easeType);
        // Nothing of a part that is skipped is shown: the first frame of the burst would be a flash.
        for (var time = 0f; time + Step() < seconds; time += Step())
        {
            show(ease(time / seconds));
            yield return null;
        }
        // The end state is shown even if the part was skipped. No frame passes after it, so at
        // high speed several parts can finish in one frame: a step of 0.8 seconds exceeds every
        // part here.
        show(1);

        // Computed anew on each call, so a change of speed takes effect in the middle of a part.
        float Step() => ProcessAggregator.DeltaTime * request.SpeedProvider.Speed;
    }

    void Build(SceneObject stage, SceneObject content)
    {
        _stage = stage.Rectangle;
        _content = content.Rectangle;
        _picture = stage.AddChild("Chest").Sized(PictureSize, PictureSize).At(Alignment.MiddleCenter).Add<TextureImage>();
        _flash = stage.AddIcon("lobby/glow", 900).At(Alignment.MiddleCenter);
        _ring = stage.AddIcon("effects/shockwave", 1100).At(Alignment.MiddleCenter);
        // The sizes repeat as 70, 100 and 130.
        for (var i = 0; i < SparkCount; i++)
            _sparks.Add(stage.AddIcon("effects/spark", 70 + i % 3 * 30).At(Alignment.MiddleCenter));
    }

    void Show(string? modelPath)
    {
        if (_chest.Exists())
            _chest!.Object.Destroy();
        _chest = string.IsNullOrEmpty(modelPath) ? null : ChestOpening.Create(World, modelPath);
        _picture.Texture = _chest?.Texture;
        _picture.IsEnabled = _chest is not null;
        // Hidden by its scale until the first part of Play makes it grow.
        _picture.Rectangle.LocalScale = Vector3.Zero;
        _content.AnchoredPosition = new(0, _chest is null ? 0 : LoweredContent);
        var scale = _chest is null ? PlainContentScale : 1;
        _content.LocalScale = new(scale);
        // Undo the scale in the width, so that the content always fills the page between its margins.
        _content.AnchorMin = new(0.5f - 0.5f / scale, 0.5f);
        _content.AnchorMax = new(0.5f + 0.5f / scale, 0.5f);
        // With a scale of 1.4 the anchors span 1/1.4 of the page and the margins are divided by
        // 1.4 as well, so after scaling the width is the whole page less two edges.
        _content.SizeDelta = _content.SizeDelta with { X = -2 * HouseStyle.Edge / scale };
        // At 1 the flash, ring and sparks have faded out, and at 0 the stage is centred in full
        // size, which also undoes an earlier run.
        Burst(1);
        Lift(0);
    }

    void Burst(float part)
    {
        _flash.Color = Color.White.Fade(1 - part);
        _ring.Color = HouseStyle.Accent.Fade(1 - part);
        _ring.Rectangle.LocalScale = new(part);
        foreach (var (i, spark) in _sparks.Index())
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / SparkCount);
            // The sparks are spread evenly around a circle that is stretched by 1.3 in width. The
            // remainder gives each its own reach between 240 and 369: the first four get 240, 293,
            // 346 and 259.
            spark.Rectangle.AnchoredPosition = new Vector2(cos * 1.3f, sin) * part * (240 + i * 53 % 140);
            // Cubing keeps the sparks visible for longer than the flash: halfway they are still at
            // 0.875, the flash at 0.5.
            spark.Color = (i % 2 == 0 ? HouseStyle.Accent : Color.White).Fade(1 - part * part * part);
        }
    }

    void Lift(float part)
    {
        // At the end the picture is 560 * 0.4 = 224 high and centred 190 above the middle, so it
        // spans 78 to 302 and clears the space below for the content.
        _stage.AnchoredPosition = new(0, LiftedHeight * part);
        _stage.LocalScale = new(float.Lerp(1, LiftedScale, part));
    }

    sealed class ModelFollower : GuiViewComponentBase<ModelComponentText>
    {
        public GuiViewComponentChestOpening Opening { get; set; } = null!;

        protected override void CustomInit() => Subscriber.Follow(Model.Text, Opening.Show);
    }
}
