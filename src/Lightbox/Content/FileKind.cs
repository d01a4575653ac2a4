namespace Lightbox;

/// <summary>How files become assets of one type.</summary>
/// <param name="Endings">With their dots, the preferred one first.</param>
/// <param name="Folder">Left out of the addresses.</param>
public sealed record FileKind(Type Type, string ProviderId, string[] Endings, string Folder = "")
{
    /// <summary>The type that is loaded from the file first, for the provider to start from.</summary>
    public Type? From { get; init; }

    /// <summary>The file lists the fields of the asset.</summary>
    internal bool IsRecord { get; init; }
}
