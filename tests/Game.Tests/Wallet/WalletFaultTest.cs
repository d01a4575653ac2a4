using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

/// <summary>One player with two devices, a bad line, and programs that are killed again and again.</summary>
public sealed class WalletFaultTest : TwoDevicesTest
{
    private const string Helper = EconomyManager.StoreHindsightProductId;
    private const string Gift = "lxo2_hindsight_ftue";

    private int _uses;

    public WalletFaultTest()
        : base(
            seed: 5,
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
            static app =>
            {
                var economy = app.Get<EconomyManager>();
                app.Play();
                app.Until(() => economy.HasFetchedPackages.Value);
            }
        ) { }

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
            App.Run(seconds: Chance.NextDouble());
            if (Chance.Next(20) == 0)
                Devices.Backend.Kill();
            if (Chance.Next(20) == 0)
                Devices.KillApp();
            if (Chance.Next(20) == 0)
                Devices.Switch();
        }
        Devices.Line.Badness = 0;
        for (var device = 0; device < 2; device++)
        {
            Settle();
            Devices.Switch();
        }
        for (var device = 0; device < 2; device++)
        {
            AssertAgreed();
            Devices.Switch();
        }
        Devices.Backend.Do(AssertCountedOnce);
    }

    private void Do(int step)
    {
        switch (Chance.Next(8))
        {
            case 0:
                Await(Economy.PurchasePackage(Economy.GetPackageModel("lxo2_hindsight_1")));
                break;
            case 1:
                App.PurchaseSheet.Answer = _ => Task.FromResult(Chance.Next(4) > 0);
                Await(Economy.PurchasePackage(Economy.GetPackageModel("com.brisko.lexa3.coin.100")));
                break;
            case 2:
                // Whoever gives may ask for it again.
                var source = $"goal {Chance.Next(step + 1)}";
                Devices.Backend.Do(call =>
                    call.Feature<Wallet>()
                        .AddClaimable(call, Player, Gift, source, new() { ClaimType = new(ClaimType.PersonalGoals) })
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
                App.IsOnline.Value = Chance.Next(3) > 0;
                break;
            default:
                // The other device may have used the last one, and then this use wouldn't count.
                Devices.Backend.Do(call => call.Feature<Wallet>().Give(call, Player, Gift, $"step {step}"));
                var use = new UseInventoryItemParams { ProductIdentifier = Helper };
                if (App.Wait(Economy.UseInventoryItem(queueIfNoNetwork: true, locallyDecrement: true, use)))
                    _uses++;
                break;
        }
    }

    private void AssertAgreed()
    {
        CurrentUserInventoryResponse told = null!;
        RunUntil(() =>
        {
            Devices.Backend.Do(call => told = call.Feature<Wallet>().Read(call, Player));
            return Economy.Model.InventoryVersion == told.InventoryVersion;
        });
        Assert.Equal(told.Coins, Economy.CoinBalance);
        Assert.Equal(told.ClaimableItems!.Count, Economy.ClaimableItemMap.Count);
        foreach (var (product, item) in told.InventoryItems!)
            Assert.Equal((product, item.Uses), (product, Economy.GetRemainingUses(product)));
    }

    private void AssertCountedOnce(Call call)
    {
        Assert.Null(Ledger.FindMiscount(call));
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
        Devices.Backend.Do(call =>
            owed = call.Data.Number($"select count(*) from orders where id is not null and answer is null") ?? 0
        );
        return owed > 0;
    }
}
