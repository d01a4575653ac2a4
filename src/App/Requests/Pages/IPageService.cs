using Brisko.Plenk.Services.Common;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>Has the back end's pages.</summary>
public interface IPageService
{
    /// <param name="address">Its path, and maybe a query.</param>
    /// <param name="language">As in "de".</param>
    /// <param name="asPlayer">Whether the page is told who asks.</param>
    Task<ServiceClientResult<PageResponse>> Fetch(string address, string language, bool asPlayer);

    /// <summary>Presses one of the page's buttons or switches.</summary>
    Task<ServiceClientResult<PageResponse>> Act(string address, string language, bool asPlayer, string action);
}
