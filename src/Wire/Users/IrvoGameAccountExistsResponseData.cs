/*
 * Maps game_account_exists, false when absent, and recovery_options, where null differs from an
 * empty list.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class IrvoGameAccountExistsResponseData
{
    public bool GameAccountExists { get; set; }
    public List<string>? RecoveryOptions { get; set; }
}
