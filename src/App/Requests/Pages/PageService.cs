using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

public sealed class PageService(IQSRService service) : HqxClient(service), IPageService
{
    protected override string Server => "";

    public Task<ServiceClientResult<PageResponse>> Fetch(string path, string language, bool asPlayer) =>
        Get<PageResponse>(path, [("locale", language)], hash: path, id: "get_page", with: As(asPlayer));

    public Task<ServiceClientResult<PageResponse>> Act(string path, string language, bool asPlayer, string action) =>
        Post<PageResponse>(path, new { action }, [("locale", language)], id: "post_page", with: As(asPlayer));

    private static Action<QSRRequest> As(bool player) => request => request.UsePublicAuthentication = !player;
}
