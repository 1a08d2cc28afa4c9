/*
 * Fetches the project definition by its fixed id; another class there fails the cast.
 */
using ApplicationSystems.DataModels;

namespace ApplicationSystems;

public static class ProjectLookup
{
    public static DefinitionProject GetProject(this IDefinitionHolder definitions) =>
        (DefinitionProject)definitions[DefinitionConst.definitionProject];
}
