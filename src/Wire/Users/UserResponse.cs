/*
 * Describes a player as others see him: DiscoverResponse, DiscoverMotd and the top scorer of a
 * word all carry it. Members that are plain numbers or flags, such as LastPlayedTime and
 * BadgeCount, read as 0 or false when their keys are absent, while nullable ones stay null. Keys
 * inside the maps are kept as sent, because the strategy renames properties only.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserResponse
{
    public HqxId Id { get; set; }
    public string? Name { get; set; }
    public Pid BriskoAccountId { get; set; }
    /// <summary>
    /// Reads as 0 when absent, while FbUidString and FbId have keys of their own and stay null.
    /// </summary>
    public long FbUid { get; set; }
    public string? FbUidString { get; set; }
    public long? FbId { get; set; }
    public long LastPlayedTime { get; set; }
    public List<HqxId>? MutualOpponents { get; set; }
    public string? CustomTilesetId { get; set; }
    public string? CustomTilesetIdForGame { get; set; }
    public bool CustomTilesDisplayToggle { get; set; }
    public Dictionary<string, List<StringEnum<LocaleCode>>>? UserEnabledLocales { get; set; }
    public Dictionary<string, StringEnum<LocaleCode>>? UserLocales { get; set; }
    public string? Image { get; set; }
    public string? FirstName { get; set; }
    public string? LastName { get; set; }
    public string? Login { get; set; }

    /// <summary>
    /// The member's name would give created_at_timestamp; the converter stands between the JSON
    /// form and the number.
    /// </summary>
    [JsonProperty("created_at")]
    [JsonConverter(typeof(UnixTimestampConverter))]
    public long? CreatedAtTimestamp { get; set; }
    public Dictionary<string, string>? LastActiveAtTimes { get; set; }
    public Dictionary<string, string>? ReactivatedTimes { get; set; }
    /// <summary>
    /// Holds a single SourceType, though its name speaks of a set.
    /// </summary>
    public StringEnum<SourceType> SourceSet { get; set; }
    public Dictionary<string, int>? AchievementLevel { get; set; }
    public long? Suspicious { get; set; }
    public int? Level { get; set; }
    public string? FacebookName { get; set; }
    public List<StringEnum<LocaleCode>>? EnabledLocales { get; set; }
    public StringEnum<LocaleCode>? Locale { get; set; }

    /// <summary>
    /// The key is unrelated to the member's name, so renaming the member does not touch the JSON.
    /// </summary>
    [JsonProperty("highest_word_game_version")]
    public long? SupportedGameVersion { get; set; }
    /// <summary>
    /// Its own keys are in camel case, although those around it are in snake case.
    /// </summary>
    public Location? Location { get; set; }
    public string? Gender { get; set; }
    public string? School { get; set; }
    public string? ProfileFrameID { get; set; }
    public int? Age { get; set; }
    public bool? ConsentForAds { get; set; }
    public int BadgeCount { get; set; }

    /// <summary>Only his games are left.</summary>
    public bool? IsDeleted { get; set; }
    public List<BadgeUserDataResponse>? LatestBadges { get; set; }
}
