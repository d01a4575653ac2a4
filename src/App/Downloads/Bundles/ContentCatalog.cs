namespace Lexaloo.App;

/// <summary>What lies in bundles.</summary>
/// <param name="Bundles">The paths of the files in each, by the bundles' names.</param>
public sealed record ContentCatalog(IReadOnlyDictionary<string, string[]> Bundles)
{
    public static ContentCatalog Empty { get; } = new(new Dictionary<string, string[]>());
}
