namespace Lexaloo.Store;

/// <summary>The back end has heard of a scene only now. What it gives for it by itself has come.</summary>
public sealed record SceneSettledLateEvent(WatchToEarnSurfacingPoint Point) : IEvent;
