namespace Lexaloo.Board;

/// <summary>The player wants to know what these words mean.</summary>
public sealed record MeldedTileWordsSelectedEvent(WordOnBoardModel? Horizontal, WordOnBoardModel? Vertical) : IEvent;
