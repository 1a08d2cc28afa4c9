namespace Game.Utilities;

/// <summary>Small helpers that every layer of the game shares.</summary>
public static partial class Utils
{
    public static int GetLayerMask(params ReadOnlySpan<int> layers) => Layers.Of(layers);

    /// <summary>Whether every bit of the value is set in the mask.</summary>
    public static bool ContainsInMask<T>(T mask, T value)
        where T : IBinaryInteger<T> => (mask | value) == mask;

    public static void SetLayer(SceneObject sceneObject, int layerIndex) => sceneObject.SetLayerBelow(layerIndex);

    public static void SetLayer(SceneObject sceneObject, string layerName) => SetLayer(sceneObject, sceneObject.World.Layers[layerName]);

    public static Vector2 FindNearestPointOnLine(Vector2 origin, Vector2 end, Vector2 point)
    {
        var direction = Vectors.Normalize(end - origin);
        return origin + direction * Math.Clamp(Vector2.Dot(point - origin, direction), 0, (end - origin).Length());
    }

    /// <summary>A random point around the position, at the same height. The minimum distance is a fraction of the radius.</summary>
    public static Vector3 GetCircleRandomPosition(RandomNumbers random, Vector3 position, float radius, float minProgressRadius = 0)
    {
        var x = random.Float(-1, 1);
        var direction = Vectors.Normalize(new Vector3(x, 0, random.Float(-1, 1)));
        return position + direction * random.Float(Math.Clamp(minProgressRadius, 0, 1) * radius, radius);
    }

    /// <summary>The first of the nearest hits, or -1 if there are none.</summary>
    public static int GetIndexNearHit(Vector3 position, ReadOnlySpan<RayHit> hits)
    {
        var nearest = float.MaxValue;
        var index = -1;
        for (var i = 0; i < hits.Length; i++)
        {
            var distance = Vector3.DistanceSquared(position, hits[i].Point);
            if (distance < nearest)
            {
                nearest = distance;
                index = i;
            }
        }
        return index;
    }

    /// <summary>Counts the ids that only one of the sets holds.</summary>
    public static bool EqualIdHashSet(HashSet<ID> hs1, HashSet<ID> hs2, out int countChanges)
    {
        countChanges = 0;
        foreach (var id in hs1)
            countChanges += hs2.Contains(id) ? 0 : 1;
        foreach (var id in hs2)
            countChanges += hs1.Contains(id) ? 0 : 1;
        return countChanges == 0;
    }

    /// <summary>Formats seconds as 7s, 2m or 12m40s.</summary>
    public static string TimeToMMSSFormat(uint time, string minuteSign = "m", string secondSign = "s") =>
        (time / 60, time % 60) switch
        {
            (0, var seconds) => $"{seconds}{secondSign}",
            (var minutes, 0) => $"{minutes}{minuteSign}",
            var (minutes, seconds) => $"{minutes}{minuteSign}{seconds:00}{secondSign}",
        };

    /// <summary>Formats a number with at least two digits.</summary>
    public static string ZeroDigitalFormat(int value) => value > 9 ? $"{value}" : $"0{value}";

    /// <inheritdoc cref="ZeroDigitalFormat"/>
    public static string TimeToTTFormat(int value) => ZeroDigitalFormat(value);

    /// <summary>Every declared value, in unsigned order. A value that is declared under two names comes twice.</summary>
    public static IEnumerable<T> EnumValues<T>()
        where T : struct, Enum => Enum.GetValues<T>();

    /// <summary>The value of every declared name, in the order of <see cref="EnumValues"/>.</summary>
    public static IEnumerable<T> GetEnums<T>()
        where T : struct, Enum => Enum.GetNames<T>().Select(Enum.Parse<T>);

    public static class Weapons
    {
        public static float CalcDelayAttackPerSeconds(float attackPerSeconds) => 1 / attackPerSeconds;

        /// <summary>Returns how many attacks are due and leaves the remainder in the countdown timer.</summary>
        public static ushort CalcAttackCountPerTime(float attackPerSeconds, ref float timer)
        {
            if (timer > 0 || attackPerSeconds <= 0)
                return 0;
            var delay = CalcDelayAttackPerSeconds(attackPerSeconds);
            var count = (ushort)Math.Min(-timer / delay, ushort.MaxValue);
            timer += delay * count;
            return count;
        }
    }
}
