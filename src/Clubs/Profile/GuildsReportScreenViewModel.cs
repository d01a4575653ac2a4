/*
 * Fills the general report form with a club, whose name and description are the reported name and
 * text. The opener must pass a GuildModel as the first argument, since MakeReport and Track use it
 * without asking for null.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>Reports a club, which is to say what its leader makes of it.</summary>
public sealed class GuildsReportScreenViewModel : ReportFormViewModel
{
    public GuildModel? Guild { get; private set; }

    public override string ReportedName => Guild?.Name ?? "";

    public override string ReportedText => Guild?.Description ?? "";

    protected override ReportServiceType ReportType => ReportServiceType.Guilds;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the base call, so that ReportedName and ReportedText already have their club
        // there.
        Guild = (GuildModel)data[0]!;
        base.InitializeInternal(parent, data);
        GuildsTaxonomy.TrackReportScreenViewed(Guild.GuildId);
        NotifyEverything();
    }

    /// <summary>
    /// The report names the first member with the leader's role. If none is known, as before the
    /// members were fetched, the id is the default one.
    /// </summary>
    protected override CreateReportParams MakeReport() =>
        new()
        {
            ReportedVrid = Guild!
                .Members.FirstOrDefault(static member => member.Roles.Contains(GuildRole.Leader))
                ?.PlayerId
                ?? default,
            GuildId = Guild.GuildId.Value,
            GuildName = Guild.Name,
            GuildMotto = Guild.Description,
        };

    protected override void Track(string action)
    {
        // Other actions aren't tracked here.
        if (action == "click")
            ReportingTaxonomy.TrackPlayerReportClub(Guild!.GuildId.Value);
        else if (action == "success")
            GuildsTaxonomy.TrackReportGuildSent(Guild!.GuildId, SelectedAbuseCategories);
    }
}
