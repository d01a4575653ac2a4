/*
 * Opens a film's picture file and any sound file next to it, builds the Film from both, and
 * disposes of it on release.
 */
namespace Lightbox;

/// <summary>Reads films, with the sound that lies beside the pictures under the same name.</summary>
internal sealed class FilmProvider : IContentProvider
{
    public string Id => "film";

    public bool ReadsFiles => true;

    public bool CanProvide(Type type, ContentLocation location) => type == typeof(Film);

    public void Provide(ProvideRequest request) =>
        request.AnswerWith(() =>
        {
            // The key becomes the film's name, while InternalId is the path: "a/intro.webp" looks
            // for its sound in "a/intro.wav".
            var (name, file) = (request.Location.Key.ToString()!, request.Location.InternalId);
            using var pictures = File.OpenRead(file);
            return Film.Read(name, pictures, ReadSound(name, Path.ChangeExtension(file, ".wav")));
        });

    public void Release(ContentLocation location, object asset) => ((Film)asset).Dispose();

    /// <summary>
    /// Null when there is no such file, which makes a silent film.
    /// </summary>
    private static SoundClip? ReadSound(string name, string file)
    {
        if (!File.Exists(file))
            return null;
        using var sound = File.OpenRead(file);
        return SoundFile.Read(name, sound);
    }
}
