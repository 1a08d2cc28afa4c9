/*
 * Collects the texts that identify analytics events, together with the keys and some fixed values
 * of their parameters. The outer constants name events, while the nested classes group
 * advertisement results, errors, placements, battle results and parameter keys. All are
 * compile-time constants, which the compiler copies into the code that uses them, so an assembly
 * built against an old value keeps it until it is rebuilt. Constant names may be changed freely in
 * code, but a changed text starts a separate series in the reports.
 */
namespace Game.Core;

public static partial class Constants
{
    /// <summary>Names of analytics events. Reports are collected under them, misspellings included.</summary>
    public static class Analytics
    {
        /// <summary>
        /// Distinct from APPLICATION_STARTED, whose text is app_start.
        /// </summary>
        public const string appEnter = "app_enter";
        public const string appRecovery = "app_recovery";
        /// <summary>
        /// Letter case is part of the name: account_Register and account_register are different
        /// texts. The same holds for the box, shop and armory events below.
        /// </summary>
        public const string accountRegister = "account_Register";
        public const string boxOpen = "box_Open";
        public const string shopAddItem = "shop_AddItem";
        public const string shopPurchase = "shop_Purchase";
        public const string armoryUpgrade = "armory_Upgrade";
        /// <summary>
        /// The prefix here is offers_, while openOffer has offer_, so a report filtered by the
        /// prefix offer_ finds only the latter.
        /// </summary>
        public const string showOffer = "offers_show";
        public const string showRateUs = "rateUs_show";
        public const string openOffer = "offer_open";
        /// <summary>
        /// Placement.ENTER_LOBBY has the same text but serves as a placement value. Keep the two
        /// apart, so that one can change without the other.
        /// </summary>
        public const string ENTER_LOBBY = "enter_lobby";
        public const string ENTER_GAME = "enter_game";
        public const string ERROR_LOAD_GAME = "error_load_game";
        /// <summary>
        /// The text is spelled differently from the constant, so search reports for the text and
        /// not for the name.
        /// </summary>
        public const string ERROR_ADVERTISEMENT_RESULT = "error_advertisment_result";
        public const string ADVERTISEMENT_VIDEO_WATCHED = "video_ads_watch";
        public const string PLAYER_BATTLE_FINISH = "player_battle_finish";
        public const string SELECT_REGION = "select_region";
        public const string NONE = "none";
        public const string APPLICATION_STARTED = "app_start";
        /// <summary>
        /// The four binding events share the prefix app_binding_, which lets a report select them
        /// together.
        /// </summary>
        public const string AccountBindingShowWindow = "app_binding_show";
        public const string AccountBindingInitiate = "app_binding_initiate";
        public const string AccountBindingCheckStatus = "app_binding_checkStatus";
        /// <summary>
        /// The text says only result, without the Done of the constant's name.
        /// </summary>
        public const string AccountBindingResultDone = "app_binding_result";
        public const string INTENT_GAME_CONNECT = "intentGameConnect";
        /// <summary>
        /// The prefix lg_ is shared with the next event, whereas the two scene events after it
        /// start with scene_game_.
        /// </summary>
        public const string LOAD_GAME_START = "lg_Start";
        public const string LOAD_GAME_DEACTIVATE_SCENE = "lg_deinitScene";
        public const string SCENE_GAME_START_INIT = "scene_game_start_init";
        public const string SCENE_GAME_END_INIT = "scene_game_end_init";

        public static class Ads
        {
            /// <summary>
            /// These three are outcomes, while the two after them are kinds of advertisement.
            /// </summary>
            public const string FAILED = "failed";
            public const string CANCELED = "canceled";
            public const string WATCHED = "watched";
            public const string REWARDED_VIDEO = "rewardedVideo";
            public const string INTERSTITIAL = "interstitial";
        }

        public static class Errors
        {
            /// <summary>
            /// Three of these texts differ in spelling from their constants, and the one for the
            /// world ID lacks the word error. Copy them exactly when searching.
            /// </summary>
            public const string ENTER_BATTLE_PRESETS_ERROR = "enterBattlePressetsError";
            public const string PRESETS_ERROR = "pressetsError";
            public const string NOT_FOUND_MY_CHARACTER_END_BATTLE = "notFoundMyCharacterEnBattle";
            public const string CALC_SERVER_WORLD_ID_ERROR = "calcServerWorldID";
            public const string DELTA_COMPRESSION_IS_NOT_MY_PLAYER_ID = "delta_compression_not_my_player_id";
        }

