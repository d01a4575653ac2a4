using System.Text;
using System.Text.RegularExpressions;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>A sticker on a coloured ground: the face of whoever has uploaded no photo.</summary>
internal sealed partial class Portraits : IBackendFeature
{
    private static readonly string[] Firsts =
    [
        "frog-BFF0EA",
        "dog-face-FFD9C2",
        "tiger-face-FFF0DC",
        "monkey-face-D3F3F0",
        "mouse-face-E9DCF5",
        "horse-face-CBE3FF",
        "cow-face-FBE3F1",
        "pig-face-E3EFFB",
        "hamster-FFE3A6",
        "turtle-FFF0DC",
        "octopus-E3EFFB",
        "unicorn-D3F3F0",
    ];

    /// <summary>Guests can be made without end, and so many have taken all portraits.</summary>
    private const int MostLookedAt = 200;

    public void Map(Routes routes) => routes.Plain.Get(Profile.Portraits + "{name}", Show, open: true);

    public static string PathOf(string portrait) => $"{Profile.Portraits}{portrait}.svg";

    /// <summary>One with which a new player begins.</summary>
    public static string First(Random chance) => PathOf(Firsts[chance.Next(Firsts.Length)]);

    /// <summary>One that no other player has, as two stand beside each other on the board. Once all are taken, any.</summary>
    public static string Unused(Call call)
    {
        var taken = call.Data.All($"select profile from players order by id desc limit {MostLookedAt}", static row =>
            BackendJson.Read<Profile>((byte[])row[0])!.Image
        );
        string[] free = [.. Firsts.Select(PathOf).Where(path => !taken.Contains(path))];
        return free is [] ? First(call.Chance) : free[call.Chance.Next(free.Length)];
    }

    private static Reply Show(Call call)
    {
        if (Name().Match(call.Question.Path("name")) is not { Success: true } name)
            return Reply.Refuse(404);
        var (content, picture) = (call.Options.Content, $"{name.Groups["sticker"].Value}.svg");
        // A guest is drawn whole; only his face shows.
        using var guest = content.Open($"pictures/guests/{picture}");
        using var file = guest ?? content.Open($"stickers/{picture}");
        if (file == null)
            return Reply.Refuse(404);
        var place = guest == null ? "translate(8 8)" : "translate(2.75 0) scale(0.25)";
        using var text = new StreamReader(file);
        var sticker = text.ReadToEnd();
        var body = sticker[(sticker.IndexOf('>') + 1)..sticker.LastIndexOf("</svg>", StringComparison.Ordinal)];
        var drawing = $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48"><rect width="48" height="48" fill="#{name.Groups[
                "ground"
            ].Value}"/><g transform="{place}">{body}</g></svg>
            """;
        return new Reply(200, Encoding.UTF8.GetBytes(drawing)) { ContentType = "image/svg+xml" };
    }

    [GeneratedRegex("^(?<sticker>[a-z-]+)-(?<ground>[0-9A-F]{6})\\.svg$")]
    private static partial Regex Name();
}
