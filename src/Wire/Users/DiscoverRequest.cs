/*
 * Gathers the optional inputs of a discover call; a null member is left out of the JSON, while an
 * empty list is still written.
 */
using Lexaloo.Common.Identifiers;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy), ItemNullValueHandling = NullValueHandling.Ignore)]
public sealed class DiscoverRequest
{
    public int? MotdSort { get; set; }
    public List<HqxId>? MotdExclusions { get; set; }

    /// <summary>
    /// Named by hand, since the snake case strategy would split it into auto_start_friends.
    /// </summary>
    [JsonProperty("autostart_friends")]
    public bool? AutoStartFriends { get; set; }
    public DiscoverExvoInputs? ExvoInputs { get; set; }
    public List<DiscoverConnectionSeed>? ConnectionSeed { get; set; }
    public List<DiscoverFriend>? ActiveFriends { get; set; }
    public List<DiscoverFriend>? NewFriends { get; set; }
    public List<DiscoverFriend>? ReactFriends { get; set; }
    public string? Locale { get; set; }
}
