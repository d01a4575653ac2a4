namespace Lexaloo.Events;

/// <summary>Another square is chosen, or another word.</summary>
public sealed class CrosswordsUpdateClueEvent : SingletonEvent<CrosswordsUpdateClueEvent>;
