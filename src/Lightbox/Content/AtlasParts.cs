namespace Lightbox;

/// <summary>The sprites of an atlas, which owns them, by themselves: "atlas[part]" is an address like any other.</summary>
internal sealed class AtlasParts : IContentProvider
{
    private const string OwnId = "atlas part";

    public string Id => OwnId;

    public bool ReadsFiles => true;

    public static bool TrySplit(string address, out string atlas, out string part)
    {
        var bracket = address.IndexOf('[');
        var isPart = bracket > 0 && address.EndsWith(']');
        (atlas, part) = isPart ? (address[..bracket], address[(bracket + 1)..^1]) : (address, "");
        return isPart;
    }

    public static ContentLocation LocationOf(string address, IEnumerable<ContentLocation> atlases, string part) =>
        new(address, OwnId, address, typeof(Sprite), [.. atlases], part);

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(Sprite);

    public void Provide(ProvideRequest request)
    {
        var part = (string)request.Location.Data!;
        if (((SpriteAtlas)request.Dependencies[0]!).Find(part) is { } sprite)
            request.Succeed(sprite);
        else
            request.Fail(new FileNotFoundException($"the atlas has no {part}"));
    }
}
