using Lexaloo.Common.Enumerations;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>Keeps the tickets for solo games. One comes after the other by this clock, up to a few.</summary>
internal sealed class SoloTickets : IBackendFeature
{
    private const string Product = "lxo_solo_series_energy";

    private SoloRules? _rules;

    public IReadOnlyList<string> Schema =>
        [
            """
                create table solo_tickets (
                    player integer primary key references players on delete cascade,
                    count integer not null,
                    since integer not null
                );
                """,
        ];

    public void Map(Routes routes)
    {
        routes.Hqx.Get("users/current_energy", call => Reply.With(Show(call, call.Player)));
        routes.Hqx.Post("energy/purchase", Buy);
        routes.On<PlayerDataShown>((call, news) => news.Data.Energies = Show(call, call.Player).Energies);
        routes.On<SceneSeen>(
            (call, seen) =>
            {
                if (seen.Surface == WatchToEarnSurfacingPoint.SoloChallengeEnergy)
                    Add(call, seen.Player, Rules(call).TicketsPerScene);
            }
        );
        routes.On<ProductGiven>(
            (call, given) =>
            {
                if (given.Line.ProductIdentifier != Product)
                    return;
                Add(call, given.Player, given.Line.Quantity);
                given.IsKept = true;
            }
        );
    }

    /// <returns>False, and nothing is taken, if the player has too few.</returns>
    public bool Take(Call call, HqxId player, int tickets)
    {
        var (count, since) = Read(call, player);
        if (count < tickets)
            return false;
        if (tickets > 0)
            Write(call, player, count - tickets, since);
        return true;
    }

    private SoloRules Rules(Call call) => _rules ??= new SoloRules(call.Options.Content);

    /// <summary>What has come meanwhile is counted.</summary>
    /// <returns>With the time at which the last one came.</returns>
    private (int Count, long Since) Read(Call call, HqxId player)
    {
        var rules = Rules(call);
        var (count, since) = call
            .Data.All($"select count, since from solo_tickets where player = {player.Value}", row =>
                (row.GetInt32(0), row.GetInt64(1))
            )
            .DefaultIfEmpty((rules.Tickets, call.Unix))
            .First();
        if (count >= rules.Tickets)
            return (count, call.Unix);
        // A clock that was ahead doesn't keep the player waiting.
        since = Math.Min(since, call.Unix);
        var times = (call.Unix - since) / rules.SecondsPerTicket;
        return times * rules.TicketsAtOnce >= rules.Tickets - count
            ? (rules.Tickets, call.Unix)
            : (count + (int)times * rules.TicketsAtOnce, since + times * rules.SecondsPerTicket);
    }

    private void Add(Call call, HqxId player, int tickets)
    {
        var (count, since) = Read(call, player);
        Write(call, player, Math.Min(count + tickets, Math.Max(Rules(call).MostTickets, count)), since);
    }

    private void Write(Call call, HqxId player, int count, long since)
    {
        call.Data.Run($"insert or replace into solo_tickets values ({player.Value}, {count}, {since})");
        call.Last(player, () => call.Push([player], "hqx|energy_update", Show(call, player)));
    }

    private EnergyFetchEnergyResponse Show(Call call, HqxId player)
    {
        var (count, since) = Read(call, player);
        return new()
        {
            Energies = new()
            {
                [EnergyType.SoloSeriesEnergy] = new()
                {
                    Amount = count,
                    EnergyRegenTime = since,
                    EnergyLastUpdate = call.Unix,
                },
            },
        };
    }

    /// <summary>Fills them up.</summary>
    private Reply Buy(Call call)
    {
        if (
            call.Question.ReadObject().TextAt("energy_type").StringEnumOrDefault<EnergyType>()
            != EnergyType.SoloSeriesEnergy
        )
            return Reply.Refuse(400);
        var (count, since) = Read(call, call.Player);
        var missing = Rules(call).Tickets - count;
        var wallet = call.Feature<Wallet>();
        if (
            missing < 1
            || !wallet.Take(
                call,
                call.Player,
                Wallet.Coins,
                missing * Rules(call).CoinsPerTicket,
                Wallet.SourceOf(call, "solo tickets")
            )
        )
            return Reply.Refuse(422);
        Write(call, call.Player, count + missing, since);
        return Reply.With(
            new EnergyRefillEnergyResponse
            {
                UpdatedEnergy = missing,
                EnergyRegenTime = since,
                CoinBalance = wallet.Count(call, call.Player, Wallet.Coins),
            }
        );
    }
}
