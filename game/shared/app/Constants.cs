/*
 * Gathers shared constants in nested classes by subject, and is joined by the analytics names as
 * another part of the same partial class. Both sides of an exchange, such as the writer and reader
 * of a snapshot or a definition, must use the same value, so changing one also affects data that
 * already contains it. Being compile-time constants, they are copied into the assemblies that use
 * them, which must be rebuilt together.
 */
namespace Game.Core;

/// <summary>Names and numbers that several parts of the game must agree on.</summary>
public static partial class Constants
{
    // Tolerances for equality, mostly used on squared distances.
    public const float EPSILON_T0 = 1e-8f;
    /// <summary>
    /// Against a squared distance the effective tolerance is the square root: 1e-4 allows a
    /// distance of 0.01.
    /// </summary>
    public const float EPSILON_T1 = 1e-4f;
    public const float EPSILON_T2 = 0.001f;
    /// <summary>
    /// As a squared distance, 0.01 means 0.1 units.
    /// </summary>
    public const float EPSILON_T3 = 0.01f;
    public const float EPSILON_T4 = 0.1f;
    /// <summary>
    /// One is its own square root, so this tolerance means the same for plain and squared
    /// distances.
    /// </summary>
    public const float EPSILON_T5 = 1;

    /// <summary>What happened to an entry since an older snapshot.</summary>
    public static class DeltaCompression
    {
        /// <summary>
        /// Numbering starts at 1, so a byte left at its default of 0 matches none of the three.
        /// </summary>
        public const byte Create = 1;
        public const byte Change = 2;
        public const byte Remove = 3;
    }

    /// <summary>Keys of the components of definitions and models.</summary>
    public static class Components
    {
        /// <summary>
        /// Keys mix styles, such as lifeTime and camera_distance, so take them from here instead of
        /// deriving them from the constant's name.
        /// </summary>
        public const string POSITION = "position";
        public const string CAMERA_DISTANCE = "camera_distance";
        public const string LIFE_TIME = "lifeTime";
        public const string TEAM = "team";
        public const string STATE = "state";
        public const string SELECTOR = "selector";
        public const string OWNER = "owner";
        public const string WEAPON_OWNER = "weaponOwner";
        public const string AOE_POWER_STEPS = "aoePowerSteps";
        public const string DAMAGE = "damage";
        public const string LEVEL = "level";
        public const string COUNT = "count";
        public const string COOLDOWN = "cooldown";
        public const string GAME_MODEL_CREATOR = "gameModelCreator";
        public const string GAME_CONTROLLER_CREATOR = "gameControllerCreator";
        public const string MAP_OBJECT_STATIC = "mapObjectStatic";
        public const string DEFINITION_LINK = "definition_link";
        public const string HEAL = "heal";
    }

    public static class Attributes
    {
        /// <summary>
        /// A byte identifies the attribute. Base and current health are separate attributes, so
        /// changing one leaves the other as it is.
        /// </summary>
        public const byte ATTRIBUTE_HP_BASE = 1;
        public const byte ATTRIBUTE_HP_CURRENT = 2;
    }

    public static class CustomTags
    {
        public const string SERVER = "**SRV**";
        public const string CLIENT = "**CNT**";
    }

    public static class Scenes
    {
        /// <summary>
        /// The word order differs between the two scenes, so a scene name can't be built from a
        /// common prefix.
        /// </summary>
        public const string SCENE_LOBBY = "SceneLobby";
        public const string SCENE_EMPTY = "EmptyScene";
    }

    public static class Matches
    {
        /// <summary>
        /// Written CapturePoint, while GameMode.CAPTURE_POINT is capture_point. The two don't
        /// compare equal, even when case is ignored.
        /// </summary>
        public const string CAPTURE_POINT = "CapturePoint";
        public const string TEAM_FIGHT = "TeamFight";
        public const string ZOMBIE_ESCAPE = "ZombieEscape";
    }

    public static class Sounds
    {
        public const string CONTEXT_GAME = "contextGame";
        public const string CONTEXT_LOBBY = "contextLobby";
        public const string CATEGORY_SOUND = "sound";
        public const string CATEGORY_WEAPON_SFX = "weaponSFX";
        public const string CATEGORY_SELF_SFX = "selfSFX";
        public const string CATEGORY_UI = "soundUI";
        public const string SOUND_EXPLOSION_GRENADE = "explosionGrenade";
    }

    /// <summary>Keys of a match's custom parameters.</summary>
    public static class GameInfoParams
    {
        public const string mapSeed = "mapSeed";
        public const string prepareMatchDuration = "prepareMatchDuration";
    }

    public static class Definitions
    {
        public const string DEF_CHARACTER = "def_character";
        public const string DEF_ZOMBIE_UNDEAD = "def_zombie_undead";
        public const string DEF_CHARACTER_TYPE_INFO = "defCharTypeInfo";
    }

    public static class GameMode
    {
        public const string CAPTURE_POINT = "capture_point";
    }

    public static class EndBattle
    {
        public const string END_BATTLE_VARIANT_1 = "variant1";
    }
}
