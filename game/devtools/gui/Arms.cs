/*
 * Holds the fixed catalogue of weapons for sale, as records that compare by value. Kind sorts them
 * into tabs, Id keys the cards and the ownership, and Damage, Rate and Range are fractions of 1
 * that the screens multiply by 100.
 */
namespace Game.DevTools;

/// <summary>A weapon that the armory of the developer scene offers.</summary>
sealed record Arms(string Id, string Name, string Kind, int Price, int Level, float Damage, float Rate, float Range, string Model)
{
    /// <summary>
    /// The first entry is the one the armory starts with as chosen and equipped, and tabs follow
    /// the order in which kinds first appear.
    /// </summary>
    public static readonly Arms[] All =
    [
        new("rifle", "Harrier 5", "Rifles", 4200, 3, 0.46f, 0.82f, 0.6f, "rifle"),
        new("carbine", "Harrier Short", "Rifles", 2900, 1, 0.38f, 0.93f, 0.42f, "rifle"),
        new("marksman", "Harrier Long", "Rifles", 6100, 1, 0.58f, 0.55f, 0.78f, "rifle"),
        new("guard", "Harrier Guard", "Rifles", 5200, 1, 0.5f, 0.7f, 0.52f, "rifle"),
        new("veteran", "Harrier Veteran", "Rifles", 8800, 1, 0.62f, 0.84f, 0.66f, "rifle"),
        new("sniper", "Longshore", "Snipers", 7400, 2, 0.96f, 0.14f, 0.98f, "sniper"),
        new("scout", "Longshore Scout", "Snipers", 5600, 1, 0.8f, 0.26f, 0.86f, "sniper"),
        new("splitter", "Arc Splitter", "Energy", 9900, 1, 0.88f, 0.3f, 0.7f, "splitter"),
    ];
}
