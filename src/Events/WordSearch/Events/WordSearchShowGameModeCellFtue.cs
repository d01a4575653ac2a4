namespace Lexaloo.Events;

/// <summary>The word search's card tells that another one comes each day.</summary>
public sealed class WordSearchShowGameModeCellFtue : SingletonEvent<WordSearchShowGameModeCellFtue>;
