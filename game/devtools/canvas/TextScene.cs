/*
 * Builds a stage of text panels and then declares the steps that animate and measure two of the
 * labels. Build runs once and fills the stage; the step and check lambdas run later, in the order
 * declared, on the labels captured here. A check without a time limit must hold at once, so the
 * steps before it have to wait longer than their tweens run.
 */
namespace Game.DevTools;

/// <summary>Text in all sizes, colours and alignments, with outlines and shadows.</summary>
[SceneGroup(SceneGroup.Screens)]
sealed class TextScene : DeveloperScene
{
    const string Sample = "Capture point B in 0:45";

    protected override void Build()
    {
        var room = Widgets.AddStage(Object);
        var title = Widgets.AddText(room, "CROSSFRAY", 0, 0, 848, 120, 96, Alignment.MiddleCenter);
        title.Color = Color.White;
        title.Outline = new Outline(Color.Hex("#1B2A3A"), 4);
        title.Shadow = new Shadow(Color.Black.Fade(0.5f), new Vector2(0, -6), 10);

        var sizes = Widgets.AddPanel(room, "Sizes", 0, 136, 520, 400);
        // Rows are stacked by hand: size 40 takes 52 plus a gap of 9, so the next row starts at
        // 101. The last row ends at about 378, just inside the panel's 400; another size needs a
        // higher panel.
        var y = 40f;
        foreach (var size in new[] { 40, 32, 26, 22, 18, 16, 14, 12, 10, 8 })
        {
            Widgets.AddText(sizes, $"{size}", 14, y, 30, size * 1.3f, 12, Alignment.MiddleRight).Color = Widgets.Quiet;
            Widgets.AddText(sizes, Sample, 56, y, 460, size * 1.3f, size);
            y += size * 1.3f + 9;
        }

        var rich = Widgets.AddPanel(room, "Markup", 536, 136, 312, 192);
        var score = Widgets.AddText(
            rich,
            "<color=#3D8BFD>BLUE 24<color=#93A5B8> : <color=#F2A31C>19 ORANGE<br><size=60%><color=#93A5B8>next respawn in <color=#EAF1F8>3 s",
            14,
            40,
            284,
            80,
            26
        );
        score.Markup = Markup.All;
        var name = Widgets.AddText(rich, "<color=#7FE07F>Frogger<size=300%>", 14, 130, 284, 40, 18);
        // Only colour markup is enabled, though the text also has a size tag, to contrast with the
        // label above.
        name.Markup = Markup.Color;

        var wrapped = Widgets.AddPanel(room, "Wrapping", 536, 344, 312, 192);
        var story = Widgets.AddText(
            wrapped,
            "Hold the point until the bar is full. Every teammate who stands beside you makes it fill faster.",
            14,
            40,
            284,
            140,
            17,
            Alignment.UpperLeft
        );
        story.Wraps = true;

        var wide = Widgets.AddPanel(room, "Letters", 0, 552, 848, 120);
        Widgets.AddText(wide, "Команда победила  ·  Zażółć gęślą jaźń  ·  Größe, façade, niño  ·  Η ομάδα νίκησε", 14, 36, 820, 30, 19);
        Widgets.AddText(wide, "0123456789  + − × % / : ; ! ? # & @ ( ) [ ] “quoted” – — …", 14, 72, 820, 30, 19);

        // Read before the steps run, so the title can return to 96 after growing.
        var tall = title.Size;
        // The wait of 2.2 s outlasts the 2 s tween, as the next check compares the size with
        // exactly 240.
        Step("Grow the title", () => World.Tween(this, 10, 240, 2, size => title.Size = size), 2.2f);
        Check("It is as large as asked", () => title.Size == 240 && title.TextSize.Y > 240);
        Step("Back to its size", () => title.Size = tall);
        Step(
            "Turn it",
            () => World.Tween(this, 0, 360, 1.5f, angle => title.Transform.LocalRotation = Rotations.FromEuler(0, 0, angle)),
            1.7f
        );
        Step("To the right", () => story.Alignment = Alignment.LowerRight);
        Step("In the middle", () => story.Alignment = Alignment.MiddleCenter);
        // At size 17 the text must be higher than 51 and still fit the width of its box.
        Check("Lines are broken", () => story.TextSize.Y > story.Size * 3 && story.TextSize.X <= story.Rectangle.Width);
    }
}
