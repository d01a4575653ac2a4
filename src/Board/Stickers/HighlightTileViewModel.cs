/*
 * Turns one GameboardTile into what a highlighted tile displays: its letter, its points, and the
 * face and label colours of its tile style. InitializeInternal works all of it out once and then
 * notifies the bindings together; the properties only read what it stored.
 */
using System.Globalization;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>A tile that is shown once more, above what darkens the board.</summary>
public sealed class HighlightTileViewModel : ViewModelBase
{
    private TileStyleLook _look;

    public string Letter { get; private set; } = "";

    public string Points { get; private set; } = "";

    /// <summary>None for the game's own tiles.</summary>
    public IAssetRef<Sprite>? TilesetAssetId => _look.Face;

    public Color? LetterLabelColor => _look.Letters;

    public Color? PointsLabelColor => _look.Letters;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardTile>(data, out var tile))
            return;
        base.InitializeInternal(parent, data);
        // Only null becomes "-": no board state, or no letter for the index. A text of blanks is
        // trimmed to "" and stays so.
        Letter = ModelRoot
            .GameboardManager.GameboardState?.Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)
            ?.Text.Trim()
            ?? "-";
        Points = tile.Score == 0 ? "" : tile.Score.ToString(CultureInfo.InvariantCulture);
        var game = ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;
        // A tile without a user id counts as the player's own.
        var isOpponents = !tile.UserId.IsEmpty() && tile.UserId != game?.LocalPlayer?.HqxId;
        _look = TileStyleLook.Of(ModelRoot.Find<CustomTilesManager>()?.GetShownStyle(game, !isOpponents));
        NotifyEverything();
    }
}
