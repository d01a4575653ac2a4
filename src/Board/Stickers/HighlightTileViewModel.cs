using System.Globalization;
using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>A tile that is shown once more, above what darkens the board.</summary>
public sealed class HighlightTileViewModel : ViewModelBase
{
    public string Letter { get; private set; } = "";

    public string Points { get; private set; } = "";

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardTile>(data, out var tile))
            return;
        base.InitializeInternal(parent, data);
        Letter = ModelRoot
            .GameboardManager.GameboardState?.Simulation.LocLanguage.GetLetterByIndex(tile.LetterIndex)
            ?.Text.Trim()
            ?? "-";
        Points = tile.Score.ToString(CultureInfo.InvariantCulture);
        NotifyEverything();
    }
}
