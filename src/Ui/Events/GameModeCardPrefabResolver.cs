using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Each mode has a card of its own.</summary>
public sealed class GameModeCardPrefabResolver() : ListCellResolver(FeatureList.GameModes)
{
    protected override string? KindOf(object? data) => (data as GameModeCardData?)?.CardType.ToString();
}
