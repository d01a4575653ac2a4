using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Gives out the files that come with the game, whole or from the middle.</summary>
internal sealed class ContentFiles : IBackendFeature
{
    private static readonly Dictionary<string, string> Types = new()
    {
        [".json"] = "application/json",
        [".png"] = "image/png",
        [".svg"] = "image/svg+xml",
        [".txt"] = "text/plain; charset=utf-8",
        [".zip"] = "application/zip",
    };

    public void Map(Routes routes) => routes.Plain.Get("content/{**path}", Show, open: true);

    /// <summary>Of the content that was published for clients. Without any, they stay with what they have.</summary>
    public ManifestHashesCollection Hashes(Call call)
    {
        using var file = call.Options.Content.Open("dlc/manifest_hashes.json");
        return file is null ? new() : BackendJson.Read<ManifestHashesCollection>(file) ?? new();
    }

    private static Reply Show(Call call)
    {
        var path = call.Question.Path("path");
        if (path.Split('/').Any(word => word is "" or "." or "..") || path.Contains('\\') || path.Contains(':'))
            return Reply.Refuse(404);
        using var file = call.Options.Content.Open(path);
        if (file == null)
            return Reply.Refuse(404);
        using var content = new MemoryStream();
        file.CopyTo(content);
        return new Reply(200, content.ToArray())
        {
            ContentType = Types.GetValueOrDefault(Path.GetExtension(path), "application/octet-stream"),
        };
    }
}
