using Lexaloo.App;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Each mode has a card of its own.</summary>
public sealed class GameModeCardPrefabResolver() : ListCellResolver(FeatureList.GameModes)
{
    private const string Awaited = "Awaited";

    protected override string? KindOf(object? data) =>
        data is not GameModeCardData card ? null
        : card.IsAwaited ? Awaited
        : card.CardType.ToString();
}
