namespace Lexaloo.Board;

/// <summary>A line of an entry: a part of speech, or one of the senses that follow it.</summary>
/// <param name="Number">None for a part of speech.</param>
public sealed record DictionarySenseModel(int? Number, string Text);
