namespace Lexaloo.Board;

/// <summary>The player hears that he and this opponent can't play on.</summary>
public sealed record PauseToldEvent(HqxId Opponent) : IEvent;
