/*
 * Registers the settings, sounds and templates of a fight with the library, in one call. The
 * shared groups register themselves, and then each WeaponLook adds its own templates under paths
 * made from its name. The builders are lambdas that capture their look and run only when the
 * library calls them.
 */
using Game.Views;

namespace Client.Views;

/// <summary>The templates of all that a fight looks and sounds like. Definitions name them by their paths.</summary>
public static class ViewTemplates
{
    public static void Register(Library library)
    {
        library.AddSettings(ClientViewConfig.Path, _ => new ClientViewConfig());
        BattleSounds.Register(library);
        EffectTemplates.Register(library);
        CharacterTemplates.Register(library);
        HandsTemplates.Register(library);
        ObjectTemplates.Register(library);
        foreach (var look in WeaponLook.All)
        {
            library.AddTemplate(look.HeldPath, root => HeldWeaponTemplate.Build(root, look));
            library.AddTemplate(look.MyPath, root => MyWeaponTemplate.Build(root, look));
            library.AddTemplate(look.HandsPath, root => HandsTemplates.BuildHands(root, look));
            // Thrown weapons have no tracers or wall impacts, and AddThrow asks for none.
            if (look.Action == WeaponAction.Thrown)
                continue;
            library.AddTemplate(
                look.TracerPath,
                root => EffectTemplates.BuildTracer(root, look).Impact = EffectTemplates.AddImpact(root, look)
            );
            // Gets no Impact, so ShowImpact does nothing for it.
            library.AddTemplate(look.MyTracerPath, root => EffectTemplates.BuildTracer(root, look));
            library.AddTemplate(look.ImpactPath, root => root.Add<ViewImpact>().Impact = EffectTemplates.AddImpact(root, look));
        }
    }
}
