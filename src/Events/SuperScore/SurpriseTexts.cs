using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Events;

internal static class SurpriseTexts
{
    private const int DefaultConfigValue = 5;

    /// <summary>With the numbers of a game, if there is one.</summary>
    public static string Describe(ProtoMysteryTileInfoConfig surprise, IGameModel? game)
    {
        var rules = (game as GameModel)?.GameData.VadevIdeveData?.Configuration;
        var hot = rules?.FireTile;
        var points = surprise.TileType switch
        {
            BoardBonusTileType.BoardBonusPointsPlus => rules?.PointsPlus?.BoostedPoints,
            BoardBonusTileType.BoardBonusFireTile => hot?.BoostedPoints,
            _ => rules?.PowerfulTile?.BoostedPoints,
        };
        return LocMain.NamedText(
            surprise.Description ?? "",
            new()
            {
                ["boostedPoints"] = points ?? DefaultConfigValue,
                ["tileCount"] = hot?.TilesBoostedCount ?? DefaultConfigValue,
                ["turnCount"] = hot?.MaxTurnsBoosted ?? DefaultConfigValue,
            }
        );
    }
}
