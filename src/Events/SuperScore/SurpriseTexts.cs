/*
 * Fills the translated description of a mystery tile with the points, tile count and turn count of
 * the rules in force.
 */
using Lexaloo.Simulation.Board;

namespace Lexaloo.Events;

internal static class SurpriseTexts
{
    private const int DefaultConfigValue = 5;

    /// <summary>With the numbers of the game on the board, or those of the event.</summary>
    public static string Describe(ProtoMysteryTileInfoConfig surprise, ModelRoot root)
    {
        var game = root.GameboardManager.GameSimulation?.Game as GameModel;
        // The game on the board comes first. The event's rules stand in when there is no such
        // game, or it carries no configuration.
        var rules = game?.GameData.VadevIdeveData?.Configuration
            ?? root.VadevIdeveManager.VadevIdeveChallengeModel?.Config?.GameConfiguration;
        var hot = rules?.FireTile;
        // A type other than these two takes the powerful tile's points.
        var points = surprise.TileType switch
        {
            BoardBonusTileType.BoardBonusPointsPlus => rules?.PointsPlus?.BoostedPoints,
            BoardBonusTileType.BoardBonusFireTile => hot?.BoostedPoints,
            _ => rules?.PowerfulTile?.BoostedPoints,
        };
        // A number the rules lack becomes 5. Without Packages the text is empty.
        return LocUtils.Packages?.Translator.TNamed(
            surprise.LocPackage,
            surprise.Description ?? "",
            new Dictionary<string, object?>
            {
                ["boostedPoints"] = points ?? DefaultConfigValue,
                ["tileCount"] = hot?.TilesBoostedCount ?? DefaultConfigValue,
                ["turnCount"] = hot?.MaxTurnsBoosted ?? DefaultConfigValue,
            }
        ) ?? "";
    }
}
