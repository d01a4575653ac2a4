using Lexaloo.Simulation;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>
/// Says when offers can be had, as "opens" in their rows tells: none before the player has made some moves, then for some
/// days, or each week from a day on.
/// </summary>
public sealed class Offers : IBackendFeature
{
    private const string Experiment = "lxo3_offers";
    private const string Variable = "config_data";
    private const string Topic = "hqx|offers";
    private const int DaysOfWeek = 7;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table offer_moves (
                    player integer primary key references players on delete cascade,
                    moves integer not null
                );
                create table offers_open (
                    player integer not null references players on delete cascade,
                    offer text not null,
                    begin integer not null,
                    primary key (player, offer)
                ) without rowid;
                """,
        ];

    public void Map(Routes routes)
    {
        routes.On<ExperimentShown>(Show);
        routes.On<MoveStored>(Count);
    }

    /// <summary>Whether the player may buy the package now. What isn't an offer he may always buy.</summary>
    public bool IsOn(Call call, string package) =>
        Find(call, package) is not { } offer
        || FindTime(call, offer) is var (begin, end, _)
            && begin <= call.Now
            && call.Now < end
            && !call.Feature<Orders>().HasBought(call, package, begin);

    /// <summary>The player has made moves enough.</summary>
    public static void Open(Call call, HqxId player, string offer) =>
        call.Data.Run($"insert or ignore into offers_open values ({player.Value}, {offer}, {call.Unix})");

    /// <summary>The store has something new for the player.</summary>
    public static void Announce(Call call, HqxId player) => call.Push([player], Topic, new { });

    private static void Show(Call call, ExperimentShown shown)
    {
        if (shown.Experiment != Experiment)
            return;
        var config = JObject.Parse(shown.Variables[Variable]);
        foreach (var offer in config["packages"]!.Children<JObject>().ToArray())
            if (FindTime(call, offer) is var (begin, end, version))
            {
                offer["start_date"] = begin.ToString("o");
                // What the player has bought is over for him, on all his devices.
                var isBought = call.Feature<Orders>().HasBought(call, (string)offer["package_identifier"]!, begin);
                offer["end_date"] = (isBought ? begin.AddSeconds(1) : end).ToString("o");
                offer["version"] = version;
                offer.Remove("opens");
            }
            else
                offer.Remove();
        shown.Variables[Variable] = config.ToString(Newtonsoft.Json.Formatting.None);
    }

    private static void Count(Call call, MoveStored news)
    {
        if (news.Game.Kind.Type is not (GameType.Classic or GameType.FastPlay))
            return;
        var player = news.Player;
        call.Data.Run(
            $"insert into offer_moves values ({player.Value}, 1) on conflict do update set moves = moves + 1"
        );
        var moves = call.Data.Number($"select moves from offer_moves where player = {player.Value}");
        var opened = All(call).Where(offer => (long)offer["opens"]!["moves"]! == moves).ToArray();
        foreach (var offer in opened)
            Open(call, player, (string)offer["package_identifier"]!);
        if (opened.Length > 0)
            Announce(call, player);
    }

    /// <returns>None while the player is too new for it.</returns>
    private static (DateTimeOffset Begin, DateTimeOffset End, int Version)? FindTime(Call call, JToken offer)
    {
        var id = (string)offer["package_identifier"]!;
        var open = call.Data.Number(
            $"select begin from offers_open where player = {call.Player.Value} and offer = {id}"
        );
        if (open is not { } unix)
            return null;
        var days = (int)offer["opens"]!["days"]!;
        if ((int?)offer["opens"]!["weekday"] is not { } weekday)
        {
            var begin = DateTimeOffset.FromUnixTimeSeconds(unix);
            return (begin, begin.AddDays(days), (int)offer["version"]!);
        }
        // Who bought it last week may do so again.
        var week = GameDay.WeekOf(call.Now);
        var number = (int)((week - DateTimeOffset.UnixEpoch).TotalDays / DaysOfWeek);
        return (week.AddDays(weekday), week.AddDays(weekday + days), number);
    }

    private static JObject? Find(Call call, string package) =>
        All(call).FirstOrDefault(offer => (string?)offer["package_identifier"] == package);

    private static IEnumerable<JObject> All(Call call) =>
        call.Options.Content.Experiments.TryGetValue(Experiment, out var experiment)
        && experiment.Variables.TryGetValue(Variable, out var config)
            ? JObject.Parse(config)["packages"]!.Children<JObject>()
            : [];
}
