/*
 * Names a package by its id alone; ChallengeRewards uses it for Packages and Claimables.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class ChallengePackage
{
    public string? Id { get; set; }
}
