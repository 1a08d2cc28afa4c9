/*
 * Writes types as they look in code, by recursion through generic arguments and a table of
 * keywords.
 */
namespace Core.ErrorHandling;

public static class TypeExtensions
{
    /// <summary>The type as one would write it in code, without namespaces: Dictionary&lt;string, List&lt;int&gt;&gt;.</summary>
    public static string CodeName(this Type type)
    {
        if (!type.IsGenericType)
            return ValueTypeNameToKeyword(type.Name);
        // The runtime name carries the number of parameters after a backtick: "Dictionary`2" is
        // cut to "Dictionary".
        var name = type.Name.Split('`')[0];
        return $"{name}<{string.Join(", ", type.GetGenericArguments().Select(CodeName))}>";
    }

    /// <summary>
    /// Compares the short name only, so the namespace plays no part. Names outside the table come
    /// back unchanged, such as "Object" or the array name "Int32[]".
    /// </summary>
    public static string ValueTypeNameToKeyword(string name) =>
        name switch
        {
            "String" => "string",
            "Boolean" => "bool",
            "Byte" => "byte",
            "Char" => "char",
            "Decimal" => "decimal",
            "Double" => "double",
            "Single" => "float",
            "Int32" => "int",
            "SByte" => "sbyte",
            "UInt32" => "uint",
            "UInt64" => "ulong",
            "UInt16" => "ushort",
            "Int16" => "short",
            "Int64" => "long",
            _ => name,
        };
}
