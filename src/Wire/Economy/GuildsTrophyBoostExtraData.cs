/*
 * Gives a trophy boost's duration, multiplier and chat cooldown; PurchasePackageResponse holds
 * these by string key in ExtraData.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class GuildsTrophyBoostExtraData
{
    public long ChatNotifCooldown { get; set; }
    public long Duration { get; set; }
    public int Multiplier { get; set; }
}
