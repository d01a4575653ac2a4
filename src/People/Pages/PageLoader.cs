using Lexaloo.Common.Json;

namespace Lexaloo.People;

/// <summary>
/// Has the pages that the game shows itself, in its language: those that come with it by their names, and the connected
/// back end's by their paths with a slash before them.
/// </summary>
public sealed class PageLoader(IShippedFiles files, PageService backend)
{
    /// <param name="asPlayer">Whether the back end is told who asks.</param>
    /// <param name="action">Of a button or switch that was pressed.</param>
    /// <returns>None when the page can't be had now.</returns>
    public async Task<PageResponse?> Load(string address, bool asPlayer, string? action = null)
    {
        var language = LocUtils.GetCurrentLanguageCode();
        if (!address.StartsWith('/'))
            return ReadShipped(ShippedFiles.Page(language, address));
        var answer = action is null
            ? await backend.Fetch(address[1..], language, asPlayer)
            : await backend.Act(address[1..], language, asPlayer, action);
        return answer.IsSuccessful ? answer.ResponseValue : null;
    }

    private PageResponse? ReadShipped(string path)
    {
        using var file = files.Open(path);
        if (file is null)
        {
            Log<PageLoader>.Error("There is no page {0}", path);
            return null;
        }
        using var text = new StreamReader(file);
        return LexaJsonSerializer.ReadResponse<PageResponse>(text.ReadToEnd());
    }
}
