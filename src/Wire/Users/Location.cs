/*
 * Maps a place in camel case, so CountryCode is countryCode here but country_code in Profile;
 * UserResponse nests it.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(CamelCaseNamingStrategy))]
public sealed class Location
{
    public string? City { get; set; }
    public string? CountryCode { get; set; }
    public string? State { get; set; }
    public string? Zip { get; set; }
}
