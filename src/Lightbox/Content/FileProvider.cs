namespace Lightbox;

/// <summary>Makes assets of one type out of files, each by itself and away from the stage's thread.</summary>
public sealed class FileProvider<T>(string id, Func<string, Stream, T> read, Action<T>? release = null)
    : IContentProvider
    where T : class
{
    public string Id => id;

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(T);

    public void Provide(ProvideRequest request) =>
        request.AnswerWith(() =>
        {
            using var file = File.OpenRead(request.Location.InternalId);
            return read(request.Location.Key.ToString()!, file);
        });

    public void Release(ContentLocation location, object asset) => release?.Invoke((T)asset);
}
