/*
 * Turns a world's canvases into quads and batches in two stages. Gather walks the hierarchy and
 * lists the elements back to front, together with the groups, masks and window covers that affect
 * them. Paint then puts their quads into window pixels, fades, clips and batches them. Invalidate
 * asks for the second stage and InvalidateOrder for both, but the work waits until Quads, Batches
 * or Version is read. Find, FindPressedByKey and Hides need the lists but no quads, so they run
 * Gather at most. Entries point to groups and masks by index, so these lists are only valid
 * together.
 */
using System.Numerics;

namespace Engine;

/// <summary>The draw list of a world's canvases in painting order. It is rebuilt on demand when something has changed.</summary>
public sealed class CanvasPicture
{
    readonly World _world;
    readonly List<Canvas> _canvases = [];
    readonly List<Entry> _entries = [];
    /// <summary>
    /// Indexes into _entries of the elements that cover the window, in rising order, so the last
    /// one is the foremost.
    /// </summary>
    readonly List<int> _covers = [];
    readonly List<GroupEntry> _groups = [];
    readonly List<MaskEntry> _masks = [];
    /// <summary>
    /// Elements put off during Gather so that they land on top of all canvases; empty again once it
    /// is done.
    /// </summary>
    readonly List<(Rectangle Rectangle, int Group)> _inFront = [];
    readonly List<(Font Font, int Version)> _fonts = [];
    readonly List<CanvasBatch> _batches = [];
    GlyphSheet? _glyphs;
    CanvasQuad[] _quads = [];
    /// <summary>
    /// Only this many of _quads belong to the current picture; what follows is left over or spare
    /// room.
    /// </summary>
    int _quadCount;
    bool _isStale = true;
    bool _isOrderStale = true;

    internal CanvasPicture(World world)
    {
        _world = world;
        // One delegate serves all elements. A transform calls it only when it turns from up to
        // date to stale, so Paint must read each element's placement for the next move to be
        // noticed.
        PlacementChanged = Invalidate;
    }

    /// <summary>An element, with the innermost group and mask around it, or −1.</summary>
    readonly record struct Entry(Drawable Drawable, Rectangle Rectangle, int Group, int Mask);

    /// <summary>
    /// Outer is the index of the enclosing group, or −1, and is smaller than the entry's own index.
    /// Alpha is the product of all alphas up to the outermost group; Gather puts in 1 and Paint
    /// works it out.
    /// </summary>
    record struct GroupEntry(Group Group, int Outer, float Alpha);

    /// <summary>
    /// Outer works as in GroupEntry. Area is the mask's clip in pixels, already cut by the masks
    /// around it, and is empty until Paint fills it in.
    /// </summary>
    record struct MaskEntry(Rectangle Rectangle, int Outer, Area Area);

    /// <summary>The shapes, the hindmost first.</summary>
    public ReadOnlySpan<CanvasQuad> Quads
    {
        get
        {
            Update();
            // The array is reused by the next repaint and replaced when it grows, so a span must
            // not be kept across changes.
            return _quads.AsSpan(0, _quadCount);
        }
    }

