/*
 * Carries the type of a game and its data as game_type and game_data; either may be null.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Lexaloo.Wire;

[JsonObject(NamingStrategyType = typeof(SnakeCaseNamingStrategy))]
public sealed class UpdateGameParams
{
    public string? GameType { get; set; }
    public GameDataModel? GameData { get; set; }
}
