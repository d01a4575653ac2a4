namespace Lexaloo.Board;

/// <summary>The player has met an opponent, and has said whether he plays.</summary>
public sealed record StartOfGameCompleteEvent(GameModel Game, StartOfGameResult Result) : IEvent;
