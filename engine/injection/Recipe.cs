/*
 * Reflects over a type once and caches the result for the container that makes and fills its
 * objects. The container tries the constructors in the order kept here, then fills the fields and
 * properties, then calls the methods.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>The cached reflection data for constructing and injecting one type.</summary>
sealed class Recipe
{
    static readonly ConcurrentDictionary<Type, Recipe> _known = new();

    public readonly ConstructorInfo[] Constructors;
    public readonly FieldInfo[] Fields;
    public readonly PropertyInfo[] Properties;
    public readonly (MethodInvoker Invoker, Type[] Needs)[] Methods;

    Recipe(Type type)
    {
        // Longest first, because the container takes the first constructor whose parameters it can
        // supply.
        Constructors = [.. type.GetConstructors().OrderByDescending(constructor => constructor.GetParameters().Length)];
        var line = new List<Type>();
        // Base types come first, so inherited members are injected before those of the derived
        // type.
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            line.Insert(0, at);
        // DeclaredOnly, applied level by level, finds private members of base types and lists no
        // field twice.
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        Fields = [.. line.SelectMany(level => level.GetFields(Own)).Where(IsMarked)];
        Properties = [.. line.SelectMany(level => level.GetProperties(Own)).Where(IsMarked)];
        // An overridden method is called only once, through the override.
        Methods =
        [
            .. from method in line.SelectMany(level => level.GetMethods(Own))
                .Where(IsMarked)
                .DistinctBy(method => method.GetBaseDefinition())
            select (MethodInvoker.Create(method), method.GetParameters().Select(parameter => parameter.ParameterType).ToArray()),
        ];
    }

    public static Recipe For(Type type) => _known.GetOrAdd(type, static type => new Recipe(type));

    /// <summary>
    /// An unmarked override of a marked method still runs, since invoking the base method
    /// dispatches virtually.
    /// </summary>
    static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(InjectAttribute), inherit: false);
}
