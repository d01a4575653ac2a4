namespace Lightbox;

/// <summary>Makes assets that show a texture, which is loaded before them.</summary>
internal sealed class TextureProvider<T>(string id, Func<Texture, T> make) : IContentProvider
    where T : StageItem
{
    public string Id => id;

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(T);

    public void Provide(ProvideRequest request) => request.Succeed(make((Texture)request.Dependencies[0]!));

    public void Release(ContentLocation location, object asset) => ((T)asset).Destroy();
}
