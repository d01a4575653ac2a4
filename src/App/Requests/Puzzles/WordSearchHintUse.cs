namespace Lexaloo.App;

/// <summary>Shows the next letter, in whichever word search is open when it comes.</summary>
public sealed record WordSearchHintUse;
