using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class SessionRequest
{
    public SessionLogin? LoginRequest { get; set; }
    public bool GuestUser { get; set; }
    public bool GuestEmailAttached { get; set; }
}
