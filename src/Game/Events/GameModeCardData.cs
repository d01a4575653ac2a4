namespace Lexaloo.Game;

/// <param name="CardIndex">Among the cards that show.</param>
public readonly record struct GameModeCardData(GameModeCardType CardType, int CardIndex);
