namespace Lightbox;

/// <summary>Where an asset comes from.</summary>
/// <param name="InternalId">What the provider finds it by, such as a file's path.</param>
/// <param name="Key">The address under which it was found.</param>
/// <param name="Dependencies">Loaded first, and kept as long as the asset.</param>
/// <param name="Data">Whatever else the provider needs. A <c>Func&lt;Stream&gt;</c> opens what is no file by itself.</param>
public sealed record ContentLocation(
    string InternalId,
    string ProviderId,
    object Key,
    Type Type,
    IReadOnlyList<ContentLocation> Dependencies,
    object? Data = null
)
{
    /// <summary>Of the sprite that shows a whole texture.</summary>
    public static ContentLocation SpriteOf(ContentLocation texture) =>
        new(texture.InternalId, FileContent.SpriteProvider, texture.Key, typeof(Sprite), [texture], texture.Data);

    // The same place is loaded once, however often it is located.
    public bool Equals(ContentLocation? other) =>
        other is not null
        && (InternalId, ProviderId, Type) == (other.InternalId, other.ProviderId, other.Type)
        && Equals(Data, other.Data);

    public override int GetHashCode() => HashCode.Combine(InternalId, ProviderId, Type);
}
