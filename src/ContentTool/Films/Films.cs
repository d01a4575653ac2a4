/*
 * Turns each folder below "films" that has a film.txt into a silent picture file and a sound file
 * of the same length. The list is read line by line, collecting pictures and sounds, and both
 * files are written only once the whole list has proved right. They bear the name of the innermost
 * folder, so two such folders may not share a name, or MadeFolder refuses the second.
 */
namespace Lexaloo.ContentTool;

/// <summary>Puts films together of what was recorded in the game: pictures of what changed, and the game's own sounds.</summary>
public static class Films
{
    private const double MostSeconds = 60;
    private const int MostPixels = 4096;

    public static void Make(SourceFolder source, MadeFolder made)
    {
        foreach (var list in Directory.GetFiles(source.PathOf("films"), "film.txt", SearchOption.AllDirectories))
            Make(source, made, list);
    }

    private static void Make(SourceFolder source, MadeFolder made, string list)
    {
        var folder = Path.GetDirectoryName(list)!;
        var name = Path.GetFileName(folder);
        List<FilmPicture> pictures = [];
        List<(double, byte[])> sounds = [];
        var seconds = 0.0;
        foreach (var line in RecipeLine.ReadAll(list))
        {
            var at = line.Take("at", 0, 0, MostSeconds);
            if (line.Subject == "picture")
                pictures.Add(ReadPicture(line, at, Path.Combine(folder, $"{line.Value}.webp")));
            else if (line.Subject == "sound")
                sounds.Add((at, Sounds.Play(source, line)));
            else if (line.Subject == "seconds")
                seconds = line.ReadValue(0, MostSeconds);
            else
                throw line.Mistake($"{line.Subject} is neither a picture nor a sound");
            line.End();
        }
        // Without a line for the seconds they stay 0, so even a single picture at 0 fails. Equal
        // times fail too, as the last picture would last no time.
        if (pictures.Count == 0 || seconds <= pictures[^1].At)
            throw new ContentException(list, 1, "the film ends before its last picture");
        made.Write($"films/{name}.webp", AnimatedWebP.Write(pictures, seconds));
        made.Write($"films/{name}.wav", WavFile.Mix(sounds, seconds));
    }

    private static FilmPicture ReadPicture(RecipeLine line, double at, string file)
    {
        return new(
            File.Exists(file) ? File.ReadAllBytes(file) : throw line.Mistake($"there is no picture {line.Value}"),
            at,
            Take("left", 0),
            Take("top", 0),
            Take("width", 1),
            Take("height", 1)
        );

        // Width and height start from 1 because AnimatedWebP stores them less one, and 0 would
        // turn into the largest number of three bytes.
        int Take(string setting, int least) => (int)line.Take(setting, least, least, MostPixels);
    }
}
