using System.Text;
using Lightbox.Typesetting;

namespace Lightbox;

/// <summary>The stickers that are shown for emoji, found by their characters.</summary>
internal sealed class Emoji(ContentSystem content) : IPictureSource
{
    private const string Folder = "stickers/";

    // There are no stickers of couples and families, and none of what is newer than all stickers.
    private const string Anybody = "1f465";
    private const string Anything = "1f5bc";

    // What fonts and keyboards add to say that a picture is meant.
    private const int PictureMark = 0xFE0F;

    private readonly Dictionary<string, Texture?> _loaded = [];
    private Dictionary<string, string>? _names;

    public Texture? Find(ReadOnlySpan<char> character)
    {
        // The letters of a country say more than the same flag for all.
        if (FlagLetters.Begin(character))
            return null;
        var codes = new List<string>();
        var people = 0;
        foreach (var part in character.EnumerateRunes())
        {
            if (part.Value != PictureMark)
                codes.Add($"{part.Value:x4}");
            people += PeopleIn(part.Value);
        }
        if (Load(codes) is { } exact)
            return exact;
        if (people > 1)
            return Load([Anybody]);
        // Of another sequence that has no sticker, its beginning stands for the whole.
        for (var count = codes.Count - 1; count > 0; count--)
            if (Load(codes.Take(count)) is { } beginning)
                return beginning;
        // Half a character decodes to a sign that has no sticker.
        Rune.DecodeFromUtf16(character, out var first, out _);
        return first.Value is >= 0x1F000 and < 0x1FB00 ? Load([Anything]) : null;
    }

    private Texture? Load(IEnumerable<string> codes)
    {
        _names ??= ReadNames();
        if (!_names.TryGetValue(string.Join('-', codes), out var name))
            return null;
        if (!_loaded.TryGetValue(name, out var picture))
            _loaded.Add(name, picture = content.LoadNow<Texture>(Folder + name));
        return picture;
    }

    private static int PeopleIn(int character) =>
        character switch
        {
            >= 0x1F46A and <= 0x1F46D or 0x1F48F or 0x1F491 => 2,
            >= 0x1F466 and <= 0x1F469 or 0x1F9D1 or 0x1F9D2 => 1,
            _ => 0,
        };

    private Dictionary<string, string> ReadNames() =>
        (content.LoadNow<string>(Folder + "characters") ?? "")
            .Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split(' '))
            .ToDictionary(parts => parts[0], parts => parts[1]);
}
