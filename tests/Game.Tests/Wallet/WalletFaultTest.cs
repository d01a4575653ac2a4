using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>One player with two devices, a bad line, and programs that are killed again and again.</summary>
public sealed class WalletFaultTest : IDisposable
{
    private const string Helper = EconomyManager.StoreHindsightProductId;
    private const string Gift = "lxo2_hindsight_ftue";

    private readonly RecordedLog _log = new();
    private readonly Random _chance = new(5);
    private readonly FaultyDevices _devices = new(
        static table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.AddPlayers();
            table.AddGames();
            table.AddExperiments();
            table.AddRemoteStorage();
            table.AddSettings();
            table.AddTileStyles();
            table.AddWallet();
        },
        seed: 3,
        static app =>
        {
            var economy = app.Get<EconomyManager>();
            app.Play();
            app.Until(() => economy.HasFetchedPackages.Value);
        }
    );
    private readonly HqxId _player;
    private int _uses;

    public WalletFaultTest()
    {
        _devices.Play();
        _player = App.Get<LoginManager>().HqxId;
        _devices.AddDeviceOfPlayer();
        Assert.Equal(_player, App.Get<LoginManager>().HqxId);
    }

    private TestApp App => _devices.App;

    private EconomyManager Economy => App.Get<EconomyManager>();

    public void Dispose()
    {
        _devices.Dispose();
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
            App.Run(seconds: _chance.NextDouble());
            if (_chance.Next(20) == 0)
                _devices.Backend.Kill();
            if (_chance.Next(20) == 0)
                _devices.KillApp();
            if (_chance.Next(20) == 0)
                _devices.Switch();
        }
        _devices.Line.Badness = 0;
        for (var device = 0; device < 2; device++)
        {
            Settle();
            _devices.Switch();
        }
        for (var device = 0; device < 2; device++)
        {
            AssertAgreed();
            _devices.Switch();
        }
        _devices.Backend.Do(AssertCountedOnce);
    }

    private void Do(int step)
    {
        switch (_chance.Next(8))
        {
            case 0:
                Await(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1")));
                break;
            case 1:
                App.PurchaseSheet.Answer = _ => Task.FromResult(_chance.Next(4) > 0);
                Await(Economy.PurchasePackage(Economy.GetPackageModel("com.brisko.lexa3.coin.100")));
                break;
            case 2:
                // Whoever gives may ask for it again.
                var source = $"goal {_chance.Next(step + 1)}";
                _devices.Backend.Do(call =>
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
                App.IsOnline.Value = _chance.Next(3) > 0;
                break;
            default:
                // The other device may have used the last one, and then this use wouldn't count.
                _devices.Backend.Do(call => call.Feature<Wallet>().Give(call, _player, Gift, $"step {step}"));
                var use = new UseInventoryItemParams { ProductIdentifier = Helper };
                if (App.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, use)))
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
        App.Until(() =>
        {
            App.Run(seconds: 0.1);
            return condition();
        });

    private void AssertAgreed()
    {
        CurrentUserInventoryResponse told = null!;
        RunUntil(() =>
        {
            _devices.Backend.Do(call => told = call.Feature<Wallet>().Read(call, _player));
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

    private void Settle()
    {
        App.IsOnline.Value = true;
        RunUntil(() => !Economy.HasSomethingToSend && !IsOwed());
    }

    /// <summary>Whether the player has paid for something that he hasn't got.</summary>
    private bool IsOwed()
    {
        var owed = 0L;
        _devices.Backend.Do(call =>
            owed = call.Data.Number($"select count(*) from orders where id is not null and answer is null") ?? 0
        );
        return owed > 0;
    }
}
