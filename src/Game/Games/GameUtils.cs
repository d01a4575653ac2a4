using Lexaloo.Simulation;

namespace Lexaloo.Game;

public static class GameUtils
{
    /// <summary>What the back end is told of how a game came to be.</summary>
    public static string GetHqxCreateType(GameCreateType? createType, GameType gameType)
    {
        if (createType is not { } type)
            return nameof(GameCreateType.Unknown);
        return gameType switch
        {
            GameType.FastPlay => "Fast" + type,
            GameType.VadevIdeve => "VadevIdeve" + type,
            _ => type.ToString(),
        };
    }
}
