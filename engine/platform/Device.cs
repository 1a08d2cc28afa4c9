using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What a program can know of the machine it runs on.</summary>
public static partial class Device
{
    /// <summary>A random id, made once and kept in the player's folder.</summary>
    public static string Id(Folders folders)
    {
        var file = IdFile(folders);
        if (File.Exists(file) && File.ReadAllText(file).Trim() is { Length: > 0 } stored)
            return stored;
        var id = Guid.NewGuid().ToString("N");
        StoredFile.Write(file, System.Text.Encoding.ASCII.GetBytes(id), isSecret: true);
        return id;
    }

    /// <summary>The file that holds the <see cref="Id"/>.</summary>
    public static string IdFile(Folders folders) => Path.Combine(folders.User, "device");

    /// <summary>The number of this process.</summary>
    public static int ProcessId => Environment.ProcessId;

    /// <summary>The player's language by its English name, such as "Russian"; "English" if the system doesn't say.</summary>
    public static string Language
    {
        get
        {
            var code = LocaleName().Split('_', '-', '.')[0];
            return _languages.GetValueOrDefault(code.ToLowerInvariant(), "English");
        }
    }

    static unsafe string LocaleName()
    {
        if (!OperatingSystem.IsWindows())
            return new[] { "LC_ALL", "LC_MESSAGES", "LANG" }
                    .Select(Environment.GetEnvironmentVariable)
                    .FirstOrDefault(name => !string.IsNullOrEmpty(name))
                ?? "";
        const int MaxCharacters = 85;
        var name = stackalloc char[MaxCharacters];
        return GetUserDefaultLocaleName(name, MaxCharacters) > 0 ? new string(name) : "";
    }

    [LibraryImport("kernel32.dll")]
    private static unsafe partial int GetUserDefaultLocaleName(char* name, int length);

    // The program runs without culture data, which would otherwise know these names.
    static readonly Dictionary<string, string> _languages = new()
    {
        ["ar"] = "Arabic",
        ["be"] = "Belarusian",
        ["bg"] = "Bulgarian",
        ["cs"] = "Czech",
        ["da"] = "Danish",
        ["de"] = "German",
        ["el"] = "Greek",
        ["es"] = "Spanish",
        ["et"] = "Estonian",
        ["fi"] = "Finnish",
        ["fr"] = "French",
        ["he"] = "Hebrew",
        ["hu"] = "Hungarian",
        ["id"] = "Indonesian",
        ["it"] = "Italian",
        ["ja"] = "Japanese",
        ["ko"] = "Korean",
        ["lt"] = "Lithuanian",
        ["lv"] = "Latvian",
        ["nl"] = "Dutch",
        ["no"] = "Norwegian",
        ["pl"] = "Polish",
        ["pt"] = "Portuguese",
        ["ro"] = "Romanian",
        ["ru"] = "Russian",
        ["sk"] = "Slovak",
        ["sl"] = "Slovenian",
        ["sv"] = "Swedish",
        ["th"] = "Thai",
        ["tr"] = "Turkish",
        ["uk"] = "Ukrainian",
        ["vi"] = "Vietnamese",
        ["zh"] = "Chinese",
    };

    /// <summary>Opens a page in the player's browser. Anything but an absolute http or https address is refused.</summary>
    public static bool OpenLink(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return false;
        try
        {
            using var process = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            // There is no browser.
            return false;
        }
    }
}
