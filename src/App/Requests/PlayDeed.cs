namespace Lexaloo.App;

/// <summary>Something that was played, and counts if it was in its time.</summary>
public abstract record PlayDeed;
