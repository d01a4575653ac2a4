using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Goals;

/// <summary>
/// Goals, achievements and a season's prizes are claimed on two devices, its pass and its levels bought, over a bad line and
/// with programs that are killed. Whatever the player has is the sum of what he was given, each once, on both devices.
/// </summary>
public sealed class PrizesFaultTest : TwoDevicesTest
{
    private int _kills;

    public PrizesFaultTest()
        : base(
            seed: 11,
            static table => table.AddAllBelowFeatures().AddStore().AddThemes().AddGoals(),
            static app =>
            {
                _ = app.Get<RewardsPassUIManager>();
                var economy = app.Get<EconomyManager>();
                var pass = app.Get<RewardsPassManager>();
                app.Play();
                app.Until(() => economy.HasFetchedPackages.Value && pass.CurrentRewardsPassDooberChallenge is not null);
            }
        ) { }

    private RewardsPassManager Pass => App.Get<RewardsPassManager>();

    [Fact]
    public void Everything_comes_once() => Play(kills: 8);

    [Fact(Explicit = true)]
    public void It_still_does_after_ten_thousand_kills() =>
        Play(int.Parse(Environment.GetEnvironmentVariable("KILLS") ?? "10000"));

    private void Play(int kills)
    {
        while (_kills < kills)
        {
            PlayUntil(Math.Min(_kills + 500, kills));
            AssertNothingIsLost();
        }
    }

    private void PlayUntil(int kills)
    {
        while (_kills < kills)
        {
            Do();
            App.Run(seconds: Chance.NextDouble() * 0.3);
            switch (Chance.Next(6))
            {
                case 0:
                    Devices.Backend.Kill();
                    _kills++;
                    break;
                case 1:
                    Devices.KillApp();
                    _kills++;
                    break;
                case 2:
                    Devices.Switch();
                    break;
            }
        }
    }

    private void AssertNothingIsLost()
    {
        Devices.OverGoodLine(() =>
        {
            for (var device = 0; device < 2; device++)
            {
                Devices.Switch();
                AssertSame();
            }
            Devices.Backend.Do(AssertSum);
        });
        TestContext.Current.TestOutputHelper?.WriteLine($"{_kills} kills");
    }

    private void AssertSame()
    {
        CurrentUserInventoryResponse told = null!;
        RunUntil(() =>
        {
            Devices.Backend.Do(call => told = call.Feature<Wallet>().Read(call, Player));
            return Economy.Model.InventoryVersion == told.InventoryVersion && !Economy.HasSomethingToSend;
        });
        Assert.Equal((told.Coins, told.ClaimableItems!.Count), (Economy.CoinBalance, Economy.ClaimableItemMap.Count));
    }

    private void Do()
    {
        switch (Chance.Next(8))
        {
            case 0 or 1:
                Devices.Backend.Do(PlayMoves);
                break;
            case 2:
                Claim(Economy.UnclaimedPersonalGoalItems());
                break;
            case 3:
                Await(
                    Economy.ExtendedClaimClaimableInventoryItems([
                        .. Economy.UnclaimedAchievements().Select(static item => item.Id),
                    ])
                );
                break;
            case 4 or 5:
                Claim(Pass.Claimables);
                break;
            case 6 when Pass.NextLevelPackage is { } level && Economy.CoinBalance >= level.CoinCost:
                Await(Economy.PurchasePackage(level));
                break;
            case 7 when Pass.IsVipForSale:
                App.PurchaseSheet.Answer = _ => Task.FromResult(Chance.Next(2) > 0);
                Await(Economy.PurchasePackage(Pass.VipPackage!));
                break;
            default:
                // Now and then a day goes by, and with it the goals.
                if (Chance.Next(4) == 0)
                    App.Clock.Advance(TimeSpan.FromHours(20));
                _ = App.Get<ChallengesManager>().FetchPersonalChallenges(ChallengePollType.Debug, force: true);
                _ = Economy.FetchCurrentUserInventory();
                break;
        }
    }

    private void Claim(IEnumerable<ClaimableItemModel> items)
    {
        long[] ids = [.. items.Select(static item => item.Id)];
        if (ids.Length > 0)
            Await(Economy.ClaimClaimableInventoryItems(ids));
    }

    private void PlayMoves(Call call)
    {
        var letters = "ASTRE"[..Chance.Next(2, 6)];
        call.Data.Run(
            $"""
            insert into plays values (
                {Player.Value}, 1001, 1, {call.Unix}, {Chance.Next(
                10,
                60
            )}, {letters}, {letters.Length}, 2, 0, 0, 0, {letters}
            )
            """
        );
        call.Tell(new Achieved(Player, (AchievementFact)Chance.Next(Enum.GetValues<AchievementFact>().Length)));
        // A used helper has all goals looked at.
        var time = $"{call.Unix} {Chance.Next()}";
        call.Feature<Wallet>().Give(call, Player, "lxo2_hindsight_ftue", $"gift {time}");
        call.Feature<Wallet>().Take(call, Player, "hindsight_product", 1, $"use {time}");
    }

    private void AssertSum(Call call)
    {
        var given = call
            .Data.All($"select outcome from gifts where player = {Player.Value}", static row =>
                BackendJson.Read<Granted>((byte[])row[0])!
            )
            .SelectMany(static gift => gift.Products)
            // Boxes have coins of their own.
            .ToLookup(
                static line => line.ProductType == CoinProductType.Coin ? Wallet.Coins : line.ProductIdentifier,
                static line => line.Quantity
            );
        var spent = Number($"select -sum(count) from ledger where product = {Wallet.Coins} and count < 0");
        Assert.Equal(
            given[Wallet.Coins].Sum() - spent,
            Number($"select count from inventory where product = {Wallet.Coins}")
        );
        Assert.Equal(given[Experience.Pages].Sum(), Number($"select pages from experience"));
        var bought = Number($"select count(*) from gifts where package like 'season_level%'");
        var keys = Number($"select sum(keys) from season_keys") - given["season_key"].Sum();
        Assert.InRange(keys, bought, bought * 50);
        Assert.Equal(given["lxo_vip_pass"].Sum(), Number($"select count(*) from season_passes"));
        Assert.Equal(0, Number($"select count(*) from orders where id is not null and answer is null"));

        long Number(FormattableString query) => call.Data.Number(query) ?? 0;
    }
}
