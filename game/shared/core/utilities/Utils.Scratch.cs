/*
 * Lends out one set of reusable collections and buffers per thread, which saves allocating them on
 * each call. The properties reach the set through Mine, which builds it on first use and again
 * after FreeScratch. Code on the same thread shares the instances, so a nested call that uses the
 * same property overwrites its caller's data.
 */
namespace Game.Utilities;

/// <summary>Per-thread scratch collections. Clear one before use, and do not keep it beyond the call.</summary>
public static partial class Utils
{
    /// <summary>
    /// Has no initialiser, because one on a thread-static field would run on a single thread only.
    /// </summary>
    [ThreadStatic]
    static Scratch? _scratch;

    public static Dictionary<string, object?> CachedStringObjectDict
    {
        get
        {
            // Each read clears the dictionary, so keep it in a local variable while filling it.
            // The other properties do not clear.
            Mine.StringObjectDict.Clear();
            return Mine.StringObjectDict;
        }
    }

    public static List<ID> CachedIDList => Mine.IDList;

    public static List<ushort> CachedUshortList => Mine.UshortList;

    public static List<int> CachedIntList => Mine.IntList;

    public static HashSet<int> CachedIntHashSet => Mine.IntHashSet;

    public static List<bool> CachedBoolList1 => Mine.BoolList;

    /// <summary>
    /// Holds 100 hits. Entries beyond the current result may be left from an earlier query.
    /// </summary>
    public static RayHit[] RaycastHitBuffer => Mine.RaycastHits;

    public static Collider[] CollidersBuffer => Mine.Colliders;

    public static List<RayHit> CachedRaycastHitList => Mine.RaycastHitList;

    public static GameEventSimpleArg<bool> BoolArgs => Mine.BoolArgs;

    public static GameEventSimpleArg<float> FloatArgs => Mine.FloatArgs;

    /// <summary>Frees the scratch collections, since old ray hits would keep a whole level in memory.</summary>
    public static void FreeScratch() => _scratch = null;

    /// <summary>
    /// FreeScratch resets only the calling thread's set, and a collection fetched before it is no
    /// longer the one handed out here.
    /// </summary>
    static Scratch Mine => _scratch ??= new Scratch();

    sealed class Scratch
    {
        public readonly Dictionary<string, object?> StringObjectDict = new(20);
        public readonly List<ID> IDList = [];
        public readonly List<ushort> UshortList = [];
        public readonly List<int> IntList = [];
        public readonly HashSet<int> IntHashSet = [];
        public readonly List<bool> BoolList = [];
        public readonly RayHit[] RaycastHits = new RayHit[100];
        public readonly Collider[] Colliders = new Collider[100];
        public readonly List<RayHit> RaycastHitList = [];
        public readonly GameEventSimpleArg<bool> BoolArgs = new(false);
        public readonly GameEventSimpleArg<float> FloatArgs = new(0);
    }
}
