/*
 * Turns a typed line into a call of a marked method. Register fills a table from command name to
 * target and method by reflection. Execute splits the line into words, looks up the first, checks
 * the count of the rest, converts each to its parameter's type and invokes the method. Bad input
 * and exceptions thrown by the command come back as text, not as exceptions.
 */
using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Marks a method that developers can call by a typed line.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string name, string description = "") : Attribute
{
    /// <summary>The word that invokes the command.</summary>
    public string Name { get; } = name;

    /// <summary>Shown beside the name in the help.</summary>
    public string Description { get; } = description;
}

/// <summary>Named commands with typed arguments, for developers.</summary>
public sealed partial class CommandConsole
{
    readonly Dictionary<string, (object Target, MethodInfo Method)> _commands = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The known commands with their arguments, one a line.</summary>
    public string Help =>
        string.Join(
            '\n',
            _commands.OrderBy(command => command.Key, StringComparer.Ordinal).Select(command => Describe(command.Key, command.Value.Method))
        );

    /// <summary>Adds every marked method of an object, private ones too. A name that exists already is replaced.</summary>
    public void Register(object target)
    {
        // Private methods declared in a base class are not returned by this search. Of two methods
        // with the same command name, the later one found wins.
        foreach (
            var method in target
                .GetType()
                .GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        )
            if (method.GetCustomAttribute<CommandAttribute>() is { } command)
                _commands[command.Name] = (target, method);
    }

    /// <summary>Runs a line such as <c>kill 12 "Old Joe"</c> and returns its output or an error message.</summary>
    public string Execute(string line)
    {
        // A quoted part becomes one word without its quotes, and "" becomes an empty word that
        // still counts as an argument.
        var words = Words().Matches(line).Select(word => word.Value.Trim('"')).ToArray();
        if (words.Length == 0)
            return "";
        // The built-in help is reached only if no registered command has that name.
        if (!_commands.TryGetValue(words[0], out var command))
            return words[0] == "help" ? Help : $"There is no command \"{words[0]}\". Known:\n{Help}";
        var parameters = command.Method.GetParameters();
        // With one required and one optional parameter, one or two arguments pass; none or three
        // return the usage.
        if (words.Length - 1 > parameters.Length || words.Length - 1 < parameters.Count(parameter => !parameter.HasDefaultValue))
            return $"Usage: {Usage(words[0], command.Method)}";
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < parameters.Length; i++)
        {
            // Word 0 is the command, so parameter i reads word i + 1. The count check ensures that
            // parameters beyond the last word have defaults, if the optional ones come last.
            if (i + 1 >= words.Length)
                arguments[i] = parameters[i].DefaultValue;
            else if (!TryRead(words[i + 1], parameters[i].ParameterType, out arguments[i]))
                return $"\"{words[i + 1]}\" is no {parameters[i].ParameterType.Name}. Usage: {Usage(words[0], command.Method)}";
        }
        try
        {
            // Without DoNotWrapExceptions the catch would see a TargetInvocationException, whose
            // message hides that of the command. A void method or a null result gives an empty
            // string.
            return command.Method.Invoke(command.Target, BindingFlags.DoNotWrapExceptions, null, arguments, null)?.ToString() ?? "";
        }
        catch (Exception error)
        {
            return $"{words[0]} failed: {error.Message}";
        }
    }

    static string Describe(string name, MethodInfo method) =>
        method.GetCustomAttribute<CommandAttribute>()!.Description is { Length: > 0 } description
            ? $"{Usage(name, method)} - {description}"
            : Usage(name, method);

    static string Usage(string name, MethodInfo method) =>
        string.Join(
            ' ',
            method
                .GetParameters()
                .Select(parameter => parameter.HasDefaultValue ? $"[{parameter.Name}]" : $"<{parameter.Name}>")
                .Prepend(name)
        );

    static bool TryRead(string word, Type type, out object? value)
    {
        try
        {
            // The invariant culture reads 1.5 alike on every machine. A type that a string can't
            // be converted to throws InvalidCastException and so counts as a word that doesn't
            // fit.
            value = type.IsEnum ? Enum.Parse(type, word, ignoreCase: true) : Convert.ChangeType(word, type, CultureInfo.InvariantCulture);
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException or InvalidCastException or ArgumentException)
        {
            value = null;
            return false;
        }
    }

    /// <summary>
    /// The quoted form is tried first. A quote that is never closed falls to the second form, so
    /// "Old Joe without its last quote splits into two words.
    /// </summary>
    [GeneratedRegex(
        """
            "[^"]*"|\S+
            """
    )]
    private static partial Regex Words();
}
