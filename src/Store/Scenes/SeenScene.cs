namespace Lexaloo.Store;

/// <summary>A scene for which the player gets something as soon as he asks for it.</summary>
/// <param name="Time">When it was seen, in seconds of Unix time.</param>
public sealed record SeenScene(string ImpressionId, WatchToEarnSurfacingPoint Point, long Time, bool HasGiven = false);
