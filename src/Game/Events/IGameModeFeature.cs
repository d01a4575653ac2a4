using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>
/// Has a card for each day on the events tab. Rows say where it stands and how it looks. Dispatch a
/// GameModeSectionNeedsUpdateEvent when it comes or goes.
/// </summary>
public interface IGameModeFeature
{
    GameModeCardType CardType { get; }

    bool ShouldShowGameModeCard { get; }

    /// <summary>Whether it is known what there is today. While that is awaited, the card's place is kept.</summary>
    Knowledge IsDayKnown { get; }
}
