using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Has the back end's pages.</summary>
public sealed class PageService(IQSRService service) : HqxClient(service)
{
    protected override string Server => "";

    /// <param name="address">Its path, and maybe a query.</param>
    /// <param name="language">As in "de".</param>
    /// <param name="asPlayer">Whether the page is told who asks.</param>
    public Task<ServiceClientResult<PageResponse>> Fetch(string address, string language, bool asPlayer)
    {
        var (path, query) = Split(address, language);
        return Get<PageResponse>(path, query, hash: path, id: "get_page", with: As(asPlayer));
    }

    /// <summary>Presses one of the page's buttons or switches.</summary>
    public Task<ServiceClientResult<PageResponse>> Act(string address, string language, bool asPlayer, string action)
    {
        var (path, query) = Split(address, language);
        return Post<PageResponse>(path, new { action }, query, id: "post_page", with: As(asPlayer));
    }

    private static Action<QSRRequest> As(bool player) => request => request.UsePublicAuthentication = !player;

    private static (string Path, (string, object?)[] Query) Split(string address, string language)
    {
        var (path, query) = address.Split('?', 2) is [var before, var after] ? (before, after) : (address, "");
        return (
            path,
            [
                ("locale", language),
                .. query
                    .Split('&', StringSplitOptions.RemoveEmptyEntries)
                    .Select(static pair => pair.Split('=', 2))
                    .Select(static pair => (pair[0], (object?)pair.ElementAtOrDefault(1))),
            ]
        );
    }
}
