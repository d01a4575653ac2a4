/*
 * Pairs an account id with two tokens of the same shape, each null when its key is absent.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UserTokenResponse
{
    public long BriskoAccountId { get; set; }
    public UserTokenInfoResponse? GameToken { get; set; }
    public UserTokenInfoResponse? NetworkToken { get; set; }
}
