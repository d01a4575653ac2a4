/*
 * Buys coin packs for two players on one device over a bad line, while app and backend are killed
 * at random, and then checks that payments and coins agree. Play drives the Buyer lives and this
 * class is their purchase sheet, so it knows what was confirmed and by whom. After the random
 * rounds the line is made good and both players log in until none of their orders is open. Only
 * then are orders, wallets and written texts compared.
 */
using System.Buffers;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

/// <summary>Two players on one device buy for money, while everything fails and is killed.</summary>
public sealed class PurchaseFaultTest : IPurchaseSheet, IDisposable
{
    private const int LooksBetweenLogins = 2000;

    private static readonly string[] Packs =
    [
        "com.brisko.lexa3.coin.100",
        "com.brisko.lexa3.coin.550",
        "com.brisko.lexa3.coin.1200",
    ];

    /// <summary>
    /// Folder and preferences are handed to each Buyer in turn, so they are what a new life finds
    /// of the one before.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;
    private readonly InMemoryPreferences _preferences = new();
    private readonly RecordedLog _log = new();
    /// <summary>
    /// The same seed gives the same sequence of draws; SEED chooses another one.
    /// </summary>
    private readonly Random _chance = new(int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "3"));
    private readonly MortalBackend _backend = new();
    /// <summary>
    /// Sets the upper bound for orders: nobody may have paid for a pack more often than he
    /// confirmed it.
    /// </summary>
    private readonly List<(long Player, string Product)> _confirmed = [];
    private HqxId _player;
    private int _asked;
    private bool _isSure;

    /// <summary>
    /// Two hundred seconds pass on this clock for each real one, which keeps long waits short.
    /// </summary>
    public PurchaseFaultTest() => TimeUtil.Clock = new FastTime(200);

    [Fact]
    public Task Who_has_paid_gets_it_once() => Play(rounds: 12);

    [Fact(Explicit = true)]
    public Task Who_has_paid_gets_it_once_in_10_000_kills() =>
        Play(int.Parse(Environment.GetEnvironmentVariable("ROUNDS") ?? "10000"));

    Task<bool> IPurchaseSheet.Confirm(string productId, string price)
    {
        // Counts refusals too, since Play only needs to know that the sheet was shown. Next(5)
        // gives 0 to 4, so four of five are confirmed, until _isSure makes it certain.
        _asked++;
        var isConfirmed = _isSure || _chance.Next(5) > 0;
        if (isConfirmed)
            _confirmed.Add((_player.Value, productId));
        return Task.FromResult(isConfirmed);
    }

    public void Dispose()
    {
        _backend.Dispose();
        _log.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private async Task Play(int rounds)
    {
        await using var line = await BadLine.Start(() => _backend.Address, seed: 5);
        var players = new List<(HqxId Id, ServiceSession Session)>();
        for (var i = 0; i < 2; i++)
        {
            using var phone = new Phone(_backend.Address);
            players.Add((new HqxId(await phone.Play()), phone.Client.Session!));
        }
        var life = Begin(line, players[0]);
        for (var round = 0; round < rounds; round++)
        {
            var asked = _asked;
            var purchase = life.Buy(Packs[_chance.Next(Packs.Length)]);
            // Waits until the sheet has been shown or the purchase has ended without it. The 0 to
            // 399 further steps then let the blow fall at a different point each round.
            await life.Run(() => purchase.IsCompleted || _asked > asked);
            var steps = _chance.Next(400);
            await life.Run(() => steps-- <= 0);
            // A draw of 3 does nothing, so the same life goes on to the next purchase.
            switch (_chance.Next(4))
            {
                case 0:
                    life.Dispose();
                    life = Begin(line, players[_chance.Next(2)]);
                    break;
                case 1:
                    _backend.Kill();
                    break;
                case 2:
                    var next = players[_chance.Next(2)];
                    // Must agree with the session being logged in, because Confirm books the wish
                    // on _player.
                    _player = next.Id;
                    life.LogIn(next.Session);
                    break;
            }
        }
        life.Dispose();

        (line.Badness, _isSure) = (0, true);
        foreach (var player in players)
        {
            using var last = Begin(line, player);
            var purchase = last.Buy(Packs[0]);
            await last.Run(() => purchase.IsCompleted && line.IsEmpty);
            // What an earlier life had sent may still arrive, and is found at the next login.
            var looks = 0;
            await last.Run(() =>
            {
                // Logs in at looks 0, 2000, 4000 and so on, which leaves time between two logins
                // for the restore to work.
                if (looks++ % LooksBetweenLogins == 0)
                    last.LogIn(player.Session);
                return IsAllFinished(player.Id);
            });
        }
        AssertPaidAndGranted(players.ConvertAll(player => player.Id));
        AssertNoSecrets();
    }

    private Buyer Begin(BadLine line, (HqxId Id, ServiceSession Session) player)
    {
        _player = player.Id;
        return new Buyer(line.Address, _folder, _preferences, this, player.Session);
    }

    /// <summary>
    /// Counts orders that have an id. Each pair of player and product must occur at least once and
    /// no more often than it was confirmed. The coins are the last part of the product name, so two
    /// packs of 100 and one of 550 require a wallet of 750.
    /// </summary>
    private void AssertPaidAndGranted(List<HqxId> players) =>
        _backend.Living.Do(call =>
        {
            var orders = call.Data.All($"select player, product from orders where id is not null", row =>
                (Player: row.GetInt64(0), Product: row.GetString(1))
            );
            Assert.NotEmpty(orders);
            Assert.All(orders.CountBy(order => order), paid =>
                Assert.InRange(paid.Value, 1, _confirmed.Count(wish => wish == paid.Key))
            );
            foreach (var player in players)
                Assert.Equal(
                    orders
                        .Where(order => order.Player == player.Value)
                        .Sum(order => int.Parse(order.Product.Split('.')[^1])),
                    call.Feature<Wallet>().Count(call, player, Wallet.Coins)
                );
        });

    /// <summary>
    /// Gathers the signatures and tokens of the orders and looks for them in the log, the
    /// preferences and the files of the folder.
    /// </summary>
    private void AssertNoSecrets()
    {
        List<string> secrets = [];
        _backend.Living.Do(call =>
            secrets = call.Data.All(
                $"select signature from orders where id is not null union all select token from orders where id is not null",
                row => row.GetString(0)
            )
        );
        var written = string.Join(
            '\n',
            [
                .. _log.Texts,
                _preferences.GetString("passthrough_data_repository"),
                .. Directory.GetFiles(_folder, "*", SearchOption.AllDirectories).Select(File.ReadAllText),
            ]
        );
        // With no secrets at all the search below would find nothing and prove nothing.
        Assert.NotEmpty(secrets);
        Assert.False(written.AsSpan().ContainsAny(SearchValues.Create([.. secrets], StringComparison.Ordinal)));
    }

    /// <summary>
    /// Number gives null when no row matches, so a player without any open order, or without
    /// orders, counts as finished.
    /// </summary>
    private bool IsAllFinished(HqxId player)
    {
        var isFinished = false;
        _backend.Living.Do(call =>
            isFinished =
                call.Data.Number(
                    $"select 1 from orders where player = {player.Value} and id is not null and not is_finished limit 1"
                ) == null
        );
        return isFinished;
    }
}
