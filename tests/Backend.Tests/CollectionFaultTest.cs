/*
 * Plays rounds in which a phone and a tablet of one player send the same unlock and swap requests
 * at once over a faulty line, then compares the balances with what the items cost. A round uses
 * one collection run: tokens are given, items unlocked, the clock moved to the end of the run, and
 * the rest swapped for coins. Balances are compared after Settle, when the line is empty, since a
 * late duplicate could still change them. The random choices start from fixed seeds.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>
/// Two devices of one player spend the same tokens, and swap what is left, on a bad line and with a back end that is killed
/// again and again.
/// </summary>
public sealed class CollectionFaultTest : IDisposable
{
    private const int RoundsBetweenKills = 5;

    private readonly ManualTime _time = new();
    private readonly MortalBackend _backend;
    private readonly Random _chance = new(5);
    private HqxId _ann;

    public CollectionFaultTest() => _backend = new MortalBackend(_time);

    [Fact]
    public Task Each_token_is_spent_once() => Play(rounds: 10);

    /// <summary>Each round has up to nine.</summary>
    [Fact(Explicit = true)]
    public Task So_it_is_in_10_000_wishes() => Play(rounds: 1200);

    public void Dispose() => _backend.Dispose();

    private async Task Play(int rounds)
    {
        await using var line = await BadLine.Start(() => _backend.Address, seed: 3);
        line.Badness = 0;
        using var phone = new Phone(line.Address);
        using var tablet = new Phone(line.Address);
        _ann = new HqxId(await phone.Play());
        for (var round = 0; round < rounds; round++)
        {
            var run = CollectionRun.Of(_time.GetUtcNow());
            // From 10 to 190, as the upper bound of Next is exclusive. It must be a multiple of
            // ten, because the tokens are given in packages of ten below.
            var tokens = 10 * _chance.Next(1, 20);
            var items = new List<(string Product, int Cost)>();
            _backend.Do(call =>
            {
                // As if the player had never had them.
                foreach (var item in Collections.ItemsOf(call, run))
                {
                    call.Data.Run($"delete from inventory where player = {_ann.Value} and product = {item.Product}");
                    call.Data.Run($"delete from tile_styles where player = {_ann.Value} and style = {item.Product}");
                    // Items without a price are taken from the player too, but are not listed, as
                    // they are not bought by request.
                    if (item.Cost > 0)
                        items.Add((item.Product, item.Cost));
                }
                for (var i = 0; i < tokens / 10; i++)
                    call.Feature<Wallet>().Give(call, _ann, "season_tokens_10", $"{run.Id} {i}");
            });
            // This runs while the line is still faultless. The tablet then takes over the phone's
            // session, which makes the two devices one player.
            await phone.Return();
            tablet.Client.SetSession(phone.Client.Session!);
            line.Badness = 0.3;
            await Task.WhenAll(Unlock(phone), Unlock(tablet));
            await Settle();
            var owned = items.Where(item => Count(item.Product) > 0).ToList();
            Assert.NotEmpty(owned);
            Assert.Equal(tokens - owned.Sum(static item => item.Cost), Count(run.Token));

            // Lands exactly on the end of the run, when swapping becomes possible and after which
            // the next round gets another run.
            _time.Advance(run.End - _time.GetUtcNow());
            await phone.Return();
            tablet.Client.SetSession(phone.Client.Session!);
            var (left, coins) = (Count(run.Token), Count(Wallet.Coins));
            line.Badness = 0.3;
            await Task.WhenAll(Swap(phone), Swap(tablet));
            await Settle();
            // The rest is swapped only if every priced item is owned. If they cost 140 in all, 190
            // tokens leave 50, which become 50 coins; with 140 nothing is left to swap, and with
            // fewer the rest stays as tokens.
            var isSwapped = owned.Count == items.Count && left > 0;
            Assert.Equal(isSwapped ? (0, coins + left) : (left, coins), (Count(run.Token), Count(Wallet.Coins)));

            async Task Unlock(Phone device)
            {
                // Each device draws its own order before its first await, so the two compete for
                // different items with the same tokens.
                foreach (var (product, _) in items.OrderBy(_ => _chance.Next()).ToList())
                    await device.Insist(
                        WebMethod.Post,
                        "hqx/collections/unlock_item",
                        new { collection_id = $"{run.Id}", item_id = product }
                    );
            }

            Task Swap(Phone device) =>
                device.Insist(
                    WebMethod.Post,
                    "hqx/collections/convert_tokens",
                    new { collection_id = $"{run.Id}", conversions = new[] { new { tokens = left, type = "coins" } } }
                );
        }
        // Without a single fault the rounds would have proved nothing about a bad line.
        Assert.NotEqual(0, line.Faults);

        // What was sent twice may still be under way.
        async Task Settle()
        {
            // About one settling in five kills the back end, and does so before the line is
            // emptied, so that requests may still be under way.
            if (_chance.Next(RoundsBetweenKills) == 0)
                _backend.Kill();
            line.Badness = 0;
            while (!line.IsEmpty)
                await Task.Yield();
        }
    }

    /// <summary>As the ledger says; what is kept elsewhere, as its keeper says.</summary>
    private int Count(string product)
    {
        var count = 0;
        _backend.Do(call =>
        {
            // The sum is null when the ledger has no rows for the product, and counts as 0 below.
            var had = call.Data.Number(
                $"select sum(count) from ledger where player = {_ann.Value} and product = {product}"
            );
            // Coins and collection tokens must agree with the ledger. For other products a
            // finished tile style counts as one owned item, whatever the wallet says.
            count = call.Feature<Wallet>().Count(call, _ann, product);
            if (product is Wallet.Coins || CollectionRun.OfToken(product) is not null)
                Assert.Equal((int)(had ?? 0), count);
            else if (TileStyles.FinishedAt(call, _ann, product) > 0)
                count = 1;
        });
        return count;
    }
}
