namespace Lexaloo.People;

/// <summary>A part of the open page has all that it shows.</summary>
public sealed class CommsCenterScreenModuleLoadedEvent : SingletonEvent<CommsCenterScreenModuleLoadedEvent>;
