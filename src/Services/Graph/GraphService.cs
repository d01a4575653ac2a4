using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Graph;

/// <summary>Knows where the relations are kept: each path wants the player in place of {0}.</summary>
public sealed class GraphService(ServicesSettings settings) : GraphServiceBase
{
    private readonly string player = $"/graph/v1.1/app/{settings.BriskoAppId}/player/{{0}}/";

    public string BlocksUrlTemplate => player + "blocks";

    public string LinksUrlTemplate => player + "links";

    public string BondsUrlTemplate => player + "bonds";

    public string InvitesUrlTemplate => player + "invites";

    public string ViewLinksUrlTemplate => player + "links/view";

    public string ViewBondsUrlTemplate => player + "bonds/view";

    public string ViewInvitesUrlTemplate => player + "invites/view";
}
