/*
 * Carries the wishes of one link as typed values, which handlers and helpers receive and
 * TrackDeepLink counts. The JSON names are the keys of the link, so a changed one no longer
 * matches links already sent. Null means that the link said nothing on the matter, which differs
 * from false, 0 or Undefined. The screen is stored once, as text in LxScreen, and LxScreenEnum
 * reads and writes through it. The inherited properties only describe the link for counting.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>Everything that a link can ask for. Code fills in one of its own to lead the player somewhere.</summary>
public sealed class DeepLinkParameters : DeepLinkTaxonomyParameters
{
    /// <summary>The text of the link, unless code has made this.</summary>
    [JsonIgnore]
    public string? Link { get; set; }

    /// <summary>
    /// A number and not a switch: an absent key gives null, which can be told from 0.
    /// </summary>
    [JsonProperty("autostart")]
    public int? Autostart { get; set; }

    /// <summary>
    /// If the link has no LxPhylum, TrackDeepLink counts it under the C# name of this value, so
    /// renaming a member of the enum changes the statistics.
    /// </summary>
    [JsonProperty("lx_action")]
    public DeepLinkAction? LxAction { get; set; }

    /// <summary>
    /// The only switch here with a converter of its own; the others are read as the serializer
    /// reads any bool.
    /// </summary>
    [JsonProperty("lx_edit"), JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? LxEdit { get; set; }

    [JsonProperty("lx_disable_dismiss")]
    public bool? LxDisableDismiss { get; set; }

    [JsonProperty("lx_feature")]
    public DeepLinkLegacyFeature? LxFeature { get; set; }

    /// <summary>A kind of goal in the player's list.</summary>
    [JsonProperty("lx_goal")]
    public ChallengeGoalType? LxGoal { get; set; }

    [JsonProperty("lx_game_id")]
    public long? LxGameID { get; set; }

    [JsonProperty("lx_game")]
    public DeepLinkGame? LxGame { get; set; }

    /// <summary>
    /// Shares its enum with LxSection but has a separate key, so filling one leaves the other null.
    /// </summary>
    [JsonProperty("lx_games_list_section")]
    public DeepLinkSection? LxGamesListSection { get; set; }

    [JsonProperty("lx_content_identifier")]
    public int? LxContentIdentifier { get; set; }

    /// <summary>
    /// Kept as text so that an unknown name isn't lost: LxScreenEnum then says Undefined, while
    /// this still holds what the link said.
    /// </summary>
    [JsonProperty("lx_screen")]
    public string? LxScreen { get; set; }

    [JsonProperty("lx_smart_match")]
    public bool? LxSmartMatch { get; set; }

    /// <summary>
    /// Holds a DeepLinkTab in spite of its name, and is independent of LxTab.
    /// </summary>
    [JsonProperty("lx_store_tab_index")]
    public DeepLinkTab? LxTabIndex { get; set; }

    [JsonProperty("lx_tab")]
    public DeepLinkTab? LxTab { get; set; }

    [JsonProperty("lx_section")]
    public DeepLinkSection? LxSection { get; set; }

    /// <summary>
    /// An int, while LxGameID and LxOpponentID are long; SenderId is text under the similar key
    /// "userid".
    /// </summary>
    [JsonProperty("lx_user_id")]
    public int? LxUserID { get; set; }

    [JsonProperty("lx_wait_for_optimizations")]
    public bool? LxWaitForOptimizations { get; set; }

    [JsonProperty("lx_user_authentication_not_required")]
    public bool? LxUserAuthenticationNotRequired { get; set; }

    [JsonProperty("lx_stay_on_current_screen")]
    public bool? LxStayONCurrentScreen { get; set; }

    [JsonProperty("lx_present_modal")]
    public bool? LxPresentModal { get; set; }

    [JsonProperty("lx_grant_id")]
    public string? LxGrantID { get; set; }

    [JsonProperty("lx_dismiss_gameboard")]
    public bool? LxDismissGameboard { get; set; }

    [JsonProperty("lx_package_id")]
    public string? LxPackageID { get; set; }

    [JsonProperty("lx_coin_product_id")]
    public string? LxCoinProductID { get; set; }

    [JsonProperty("lx_context")]
    public string? LxContext { get; set; }

    [JsonProperty("lx_tileset_id")]
    public string? LxTilesetID { get; set; }

    [JsonProperty("lx_word")]
    public string? LxWord { get; set; }

    [JsonProperty("lx_show_game")]
    public bool? LxShowGame { get; set; }

    [JsonProperty("lx_opponent_id")]
    public long? LxOpponentID { get; set; }

    /// <summary>Who invites with the link.</summary>
    [JsonProperty("userid")]
    public string? SenderId { get; set; }

    [JsonProperty("lx_find_game")]
    public bool? LxFindGame { get; set; }

    [JsonProperty("lx_comms_id")]
    public string? LxCommsID { get; set; }

    [JsonProperty("lx_collection_id")]
    public string? LxCollectionID { get; set; }

    [JsonProperty("lx_inbox_message_id")]
    public string? LxInboxMessageID { get; set; }

    [JsonProperty("lx_inbox_conversation_message_id")]
    public string? LxInboxConversationMessageID { get; set; }

    [JsonProperty("lx_guild_id")]
    public string? LxGuildID { get; set; }

    [JsonProperty("lx_auto_join")]
    public bool? LxAutoJoin { get; set; }

    [JsonProperty("lx_no_tracking")]
    public bool? LxNoTracking { get; set; }

    [JsonProperty("lx_solo_challenge_type")]
    public string? LxSoloChallengeType { get; set; }

    [JsonProperty("lx_ymiw_granularity")]
    public string? LxYMIWGranularity { get; set; }

    /// <summary>Undefined for a screen that this version doesn't know.</summary>
    [JsonIgnore]
    public DeepLinkScreen LxScreenEnum
    {
        // Parsed anew at each read, so it follows LxScreen: "guild_preview" gives GuildPreview.
        get => LxScreen.StringEnumOrDefault<DeepLinkScreen>();
        // Replaces the text, so an unknown name that stood there is gone.
        set => LxScreen = value.GetEnumStringValue();
    }
}
