namespace Lexaloo.Board;

/// <summary>A word was chosen in a list, for the dictionary below it.</summary>
public sealed record DictionaryWordSelectedEvent(string? Word) : IEvent;
