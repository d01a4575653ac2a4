namespace Lexaloo.Board;

/// <summary>A word, and what the dictionary says about it, if it was reached.</summary>
public sealed record DictionaryDefinitionsModel(string Word, DictionaryDefinitionResponse? WordModel);