        public static class Placement
        {
            /// <summary>
            /// Says where something was shown or started, and fits the key EventKeys.PLACEMENT.
            /// </summary>
            public const string BATTLE_REWARD = "battle_reward";
            public const string ENTER_LOBBY = "enter_lobby";
        }

        public static class BattleFinishResult
        {
            /// <summary>
            /// Ways in which a battle can end for the player. They are plain texts, so a new one
            /// needs no number or order.
            /// </summary>
            public const string NORMAL = "normal";
            public const string LEAVE = "leave";
            public const string APPLICATION_PAUSE = "appPause";
            public const string DISCONNECT = "disconnect";
        }

        public static class EventKeys
        {
            /// <summary>
            /// The texts in this class all differ, so any of them can stand together in one event.
            /// A new key must keep that, or two values would compete for one name.
            /// </summary>
            public const string OpenWeapons = "weapons";
            public const string AnyDonate = "any_donate";
            public const string MatchCount = "match_count";
            public const string BoxCount = "box_count";
            public const string PREFERRED_REGIONS = "preffered_regions";
            public const string TYPE = "type";
            public const string COUNT = "count";
            public const string LOAD_TIME = "loadTime";
            public const string PLACEMENT = "placement";
            public const string ID = "id";
            /// <summary>
            /// A general key, separate from BATTLE_RESULT (battleResult) and FINISH_REASON
            /// (finishReason).
            /// </summary>
            public const string RESULT = "result";
            public const string BATTLE_ID = "battleID";
            public const string DAMAGE = "damage";
            /// <summary>
            /// Despite its name the text has no placeholder, so formatting it returns ping
            /// unchanged. The average has its own key, AVG_PING.
            /// </summary>
            public const string REGION_PING_FORMAT = "ping";
            public const string DEATHS = "deaths";
            public const string DURATION = "duration";
            public const string FINISH_REASON = "finishReason";
            public const string GAME_MODE = "gameMode";
            public const string KILLS = "kills";
            /// <summary>
            /// The share goes under this key and the absolute number under OUT_OF_SYNC_COUNT. Their
            /// texts differ only in the first word, percent or count.
            /// </summary>
            public const string OUT_OF_SYNC_PERCENT = "percentOutOfSync";
            public const string VERY_BIG_SIMULATION_COUNT = "veryBigSimulation";
            public const string VERY_BIG_OVERTAKING_OFFSET_COUNT = "veryVigOvertrackingOffset";
            public const string OUT_OF_SYNC_COUNT = "countOutOfSync";
            public const string AVG_PING = "avgPing";
            public const string MAP = "map";
            public const string BATTLE_RESULT = "battleResult";
            /// <summary>
            /// Rewards and currencies have separate keys: softReward here and softCurrency below.
            /// </summary>
            public const string SOFT_REWARD = "softReward";
            public const string HARD_REWARD = "hardReward";
            public const string EXP_REWARD = "expReward";
            public const string JOIN_TIME = "joinTime";
            public const string TASK_TIME = "taskTime";
            public const string ItemLVL = "itemLvl";
            public const string SOFT_CURRENCY = "softCurrency";
            public const string HARD_CURRENCY = "hardCurrency";
            public const string WEAPON_MAIN = "weaponMain";
            public const string WEAPON_SECOND = "weaponSecond";
            public const string CONSUMABLE_WEAPON = "consWeapon";
            public const string SPENT = "spent";
            public const string SKIN = "skin";
            public const string InventoryItemId = "inventoryItemId";
            public const string ShopItemId = "shopItemId";
            public const string IsOffer = "isOffer";
            /// <summary>
            /// One of several time keys, so choose the specific one where it exists: loadTime,
            /// joinTime, taskTime or the processing time below.
            /// </summary>
            public const string TimeKey = "time";
            public const string ProcessTime = "proccessTime";
            public const string IP = "ip";
            public const string PORT = "port";
            public const string SCENE = "scene";
            public const string IS_HOST = "isHost";
        }
    }
}
