using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Says when the offers of the game's rows can be had: one by new players, one each weekend.</summary>
internal sealed class Offers : IBackendFeature
{
    private const string Welcome = "lxo3_offer_welcome";
    private const string Weekend = "lxo3_offer_weekend";
    private const int WelcomeDays = 3;

    public void Map(Routes routes) =>
        routes.On<ExperimentShown>(
            (call, shown) =>
            {
                if (shown.Experiment != "lxo3_offers")
                    return;
                var config = JObject.Parse(shown.Variables["config_data"]);
                foreach (var offer in config["packages"]!)
                    SetDates(call, offer);
                shown.Variables["config_data"] = config.ToString(Newtonsoft.Json.Formatting.None);
            }
        );

    private static void SetDates(Call call, JToken offer)
    {
        var week = GameDay.WeekOf(call.Now);
        var (begin, end) = (string?)offer["package_identifier"] switch
        {
            Welcome => (Joined(call), Joined(call).AddDays(WelcomeDays)),
            Weekend => (week.AddDays(5), week.AddDays(7)),
            _ => default,
        };
        if (end == default)
            return;
        offer["start_date"] = begin.ToString("o");
        offer["end_date"] = end.ToString("o");
        // Who bought it last weekend may do so again.
        if ((string?)offer["package_identifier"] == Weekend)
            offer["version"] = (int)((week - DateTimeOffset.UnixEpoch).TotalDays / 7);
    }

    private static DateTimeOffset Joined(Call call) =>
        DateTimeOffset.FromUnixTimeSeconds(
            call.Data.Number($"select created from players where id = {call.Player.Value}") ?? 0
        );
}
