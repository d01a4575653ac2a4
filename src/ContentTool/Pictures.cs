using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Icons (one colour, given when drawn) and stickers (many colours), each as a small SVG file.</summary>
public static class Pictures
{
    private const string Icons = "@phosphor-icons/core";
    private const string Stickers = "@iconify-json/fluent-emoji-flat";

    // Hands, whose skin follows.
    private const string PointingLeft = "1f448";
    private const string PointingRight = "1f449";

    public static void MakeIcons(SourceFolder source, MadeFolder made)
    {
        var folder = Path.GetDirectoryName(source.PackageFile(Icons, "assets/fill/gear-fill.svg"))!;
        foreach (var file in Directory.GetFiles(folder, "*-fill.svg"))
        {
            var name = Path.GetFileName(file).Replace("-fill.svg", "");
            made.Copy(
                $"icons/{name}.svg",
                IsLine(name) ? source.PackageFile(Icons, $"assets/bold/{name}-bold.svg") : file
            );
        }
    }

    public static void MakeStickers(SourceFolder source, MadeFolder made)
    {
        using var characters = JsonDocument.Parse(File.ReadAllBytes(source.PackageFile(Stickers, "chars.json")));
        using var set = JsonDocument.Parse(File.ReadAllBytes(source.PackageFile(Stickers, "icons.json")));
        // Texts find the sticker of an emoji by its characters.
        var found = characters.RootElement.EnumerateObject().Select(entry => (entry.Name, Sticker: $"{entry.Value}"));
        var lines = new List<(string Characters, string Sticker)>(found);
        var width = set.RootElement.GetProperty("width").GetInt32();
        var height = set.RootElement.GetProperty("height").GetInt32();
        var stickers = set.RootElement.GetProperty("icons");
        foreach (var sticker in stickers.EnumerateObject())
            Write(sticker.Name, BodyOf(sticker.Value));
        // The package names no characters for those that are others seen in a mirror.
        foreach (var (name, original) in Mirrored(set.RootElement))
        {
            Write(name, $"<g transform=\"matrix(-1 0 0 1 {width} 0)\">{BodyOf(stickers.GetProperty(original))}</g>");
            lines.AddRange(
                from line in lines.ToArray()
                where line.Sticker == original && line.Characters.StartsWith(PointingLeft, StringComparison.Ordinal)
                select (PointingRight + line.Characters[PointingLeft.Length..], name)
            );
        }
        foreach (var list in source.Files("faces", "*.txt"))
            MakeFaces(list, made, name => stickers.TryGetProperty(name, out var sticker) ? BodyOf(sticker) : null);
        made.Write(
            "stickers/characters.txt",
            string.Concat(lines.Select(line => $"{line.Characters} {line.Sticker}\n"))
        );

        void Write(string name, string? body) =>
            made.Write(
                $"stickers/{name}.svg",
                $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {width} {height}\">{body}</svg>"
            );
    }

    /// <summary>The opponents of a theme, in their order: a sticker on a coloured disc each.</summary>
    private static void MakeFaces(string list, MadeFolder made, Func<string, string?> find)
    {
        foreach (var (index, line) in File.ReadLines(list).Index())
        {
            if (line.Split(' ') is not [var name, var ground] || find(name) is not { } sticker)
                throw new ContentException(list, index + 1, $"{line} is no sticker with the colour of its ground");
            made.Write(
                $"{Path.GetFileNameWithoutExtension(list)}/bot_pic_index_{index}.svg",
                $"""
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><circle cx="24" cy="24" r="24" fill="#{ground}"/><g transform="translate(8 8)">{sticker}</g></svg>
                """
            );
        }
    }

    /// <summary>Arrows, crosses and ticks are lines; filled, they are a box with a line in it.</summary>
    private static bool IsLine(string name) =>
        name.StartsWith("arrow", StringComparison.Ordinal)
        || name.StartsWith("caret", StringComparison.Ordinal)
        || name is "check" or "infinity" or "magnifying-glass" or "minus" or "plus" or "shuffle" or "x";

    private static string? BodyOf(JsonElement sticker) => sticker.GetProperty("body").GetString();

    private static IEnumerable<(string Name, string Original)> Mirrored(JsonElement set) =>
        from alias in set.TryGetProperty("aliases", out var aliases) ? aliases.EnumerateObject() : []
        where alias.Value.TryGetProperty("hFlip", out var flip) && flip.GetBoolean()
        select (alias.Name, alias.Value.GetProperty("parent").GetString()!);
}
