/*
 * Reads definition files and checks them in stages: first each definition by itself, then the
 * references between them, and last the entries that listed definitions need elsewhere. The later
 * stages need all files of the call to be read, because a file may name a definition from another
 * one. Problems are collected along the way and thrown together at the end, so one run shows them
 * all. LoadProject and LoadScene differ only in the paths and the already known definitions they
 * pass to Load.
 */
using Core.ErrorHandling;

namespace Game.Definitions;

/// <summary>
/// The definitions of the content folder: files that hold objects under their ids. All of them are read and checked at once, and
/// a mistake anywhere refuses them all.
/// </summary>
public static class DefinitionFiles
{
    const string Folder = "definitions/";
    const string SceneFolder = "definitions/scenes/";
    const string Extension = ".json";

    public static DefinitionHolderProject LoadProject(Resources resources)
    {
        var files = resources.Library.PathsOf(Extension);
        // Scene files also start with the general folder, so they are split off here:
        // "definitions/scenes/a" falls under true, "definitions/a" under false. Each scene is
        // later loaded alone, so two scenes may use the same id.
        var paths = files.Where(path => path.StartsWith(Folder)).ToLookup(path => path.StartsWith(SceneFolder));
        var project = new DefinitionHolderProject(Load(resources, paths[false], []));
        // Otherwise the first match in a scene would find its mistakes.
        foreach (var path in paths[true])
            Load(resources, [path], project);
        return project;
    }

    /// <summary>Loads a scene's definitions, which may refer to the project's. Empty if the scene has no file.</summary>
    public static Dictionary<string, IDefinition> LoadScene(Resources resources, string scene) =>
        Load(
            resources,
            resources.Library.PathsOf(Extension).Where(path => path == SceneFolder + scene),
            resources.Load<DefinitionHolderProject>("DefinitionHolder") ?? new([])
        );

    /// <summary>
    /// Returns only the definitions from the given paths. The known ones serve as targets for
    /// references and are not checked again.
    /// </summary>
    static Dictionary<string, IDefinition> Load(
        Resources resources,
        IEnumerable<string> paths,
        IEnumerable<KeyValuePair<string, IDefinition>> known
    )
    {
        // One reader serves all paths, because it gathers the references and problems of every
        // file.
        var reader = new DataReader(resources);
        Dictionary<string, IDefinition> definitions = [];
        Dictionary<string, string> files = [];
        foreach (var path in paths)
        {
            var file = $"content/{path}{Extension}";
            var text = resources.Library.Load<string>(path, Extension) ?? "";
            foreach (var (id, definition) in reader.Read<Dictionary<string, DefinitionBase?>>(file, text) ?? [])
            {
                if (definition is null)
                {
                    reader.Problems.Add($"{file}: {id} is null.");
                    continue;
                }
                // The id is the key in the file, not a member of the object, so it must be set
                // before the checks and holders use it.
                definition.definitionId = id;
                // Keeps the first file for the message. Only ids of this call are compared, so a
                // scene may reuse an id of the project.
                if (!files.TryAdd(id, file))
                    reader.Problems.Add($"{file}: {id} stands in {files[id]} already.");
                definitions[id] = definition;
                try
                {
                    // Asking for the components builds their dictionary, which throws an
                    // ArgumentException if two share a name. This way the mistake shows up at
                    // loading and not at first use.
                    _ = (definition as IDefinitionComponented)?.Components;
                    if (definition is IValidatedDefinition validated)
                        reader.Problems.AddRange(validated.FindProblems().Select(problem => $"{file}: {id}.{problem}"));
                }
                catch (ArgumentException error)
                {
                    reader.Problems.Add($"{file}: {id}.components must have unique names. {error.Message}");
                }
            }
        }
        // The newly read definitions come first, so for an id that is also known, the checks below
        // see the new one.
        var all = definitions.Concat(known).ToLookup(entry => entry.Key, entry => entry.Value);
        foreach (var reference in reader.References)
        {
            // A fault completes the sentence below, as in: names "x", which is no DefinitionItem.
            var fault = all[reference.Id].FirstOrDefault() is { } definition ? reference.Attribute.FindFault(definition) : "is not defined";
            if (fault is not null)
                reader.Problems.Add($"{reference.Place} names \"{reference.Id}\", which {fault}.");
        }
        var holder = new DefinitionHolderProject(all.ToDictionary(entries => entries.Key, entries => entries.First()));
        foreach (var (id, definition) in definitions)
            if (definition is IListedDefinition listed)
                reader.Problems.AddRange(listed.FindMissingEntries(holder).Select(problem => $"{files[id]}: {id} {problem}"));
        var problems = reader.Problems.Concat(reader.UnknownMembers).ToList();
        // A single problem or unknown member is enough to refuse everything that was read.
        return problems.Count == 0 ? definitions : throw new SetupException(string.Join('\n', problems));
    }
}
