using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// A bounding volume hierarchy for ray and box queries. Items are indices into the boxes it was built from. Threads may share a tree that
/// is no longer changed.
/// </summary>
sealed class BoundsTree
{
    const int MaxInLeaf = 4;
    const int Bins = 12;

    struct Node
    {
        public Bounds Box;

        /// <summary>The index of the first item in a leaf, otherwise of the first of the two children.</summary>
        public int First;

        /// <summary>The number of items, or 0 for an inner node.</summary>
        public int Count;
    }

    Node[] _nodes = [];
    int[] _items = [];
    int _count;

    /// <summary>The box around everything.</summary>
    public Bounds Box => _count > 0 ? _nodes[0].Box : Bounds.Empty;

    public void Build(ReadOnlySpan<Bounds> boxes)
    {
        if (_items.Length < boxes.Length)
        {
            _items = new int[boxes.Length];
            _nodes = new Node[Math.Max(1, boxes.Length * 2)];
        }
        _count = 0;
        if (boxes.Length == 0)
            return;
        for (var i = 0; i < boxes.Length; i++)
            _items[i] = i;
        _count = 1;
        Split(0, 0, boxes.Length, boxes, 0);
    }

    /// <summary>
    /// Updates the boxes without rebuilding the tree. The farther they have moved since it was built, the slower queries get.
    /// </summary>
    public void Refit(ReadOnlySpan<Bounds> boxes)
    {
        // Children are stored after their parents, so iterating backwards refits bottom-up.
        for (var i = _count - 1; i >= 0; i--)
        {
            ref var node = ref _nodes[i];
            node.Box = node.Count > 0 ? Around(node.First, node.Count, boxes) : _nodes[node.First].Box.With(_nodes[node.First + 1].Box);
        }
    }

    Bounds Around(int first, int count, ReadOnlySpan<Bounds> boxes)
    {
        var around = Bounds.Empty;
        foreach (var item in _items.AsSpan(first, count))
            around = around.With(boxes[item]);
        return around;
    }

    void Split(int at, int first, int count, ReadOnlySpan<Bounds> boxes, int depth)
    {
        _nodes[at] = new Node
        {
            Box = Around(first, count, boxes),
            First = first,
            Count = count,
        };
        if (count <= MaxInLeaf)
            return;
        var left = Part(first, count, boxes, depth);
        var children = _count;
        _count += 2;
        _nodes[at].First = children;
        _nodes[at].Count = 0;
        Split(children, first, left, boxes, depth + 1);
        Split(children + 1, first + left, count - left, boxes, depth + 1);
    }

    /// <summary>Partitions a range of items by the surface area heuristic and returns the size of the first part.</summary>
    int Part(int first, int count, ReadOnlySpan<Bounds> boxes, int depth)
    {
        var items = _items.AsSpan(first, count);
        var centers = Bounds.Empty;
        foreach (var item in items)
        {
            var center = boxes[item].Center;
            centers = centers.With(new Bounds(center, center));
        }
        var size = centers.Max - centers.Min;
        var axis =
            size.X >= size.Y && size.X >= size.Z ? 0
            : size.Y >= size.Z ? 1
            : 2;
        var from = centers.Min[axis];
        var scale = Bins / size[axis];
        // Falls back to a median split, so that the tree stays within the traversal stacks.
        if (!float.IsFinite(scale) || depth > 32)
            return count / 2;

        Span<Bounds> boxOf = stackalloc Bounds[Bins];
        Span<int> countOf = stackalloc int[Bins];
        boxOf.Fill(Bounds.Empty);
        countOf.Clear();
        foreach (var item in items)
        {
            var bin = BinOf(boxes[item]);
            boxOf[bin] = boxOf[bin].With(boxes[item]);
            countOf[bin]++;
        }
        Span<float> costFrom = stackalloc float[Bins];
        var around = Bounds.Empty;
        var sum = 0;
        for (var i = Bins - 1; i > 0; i--)
        {
            around = around.With(boxOf[i]);
            sum += countOf[i];
            costFrom[i] = sum == 0 ? 0 : around.HalfArea * sum;
        }
        around = Bounds.Empty;
        sum = 0;
        var best = 1;
        var bestCost = float.PositiveInfinity;
        for (var i = 1; i < Bins; i++)
        {
            around = around.With(boxOf[i - 1]);
            sum += countOf[i - 1];
            var cost = costFrom[i] + (sum == 0 ? 0 : around.HalfArea * sum);
            if (sum > 0 && sum < count && cost < bestCost)
            {
                best = i;
                bestCost = cost;
            }
        }

        var end = 0;
        for (var i = 0; i < count; i++)
        {
            if (BinOf(boxes[items[i]]) >= best)
                continue;
            (items[end], items[i]) = (items[i], items[end]);
            end++;
        }
        return end > 0 && end < count ? end : count / 2;

        int BinOf(in Bounds box) => Math.Clamp((int)((box.Center[axis] - from) * scale), 0, Bins - 1);
    }

