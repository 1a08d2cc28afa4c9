using Game.Definitions;

namespace Game.Match;

/// <summary>
/// Its components: "lifeTime", the seconds until it explodes; "raySelector" and "sphereSelector", whom it hurts in sight and out of it;
/// "aoePowerSteps", by distance; "nonVisibleDamageModifier", how much of it out of sight.
/// </summary>
public class DefinitionGrenade : DefinitionComponented;
