using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>One player with two devices, a bad line, and programs that are killed again and again.</summary>
public sealed class WalletFaultTest : IAsyncLifetime
{
    private const string Helper = EconomyManager.StoreHindsightProductId;
    private const string Gift = "lxo2_hindsight_ftue";
    private const string StoredAccounts = "brisko_accounts_v2_7";

    private readonly RecordedLog _log = new();
    private readonly Random _chance = new(5);
    private Tests.BadLine _line = null!;
    private MortalBackend _backend = null!;
    private TestApp _app = null!;
    private TestApp _other = null!;
    private HqxId _player;
    private int _uses;

    private EconomyManager Economy => _app.Get<EconomyManager>();

    public async ValueTask InitializeAsync()
    {
        _line = await Tests.BadLine.Start(() => _backend.Address, seed: 3);
        _app = new TestApp(
            static table =>
            {
                table.AddLinks();
                table.AddLogin();
                table.AddPlayers();
                table.AddGames();
                table.AddExperiments();
                table.AddWallet();
            },
            address: _line.Address
        );
        _backend = new MortalBackend(_app.Clock);
        _player = Start();
        _other = _app;
        _app = _app.Restart(onNewDevice: true);
        _app.Preferences.SetString(StoredAccounts, _other.Preferences.GetString(StoredAccounts, ""));
        Assert.Equal(_player, Start());
    }

    public async ValueTask DisposeAsync()
    {
        _app.Dispose();
        _backend.Dispose();
        await _line.DisposeAsync();
        _log.Dispose();
    }

    [Fact]
    public void Coins_and_helpers_agree_to_the_last_one() => Play(steps: 60);

    /// <summary>Takes half an hour.</summary>
    [Fact(Explicit = true)]
    public void They_still_do_after_100_000_steps() => Play(steps: 100_000);

    private void Play(int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            Do(step);
            _app.Run(seconds: _chance.NextDouble());
            if (_chance.Next(20) == 0)
                _backend.Kill();
            if (_chance.Next(20) == 0)
                Kill();
            if (_chance.Next(20) == 0)
                SwitchDevices();
        }
        _line.Badness = 0;
        for (var device = 0; device < 2; device++)
        {
            Settle();
            SwitchDevices();
        }
        for (var device = 0; device < 2; device++)
        {
            AssertAgreed();
            SwitchDevices();
        }
        _backend.Do(AssertCountedOnce);
    }

    private void Do(int step)
    {
        switch (_chance.Next(8))
        {
            case 0:
                Await(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1")));
                break;
            case 1:
                _app.PurchaseSheet.Answer = _ => Task.FromResult(_chance.Next(4) > 0);
                Await(Economy.PurchasePackage(Economy.GetPackageModel("com.brisko.lexa3.coin.100")));
                break;
            case 2:
                // Whoever gives may ask for it again.
                var source = $"goal {_chance.Next(step + 1)}";
                _backend.Do(call =>
                    call.Feature<Wallet>()
                        .AddClaimable(call, _player, Gift, source, new() { ClaimType = new(ClaimType.PersonalGoals) })
                );
                break;
            case 3:
                Await(
                    Economy.ClaimClaimableInventoryItems([
                        .. Economy.UnclaimedPersonalGoalItems().Select(item => item.Id),
                    ])
                );
                break;
            case 4:
                _ = Economy.FetchCurrentUserInventory();
                break;
            case 5:
                _app.IsOnline.Value = _chance.Next(3) > 0;
                break;
            default:
                // The other device may have used the last one, and then this use wouldn't count.
                _backend.Do(call => call.Feature<Wallet>().Give(call, _player, Gift, $"step {step}"));
                var use = new UseInventoryItemParams { ProductIdentifier = Helper };
                if (_app.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, use)))
                    _uses++;
                break;
        }
    }

    /// <summary>Or goes on, so that the next thing happens at the same time.</summary>
    private void Await(Task task)
    {
        if (_chance.Next(3) > 0)
            RunUntil(() => task.IsCompleted);
    }

    private void RunUntil(Func<bool> condition) =>
        _app.Until(() =>
        {
            _app.Run(seconds: 0.1);
            return condition();
        });

    private void AssertAgreed()
    {
        CurrentUserInventoryResponse told = null!;
        RunUntil(() =>
        {
            _backend.Do(call => told = call.Feature<Wallet>().Read(call, _player));
            return Economy.Model.InventoryVersion == told.InventoryVersion;
        });
        Assert.Equal(told.Coins, Economy.CoinBalance);
        Assert.Equal(told.ClaimableItems!.Count, Economy.UnclaimedPersonalGoalItems().Count());
        foreach (var (product, item) in told.InventoryItems!)
            Assert.Equal((product, item.Uses), (product, Economy.GetRemainingUses(product)));
    }

    private void AssertCountedOnce(Call call)
    {
        Assert.Null(
            call.Data.Text(
                $"""
                select product from inventory where count <> (select sum(count) from ledger where ledger.product = inventory.product)
                """
            )
        );
        Assert.Null(call.Data.Text($"select source from ledger group by player, source, product having count(*) > 1"));
        Assert.Equal(_uses, call.Data.Number($"select count(*) from ledger where product = {Helper} and count < 0"));
        Assert.Equal(
            call.Data.Number($"select 100 * count(*) from orders where id is not null"),
            call.Data.Number(
                $"select ifnull(sum(count), 0) from ledger where product = {Wallet.Coins} and source like 'order %'"
            )
        );
    }

    /// <summary>Nothing is stored on the way out.</summary>
    private void Kill()
    {
        _app.Storage.Failure = new IOException("The app was killed.");
        _app = _app.Restart();
        _app.Storage.Failure = null;
        Start();
    }

    private void SwitchDevices()
    {
        var device = _other;
        _other = _app;
        _app = _app.RestartOn(device);
        Start();
    }

    private HqxId Start()
    {
        var badness = _line.Badness;
        _line.Badness = 0;
        _ = Economy;
        var player = _app.Play();
        _app.Until(() => Economy.HasFetchedPackages.Value);
        _line.Badness = badness;
        return player;
    }

    private void Settle()
    {
        _app.IsOnline.Value = true;
        RunUntil(() => !Economy.HasSomethingToSend && !IsOwed());
    }

    /// <summary>Whether the player has paid for something that he hasn't got.</summary>
    private bool IsOwed()
    {
        var owed = 0L;
        _backend.Do(call =>
            owed = call.Data.Number($"select count(*) from orders where id is not null and answer is null") ?? 0
        );
        return owed > 0;
    }
}
