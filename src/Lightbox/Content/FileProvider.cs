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
            var location = request.Location;
            using var file = location.Data is Func<Stream> open ? Seekable(open()) : File.OpenRead(location.InternalId);
            return read(location.Key.ToString()!, file);
        });

    public void Release(ContentLocation location, object asset) => release?.Invoke((T)asset);

    private static Stream Seekable(Stream stream)
    {
        if (stream.CanSeek)
            return stream;
        using (stream)
        {
            var copy = new MemoryStream();
            stream.CopyTo(copy);
            copy.Position = 0;
            return copy;
        }
    }
}