    /// <summary>The items whose boxes touch a box.</summary>
    public BoxWalk Within(in Bounds box) => new(this, box);

    /// <summary>The items whose boxes a ray meets, roughly from near to far. The direction counts with its length: a hit at part t lies at from + t · direction.</summary>
    public RayWalk Along(Vector3 from, Vector3 direction, float length) => new(this, from, direction, length);

    [InlineArray(64)]
    struct Stack
    {
        int _first;
    }

    public ref struct BoxWalk
    {
        readonly BoundsTree _tree;
        readonly Bounds _box;
        Stack _stack;
        int _depth;
        int _next;
        int _end;

        [SkipLocalsInit]
        internal BoxWalk(BoundsTree tree, in Bounds box)
        {
            Unsafe.SkipInit(out this);
            _tree = tree;
            _box = box;
            _next = 0;
            _end = 0;
            _depth = tree._count > 0 && tree._nodes[0].Box.Touches(box) ? 1 : 0;
            _stack[0] = 0;
        }

        public int Current { get; private set; }

        public bool MoveNext()
        {
            if (_next < _end)
            {
                Current = _tree._items[_next++];
                return true;
            }
            while (_depth > 0)
            {
                ref readonly var node = ref _tree._nodes[_stack[--_depth]];
                if (node.Count > 0)
                {
                    _next = node.First + 1;
                    _end = node.First + node.Count;
                    Current = _tree._items[node.First];
                    return true;
                }
                if (_tree._nodes[node.First + 1].Box.Touches(_box))
                    _stack[_depth++] = node.First + 1;
                if (_tree._nodes[node.First].Box.Touches(_box))
                    _stack[_depth++] = node.First;
            }
            return false;
        }
    }

    public ref struct RayWalk
    {
        readonly BoundsTree _tree;
        readonly Vector3 _from;
        readonly Vector3 _inverse;
        Stack _stack;
        int _depth;
        int _next;
        int _end;

        /// <summary>How far to look. May be shortened on the way, once something nearer was found.</summary>
        public float Length;

        [SkipLocalsInit]
        internal RayWalk(BoundsTree tree, Vector3 from, Vector3 direction, float length)
        {
            Unsafe.SkipInit(out this);
            // A tiny value in place of zero avoids 0 · ∞ for axis-parallel rays.
            var safe = new Vector3(NotZero(direction.X), NotZero(direction.Y), NotZero(direction.Z));
            _tree = tree;
            _from = from;
            _inverse = Vector3.One / safe;
            Length = length;
            _next = 0;
            _end = 0;
            _depth = tree._count > 0 && Entry(tree._nodes[0].Box) <= length ? 1 : 0;
            _stack[0] = 0;
        }

        public int Current { get; private set; }

        static float NotZero(float value) => MathF.Abs(value) < 1e-20f ? 1e-20f : value;

        readonly float Entry(in Bounds box)
        {
            var a = (box.Min - _from) * _inverse;
            var b = (box.Max - _from) * _inverse;
            var near = Vector3.Min(a, b);
            var far = Vector3.Max(a, b);
            var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
            var leave = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
            return enter <= leave ? enter : float.PositiveInfinity;
        }

        public bool MoveNext()
        {
            if (_next < _end)
            {
                Current = _tree._items[_next++];
                return true;
            }
            while (_depth > 0)
            {
                ref readonly var node = ref _tree._nodes[_stack[--_depth]];
                if (node.Count > 0)
                {
                    _next = node.First + 1;
                    _end = node.First + node.Count;
                    Current = _tree._items[node.First];
                    return true;
                }
                var near = node.First;
                var far = near + 1;
                var toNear = Entry(_tree._nodes[near].Box);
                var toFar = Entry(_tree._nodes[far].Box);
                if (toFar < toNear)
                    (near, far, toNear, toFar) = (far, near, toFar, toNear);
                if (toFar <= Length)
                    _stack[_depth++] = far;
                if (toNear <= Length)
                    _stack[_depth++] = near;
            }
            return false;
        }
    }
}
