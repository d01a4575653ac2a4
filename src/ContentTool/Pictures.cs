using System.Text.Json;

namespace Lexaloo.ContentTool;

/// <summary>Icons (one colour, given when drawn) and stickers (many colours), each as a small SVG file.</summary>
public static class Pictures
{
    private const string Icons = "@phosphor-icons/core";
    private const string Stickers = "@iconify-json/fluent-emoji-flat";

    public static void MakeIcons(SourceFolder source, MadeFolder made)
    {
        var folder = Path.GetDirectoryName(source.PackageFile(Icons, "assets/fill/gear-fill.svg"))!;
        foreach (var file in Directory.GetFiles(folder, "*-fill.svg"))
            made.Copy($"icons/{Path.GetFileName(file).Replace("-fill.svg", ".svg")}", file);
    }

    public static void MakeStickers(SourceFolder source, MadeFolder made)
    {
        // Texts find the sticker of an emoji by its characters.
        using var characters = JsonDocument.Parse(File.ReadAllBytes(source.PackageFile(Stickers, "chars.json")));
        var lines = characters.RootElement.EnumerateObject().Select(entry => $"{entry.Name} {entry.Value}\n");
        made.Write("stickers/characters.txt", string.Concat(lines));

        using var set = JsonDocument.Parse(File.ReadAllBytes(source.PackageFile(Stickers, "icons.json")));
        var width = set.RootElement.GetProperty("width").GetInt32();
        var height = set.RootElement.GetProperty("height").GetInt32();
        foreach (var sticker in set.RootElement.GetProperty("icons").EnumerateObject())
        {
            var body = sticker.Value.GetProperty("body").GetString();
            made.Write(
                $"stickers/{sticker.Name}.svg",
                $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 {width} {height}\">{body}</svg>"
            );
        }
    }
}
