using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>The stickers that are shown for emoji, found by their characters.</summary>
internal sealed class Emoji(ContentSystem content) : IPictureSource
{
    private const string Folder = "stickers/";

    // There are no stickers of countries' flags, whose codes are spelt in letters of their own.
    private const string AnyFlag = "1f3f3";

    // What fonts and keyboards add to say that a picture is meant.
    private const int PictureMark = 0xFE0F;

    private readonly Dictionary<string, Texture?> _loaded = [];
    private Dictionary<string, string>? _names;

    public Texture? Find(ReadOnlySpan<char> character)
    {
        _names ??= ReadNames();
        var codes = new List<string>();
        foreach (var part in character.EnumerateRunes())
            if (part.Value != PictureMark)
                codes.Add(part.Value is >= 0x1F1E6 and <= 0x1F1FF ? AnyFlag : $"{part.Value:x4}");
        // Of a sequence that has no sticker, its beginning stands for the whole.
        for (var count = codes.Count; count > 0; count--)
            if (_names.TryGetValue(string.Join('-', codes.Take(count)), out var name))
            {
                if (!_loaded.TryGetValue(name, out var picture))
                    _loaded.Add(name, picture = content.LoadNow<Texture>(Folder + name));
                return picture;
            }
        return null;
    }

    private Dictionary<string, string> ReadNames() =>
        (content.LoadNow<string>(Folder + "characters") ?? "")
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split(' '))
            .ToDictionary(parts => parts[0], parts => parts[1]);
}
