namespace Lexaloo.Game;

/// <param name="CardIndex">Among the cards that show.</param>
/// <param name="IsAwaited">It keeps a place for a card that will probably come.</param>
public readonly record struct GameModeCardData(GameModeCardType CardType, int CardIndex, bool IsAwaited = false);
