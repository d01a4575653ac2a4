using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

/// <summary>What comes for up to so many tokens.</summary>
[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed record ExcessTokenRewardsConfigItem(int ExcessTokensUpperThreshold, int Quantity);
