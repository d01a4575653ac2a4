using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class UserUpdateFields
{
    public List<StringEnum<LocaleCode>>? EnabledLocales { get; set; }
    public StringEnum<LocaleCode>? Locale { get; set; }
    public bool? LeaderboardShowUser { get; set; }
    public bool? ChatPushNotificationsEnabled { get; set; }
    public bool? WordOfTheDayPushNotificationsEnabled { get; set; }
    public bool? SoloChallengePushNotificationsEnabled { get; set; }
    public bool? YourTurnOnlyPushNotificationsEnabled { get; set; }
}
