namespace Lexaloo.People;

/// <summary>Pictures that the back end names: the game's own by their addresses, others on the network.</summary>
public static class NewsPictures
{
    /// <returns>None for what can't be shown.</returns>
    public static IAssetRef<Sprite>? Find(string? address)
    {
        if (string.IsNullOrEmpty(address))
            return null;
        if (address.EndsWith("webp", StringComparison.OrdinalIgnoreCase))
        {
            Log<CommsCenterManager>.Warn("The news have the picture {0}, whose kind can't be shown", address);
            return null;
        }
        return Uri.TryCreate(address, UriKind.Absolute, out var uri)
            ? new DirectUriRef<Sprite>(uri, TextureAssetType.Marketing)
            : AssetRef.Of(address);
    }
}
