using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Graph;

/// <summary>Knows where the relations are kept: each path wants the player in place of {0}.</summary>
public sealed class GraphService(ServicesSettings settings) : GraphServiceBase
{
    private readonly string _player = $"/graph/v1.1/app/{settings.BriskoAppId}/player/{{0}}/";

    public string BlocksUrlTemplate => _player + "blocks";

    public string LinksUrlTemplate => _player + "links";

    public string BondsUrlTemplate => _player + "bonds";

    public string InvitesUrlTemplate => _player + "invites";

    public string ViewLinksUrlTemplate => _player + "links/view";

    public string ViewBondsUrlTemplate => _player + "bonds/view";

    public string ViewInvitesUrlTemplate => _player + "invites/view";
}
