using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// In each odd week a guest plays with everybody. Whoever beats him often enough in that week may have the frame that he
/// has brought.
/// </summary>
internal sealed class GuestVisits : IBackendFeature
{
    private const string Experiment = "lxo3_celebrity_practice_partners";

    public IReadOnlyList<string> Schema =>
        [
            """
                create table guest_wins (
                    player integer not null references players on delete cascade,
                    frame text not null,
                    visit integer not null,
                    game integer not null,
                    primary key (player, frame, visit, game)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<SettingsShown>(
            static (call, news) =>
                news.Document["CelebribotIds"] = JArray.FromObject(
                    Visits(call).Select(static visit => visit.Guest).Distinct()
                )
        );
        routes.On<PlayerShown>(DescribeLanguages);
        routes.On<ExperimentShown>(
            static (call, news) =>
            {
                if (news.Experiment == Experiment && Visits(call).Count > 0)
                    Describe(FindVisit(call, call.Now), news.Variables);
            }
        );
        routes.On<GameCreated>(RefuseAbsent);
        routes.On<GameEnded>(Count);
        routes.On<PackageAsked>(static (call, asked) => asked.IsAgreed |= HasEarned(call, call.Player, asked.Package));
    }

    public static bool IsGuest(Call call, HqxId player) => Visits(call).Any(visit => visit.Guest == player.Value);

    /// <summary>When the guest leaves with whom a new game begins; null without one.</summary>
    public static DateTimeOffset? EndFor(Call call, StoredGame game) =>
        game.Players.Any(player => IsGuest(call, player)) ? FindVisit(call, call.Now).End : null;

    private static IReadOnlyList<GuestVisit> Visits(Call call) => call.Options.Content.Rows<GuestVisit>();

    /// <returns>The visit that runs, or else the next one.</returns>
    private static (GuestVisit Visit, DateTimeOffset Start, DateTimeOffset End) FindVisit(
        Call call,
        DateTimeOffset time
    )
    {
        var start = GameDay.WeekOf(time);
        var number = EventCalendar.NumberOf(start);
        if (number % 2 == 0)
            (start, number) = (start.AddDays(7), number + 1);
        var visits = Visits(call);
        return (visits[number / 2 % visits.Count], start, start.AddDays(7));
    }

    /// <summary>Guests play in all languages.</summary>
    private static void DescribeLanguages(Call call, PlayerShown news)
    {
        if (!IsGuest(call, news.User.Id))
            return;
        news.User.EnabledLocales = [.. LocUtils.Languages.Select(static language => language.WrapStringEnum())];
        news.User.UserEnabledLocales = new() { [Players.GameType] = news.User.EnabledLocales };
    }

    private static void Describe(
        (GuestVisit Visit, DateTimeOffset Start, DateTimeOffset End) next,
        Dictionary<string, string> variables
    )
    {
        var (visit, start, end) = next;
        variables["practicePartnerHQXID"] = $"{visit.Guest}";
        variables["enabledDateRange"] = JsonConvert.SerializeObject(
            new { from = $"{start:yyyy-MM-ddTHH:mm:ssZ}", to = $"{end:yyyy-MM-ddTHH:mm:ssZ}" }
        );
        variables["rewardPackageId"] = variables["rewardProductId"] = visit.Frame;
        var card = JObject.Parse(variables["fcCellConfig"]);
        card["eventTitle"] = $"celebribot_{visit.Character}_title";
        card["message"] = $"celebribot_{visit.Character}_message";
        card["rightImageUrl"] = $"pictures/guests/{visit.Character}";
        (card["ribbonColorStart"], card["ribbonColorEnd"]) = (visit.RibbonColorStart, visit.RibbonColorEnd);
        variables["fcCellConfig"] = card.ToString(Formatting.None);
    }

    private static Reply? RefuseAbsent(Call call, GameCreated news) =>
        news.Game.Players.FirstOrDefault(player => IsGuest(call, player)) is { Value: > 0 } guest
        && FindVisit(call, call.Now) is var (visit, start, _)
        && (visit.Guest != guest.Value || call.Now < start)
            ? Reply.Refuse(409, "The guest isn't here.")
            : null;

    /// <summary>Of games that began in the same visit. Nobody has to come back in time for his frame.</summary>
    private static void Count(Call call, GameEnded news)
    {
        if (news.Winner.IsEmpty() || !IsGuest(call, news.Game.OpponentOf(news.Winner)))
            return;
        var (visit, start, end) = FindVisit(call, DateTimeOffset.FromUnixTimeSeconds(news.Game.Created));
        if (visit.Guest != news.Game.OpponentOf(news.Winner).Value || !InTime.Counts(call, news.Game.Created, end))
            return;
        call.Data.Run(
            $"""
            insert or ignore into guest_wins values (
                {news.Winner.Value}, {visit.Frame}, {start.ToUnixTimeSeconds()}, {news.Game.Id}
            )
            """
        );
        if (HasEarned(call, news.Winner, visit.Frame))
            call.Feature<Wallet>().Give(call, news.Winner, visit.Frame, $"guest {visit.Frame}");
    }

    private static bool HasEarned(Call call, HqxId player, string frame) =>
        call.Options.Content.Experiments.TryGetValue(Experiment, out var rules)
        && int.TryParse(rules.Variables["numberOfVictoriesGoal"], out var goal)
        && !call.Feature<Wallet>().Has(call, player, frame)
        && call.Data.Number(
            $"""
            select 1 from guest_wins where player = {player.Value} and frame = {frame}
            group by visit having count(*) >= {goal}
            """
        ) != null;
}
