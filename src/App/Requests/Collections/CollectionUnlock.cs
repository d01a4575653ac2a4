namespace Lexaloo.App;

/// <summary>A thing of a collection, paid for with its tokens.</summary>
public sealed record CollectionUnlock(string Collection, string Item);
