/*
 * Lists the user settings that an update can change. Null members are left out of the JSON, so
 * only what was set is sent; false counts as set and is written.
 */
using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Json.Converters;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class UserUpdateFields
{
    public List<StringEnum<LocaleCode>>? EnabledLocales { get; set; }
    public StringEnum<LocaleCode>? Locale { get; set; }

    /// <summary>
    /// UserDataResponse reads this setting as a plain boolean, without the converter.
    /// </summary>
    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? LeaderboardShowUser { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? ChatPushNotificationsEnabled { get; set; }

    /// <summary>
    /// The strategy makes this word_of_the_day_push_notifications_enabled, which is not the key
    /// that UserDataResponse reads.
    /// </summary>
    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? WordOfTheDayPushNotificationsEnabled { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? SoloChallengePushNotificationsEnabled { get; set; }

    [JsonConverter(typeof(StringBooleanJsonConverter))]
    public bool? YourTurnOnlyPushNotificationsEnabled { get; set; }
}