    /// <summary>Runs of quads with the same texture and material, in their order.</summary>
    public ReadOnlySpan<CanvasBatch> Batches
    {
        get
        {
            Update();
            return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_batches);
        }
    }

    /// <summary>The glyph atlas.</summary>
    public GlyphSheet Glyphs => _glyphs ??= new GlyphSheet(_world);

    /// <summary>Changes whenever <see cref="Quads"/> or <see cref="Batches"/> do. Materials and textures may change without it.</summary>
    public int Version
    {
        get
        {
            Update();
            return field;
        }
        private set;
    }

    /// <summary>The shared callback for an element that has moved.</summary>
    internal Action PlacementChanged { get; }

    /// <summary>Counts whatever may have moved an element.</summary>
    internal int Changes { get; private set; }

    internal void Invalidate()
    {
        _isStale = true;
        // Counts even if the picture is stale already, so that a caller comparing numbers sees
        // changes between two repaints.
        Changes++;
    }

    /// <summary>Elements, groups or masks came, went or changed their order.</summary>
    internal void InvalidateOrder()
    {
        _isOrderStale = true;
        Invalidate();
    }

    internal void Add(Canvas canvas)
    {
        _canvases.Add(canvas);
        InvalidateOrder();
    }

    internal void Remove(Canvas canvas)
    {
        _canvases.Remove(canvas);
        InvalidateOrder();
    }

    /// <summary>Watches a font, so that its labels are drawn again when its fallbacks change.</summary>
    internal void Follow(Font font)
    {
        foreach (var (known, _) in _fonts)
            if (known == font)
                return;
        // The version is noted now, so only later changes make Update invalidate the labels.
        _fonts.Add((font, font.Version));
    }

    /// <summary>Brings the canvases in line with the window.</summary>
    internal void Cover()
    {
        foreach (var canvas in _canvases)
            canvas.Cover();
    }

    /// <summary>The topmost element that catches a pointer at a pixel, or null.</summary>
    /// <param name="held">An element that counts as if it still reached the pixel.</param>
    internal Drawable? Find(Vector2 pixel, Drawable? held = null)
    {
        if (_isOrderStale)
            Gather();
        for (var i = _entries.Count - 1; i >= 0; i--)
        {
            var entry = _entries[i];
            // The held element is excused from the rectangle test alone: its groups and masks must
            // still let the pointer through, and an element in front of it that catches the pixel
            // wins.
            if (entry.Drawable.CatchesPointer && (entry.Drawable == held || entry.Rectangle.Contains(pixel)) && LetsThrough(entry, pixel))
                return entry.Drawable;
        }
        return null;
    }

    /// <summary>The foremost button whose key came down in this step and whose middle nothing covers, or null.</summary>
    internal Button? FindPressedByKey()
    {
        if (_isOrderStale)
            Gather();
        for (var i = _entries.Count - 1; i >= 0; i--)
        {
            var entry = _entries[i];
            if (
                entry.Drawable.Object.Get<Button>() is not { IsUsable: true, IsRunning: true } button
                || !_world.Input.IsPressed(button.Key)
            )
                continue;
            // The middle is taken to window pixels, as Find expects.
            var middle = entry.Rectangle.ToWorld(new Vector3(entry.Rectangle.Area.Center, 0));
            // The element found there may be another one than the button's own, as long as
            // GetAbove leads from it to this same button.
            if (Find(new Vector2(middle.X, middle.Y))?.Object.GetAbove<Control>() == button)
                return button;
        }
        return null;
    }

    /// <summary>True if what a camera draws into a texture, or into the window, lies behind an element that covers the window.</summary>
    internal bool Hides(RenderTexture? target)
    {
        if (_isOrderStale)
            Gather();
        var cover = FindCover();
        if (cover < 0)
            return false;
        // Starts at the cover itself, since that may be what shows the texture. With the cover at
        // entry 3 and the texture shown by entry 5, the camera must draw. The window has no entry
        // that shows it, so for a null target the loop is skipped and the cover alone decides.
        for (var i = cover; target is not null && i < _entries.Count; i++)
            if (_entries[i].Drawable.DrawnTexture == target)
                return false;
        return true;
    }

    /// <summary>The foremost entry that hides all before it in the list, or −1.</summary>
    int FindCover()
    {
        // A cover in a translucent group lets things shine through, so the next one further back
        // is tried.
        for (var i = _covers.Count - 1; i >= 0; i--)
            if (!IsFaded(_entries[_covers[i]]))
                return _covers[i];
        return -1;
    }

    bool IsFaded(Entry entry)
    {
        // Asks the groups themselves rather than GroupEntry.Alpha, which is still 1 if Hides comes
        // after Gather but before Paint.
        for (var group = entry.Group; group >= 0; group = _groups[group].Outer)
            if (_groups[group].Group.Alpha < 1)
                return true;
        return false;
    }

    bool LetsThrough(Entry entry, Vector2 pixel)
    {
        for (var group = entry.Group; group >= 0; group = _groups[group].Outer)
            if (!_groups[group].Group.BlocksPointer)
                return false;
        for (var mask = entry.Mask; mask >= 0; mask = _masks[mask].Outer)
            if (!_masks[mask].Rectangle.Contains(pixel))
                return false;
        return true;
    }

    void Update()
    {
        // Comes before the stale check, because a font can change while nothing else does.
        for (var i = 0; i < _fonts.Count; i++)
        {
            if (_fonts[i].Version == _fonts[i].Font.Version)
                continue;
            _fonts[i] = (_fonts[i].Font, _fonts[i].Font.Version);
            InvalidateLabels();
        }
        if (!_isStale)
            return;
        if (_isOrderStale)
            Gather();
        // A full glyph atlas is reset, which invalidates the quads built so far.
        for (var attempts = 0; attempts < 2; attempts++)
        {
            // Read from the field, so that a picture without text creates no atlas. Null means
            // there was none before painting, and so no earlier state to compare with.
            var epoch = _glyphs?.Epoch;
            Paint();
            if (epoch is null || epoch == Glyphs.Epoch)
                break;
            InvalidateLabels();
        }
        _isStale = false;
        Version++;
    }

    void InvalidateLabels()
    {
        foreach (var entry in _entries)
            if (entry.Drawable is Label)
                entry.Drawable.Invalidate();
    }

    /// <summary>Lists all that is on the canvases, in the order of the hierarchy.</summary>
    void Gather()
    {
        _isOrderStale = false;
        _entries.Clear();
        _covers.Clear();
        _groups.Clear();
        _masks.Clear();
        if (_canvases.Count > 1)
            _canvases.Sort(static (a, b) => PlaceOf(a).CompareTo(PlaceOf(b)));
        // A canvas inside another is reached through its parent; starting from it too would list
        // its elements twice.
        foreach (var canvas in _canvases)
            if (canvas.Transform.Parent is not Rectangle { Canvas: not null })
                Gather(canvas.Transform, -1, -1);
        // Counted by index because a gathered element may add further ones to the list while it
        // runs. They keep their group, so they fade with it, but get no mask and are never clipped
        // by the one they sit in.
        for (var i = 0; i < _inFront.Count; i++)
            Gather(_inFront[i].Rectangle, _inFront[i].Group, -1);
        _inFront.Clear();

        // Kept objects lie in front of those of the scene.
        static (bool, int) PlaceOf(Canvas canvas) => (canvas.Object.Scene == canvas.World.Kept, canvas.Transform.Root.SiblingIndex);
    }

    void Gather(Transform at, int group, int mask)
    {
        var components = at.Object.Components;
        // Groups get a pass of their own, so that they apply to all drawables of the object,
        // whatever the order of its components.
        for (var i = 0; i < components.Count; i++)
            if (components[i] is Group { IsRunning: true } found)
            {
                _groups.Add(new GroupEntry(found, group, 1));
                group = _groups.Count - 1;
            }
        // A mask clips only what is below its object; the object's own drawables keep the outer
        // mask.
        var inner = mask;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i] is Drawable { IsRunning: true } drawable)
            {
                if (drawable.CoversWindow)
                    _covers.Add(_entries.Count);
                _entries.Add(new Entry(drawable, drawable.Rectangle, group, mask));
            }
            else if (components[i] is Mask { IsRunning: true })
            {
                _masks.Add(new MaskEntry(at.Rectangle, mask, default));
                inner = _masks.Count - 1;
            }
        }
        for (var i = 0; i < at.Children.Count; i++)
        {
            var child = at.Children[i];
            if (!child.Object.Active)
                continue;
            if (child is Rectangle { IsInFront: true } rectangle)
                _inFront.Add((rectangle, group));
            else
                Gather(child, group, inner);
        }
    }

    void Paint()
    {
        // One forward pass is enough, as outer groups come earlier in the list. A group of alpha
        // 0.5 within another of 0.5 gets 0.25.
        for (var i = 0; i < _groups.Count; i++)
        {
            var (group, outer, _) = _groups[i];
            _groups[i] = new GroupEntry(group, outer, Math.Clamp(group.Alpha, 0, 1) * (outer < 0 ? 1 : _groups[outer].Alpha));
        }
        var window = new Area(Vector2.Zero, _world.Host.Screen.Size);
        for (var i = 0; i < _masks.Count; i++)
        {
            var (rectangle, outer, _) = _masks[i];
            var min = rectangle.ToWorld(new Vector3(rectangle.Area.Min, 0));
            var max = rectangle.ToWorld(new Vector3(rectangle.Area.Max, 0));
            var area = new Area(new Vector2(min.X, min.Y), new Vector2(max.X, max.Y));
            // Outer masks come first here too, so their area is already final. Masks that don't
            // overlap give an empty area, and their elements are skipped below.
            _masks[i] = new MaskEntry(rectangle, outer, area.And(outer < 0 ? window : _masks[outer].Area));
        }

        _quadCount = 0;
        _batches.Clear();
        var first = 0;
        var texture = (Texture?)null;
        var material = (Material?)null;
        var cover = FindCover();
        for (var i = 0; i < _entries.Count; i++)
        {
            var entry = _entries[i];
            var alpha = entry.Group < 0 ? 1 : _groups[entry.Group].Alpha;
            var clip = entry.Mask < 0 ? window : _masks[entry.Mask].Area;
            var quads = entry.Drawable.Quads;
            if (i < cover || alpha <= 0 || clip.IsEmpty || quads.Length == 0)
            {
                // Reading the position re-arms the transform's change notification.
                _ = entry.Rectangle.Position;
                continue;
            }

            var begin = _quadCount;
            Place(quads, entry.Rectangle, alpha, clip);
            // An element with all its quads out of sight must not split a batch.
            if (_quadCount == begin)
                continue;
            var wanted = entry.Drawable.DrawnTexture;
            // A quad without a texture fits into any batch of its material, and the batch takes
            // the first texture that turns up. With one material, the textures none, A, none, A, B
            // give two batches: four elements with A, then one with B.
            if (entry.Drawable.Material != material || wanted is not null && texture is not null && wanted != texture)
            {
                if (begin > first)
                    _batches.Add(new CanvasBatch(first, begin - first, texture, material));
                first = begin;
                texture = null;
                material = entry.Drawable.Material;
            }
            texture ??= wanted;
        }
        if (_quadCount > first)
            _batches.Add(new CanvasBatch(first, _quadCount - first, texture, material));
    }

    /// <summary>Copies shapes from a rectangle's space to the screen and leaves out what can't be seen.</summary>
    void Place(ReadOnlySpan<CanvasQuad> quads, Rectangle rectangle, float alpha, Area clip)
    {
        // Makes room for all quads of the element before any is left out, so the array can't be
        // replaced while the loop holds a reference into it.
        if (_quads.Length < _quadCount + quads.Length)
            Array.Resize(ref _quads, Math.Max(_quadCount + quads.Length, _quads.Length * 2));

        var position = rectangle.Position;
        var rotation = rectangle.Rotation;
        var scale = rectangle.Scale;
        var x = Vector3.Transform(new Vector3(scale.X, 0, 0), rotation);
        var y = Vector3.Transform(new Vector3(0, scale.Y, 0), rotation);
        var right = new Vector2(x.X, x.Y);
        var up = new Vector2(y.X, y.Y);
        var origin = new Vector2(position.X, position.Y);
        // Corners, outlines and blur have one size for both axes, so under uneven scale they
        // follow the smaller: at 2 by 1 they keep their size.
        var size = MathF.Min(right.Length(), up.Length());
        var clipEdges = new Vector4(clip.Min, clip.Max.X, clip.Max.Y);

        foreach (ref readonly var quad in quads)
        {
            var center = origin + right * quad.Center.X + up * quad.Center.Y;
            var halfRight = right * quad.Right.X;
            var halfUp = up * quad.Up.Y;
            // Half the size of the upright box around the turned quad, with half the blur and one
            // pixel to spare. Half sizes of 50 and 20, turned by 90 degrees, reach 21 and 51
            // without blur.
            var reach = Vector2.Abs(halfRight) + Vector2.Abs(halfUp) + new Vector2(quad.Blur * size / 2 + 1);
            if (
                center.X + reach.X < clip.Min.X
                || center.Y + reach.Y < clip.Min.Y
                || center.X - reach.X > clip.Max.X
                || center.Y - reach.Y > clip.Max.Y
            )
                continue;
            ref var placed = ref _quads[_quadCount++];
            placed = quad;
            placed.Center = center;
            placed.Right = halfRight;
            placed.Up = halfUp;
            placed.Corners *= size;
            placed.OutlineWidth *= size;
            placed.Blur *= size;
            placed.Spread *= size;
            placed.Clip = clipEdges;
            // A shadow's Source holds a vector along the rectangle's axes. It is turned and scaled
            // like the centre, but without the origin, as it is no point.
            if ((QuadKind)quad.Kind == QuadKind.Shadow)
                placed.Source = new Vector4(right * quad.Source.X + up * quad.Source.Y, 0, 0);
            if (alpha >= 1)
                continue;
            placed.UpperLeft = Fade(placed.UpperLeft, alpha);
            placed.UpperRight = Fade(placed.UpperRight, alpha);
            placed.LowerRight = Fade(placed.LowerRight, alpha);
            placed.LowerLeft = Fade(placed.LowerLeft, alpha);
            placed.OutlineColor = Fade(placed.OutlineColor, alpha);
        }
    }

    /// <summary>
    /// Scales only the top byte, the opacity, and rounds it; the other three stay as they are. 255
    /// at 0.5 gives 128.
    /// </summary>
    static uint Fade(uint color, float alpha) => color & 0xFFFFFF | (uint)((color >> 24) * alpha + 0.5f) << 24;
}
