/*
 * Tests mystery boxes from the moment the back end grants them to the rewards they yield. Add puts
 * a claimable straight into the player's wallet on the back end, and Fetch then makes the app load
 * it; without Fetch the app doesn't know of the box. The constructor leaves a player in the game
 * with packages and coins loaded, and the tests go on from there through the Boxes and Economy
 * properties, which follow _app across a restart.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class MysteryBoxManagerTest : IDisposable
{
    private const string Box = "mystery_box_week_gold";

    private readonly RecordedLog _log = new();
    private readonly HqxId _player;
    private TestApp _app = new(static table => table.AddAllBelowFeatures());

    public MysteryBoxManagerTest()
    {
        // The manager has to exist before play begins. The wait below then ensures that a balance
        // read by a test is the loaded one, not a zero that rises later by itself.
        _app.Get<MysteryBoxManager>();
        _player = _app.Play();
        _app.Until(() => Economy.HasFetchedPackages.Value && Economy.CoinBalance > 0);
    }

    private EconomyManager Economy => _app.Get<EconomyManager>();

    private MysteryBoxManager Boxes => _app.Get<MysteryBoxManager>();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_box_waits_until_it_is_opened_and_remembers_that_it_was_seen()
    {
        Add(Box, "1", ClaimType.PersonalGoals);
        Add(Box, "2", ClaimType.DailyGoal);
        // This package is no mystery box, so three claimables count as two boxes.
        Add("lxo2_hindsight_1", "3", ClaimType.DailyGoal);
        Fetch();
        Assert.Equal(2, Boxes.GetUnclaimedMysteryBoxes().Count());
        var id = Boxes.GetUnclaimedMysteryBoxes(ClaimType.DailyGoal, packageIds: [Box]).Single().Id;
        Boxes.MarkMysteryBoxAsAcknowledged(id);
        // Gives the acknowledgement time to be stored before the app ends.
        _app.Run(seconds: 6);
        _app = _app.Restart();
        // It must be the same player again, since the boxes belong to the account.
        Assert.Equal(_player, _app.Play());
        _app.Until(() => Boxes.IsInitialized.Value);
        Assert.Equal(id, Boxes.GetUnclaimedMysteryBoxes(isAcknowledged: true).Single().Id);

        _app.Wait(Boxes.Claim([id]));
        Assert.Equal([ClaimType.PersonalGoals], Boxes.GetUnclaimedMysteryBoxes().Select(TypeOf));
    }

    /// <summary>
    /// With lost = 1 the first claim is cut, the counter drops to 0 and the second try gets its
    /// answer. With 100 the second try is cut as well, and Claim gives null instead of trying on.
    /// </summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(100, false)]
    public void An_answer_that_is_lost_is_asked_for_once_more(int lost, bool comes)
    {
        var before = Economy.CoinBalance;
        var id = Add(Box, "1", ClaimType.DailyGoal);
        Fetch();
        // The URL is tested first, so other requests don't use up the counter.
        _app.Connection.NextCut = url =>
            url.Contains("inventory_items/claim", StringComparison.Ordinal) && lost-- > 0 ? Cut.BeforeAnswer : Cut.None;
        var rewards = _app.Wait(Boxes.Claim([id]));
        Assert.Equal(comes, rewards is not null);
        if (rewards is null)
            return;
        // The back end may have carried out the claim whose answer was lost. The balance must
        // still rise by exactly one grant, not two.
        var coins = Assert.Single(rewards.NormalRewards, one => Economy.IsProductCoinType(one.ProductIdentifier));
        Assert.Equal(coins.GrantedCount, Economy.CoinBalance - before);
    }

    [Fact]
    public void What_a_box_may_hold_is_known_beforehand()
    {
        var experiment = _app.Get<ExvoManager>().GetOptimization(ExvoOptimizations.RewardedLeaderboard);
        Assert.Equal(
            [(PreviewItemType.Coin, 10, 20), (PreviewItemType.PowerUp, 1, 2), (PreviewItemType.CustomTile, 0, 2)],
            Boxes
                .GetRollPreviewDataForMysteryBoxPackageId(Box, experiment)!
                .Select(one => (one.Name.Value, one.Min, one.Max))
        );
        // The two empty outcomes differ: a package that is no box gives an empty list, while a
        // missing experiment gives null.
        Assert.Empty(Boxes.GetRollPreviewDataForMysteryBoxPackageId("lxo2_hindsight_1", experiment)!);
        Assert.Null(Boxes.GetRollPreviewDataForMysteryBoxPackageId(Box, null));
    }

    /// <summary>
    /// Coins add up to 5 + 2147483647, which is beyond int, so the sum stops at int.MaxValue
    /// instead of turning negative. The text "abc", the count -3, the empty product name and the
    /// badge yield nothing, and the last response is skipped whole because it has no Data.
    /// </summary>
    [Fact]
    public void Rewards_are_added_up_by_product_and_nonsense_is_left_out()
    {
        var rewards = _app.Get<RewardsManager>()
            .GenerateMysteryBoxRewardsData([
                Claimed(
                    ("mystery_box_coin", "5"),
                    ("hindsight_product", "abc"),
                    ("tile_swap_plus_timed_powerup", "60")
                ),
                Claimed(("mystery_box_coin", "2147483647"), ("badge", "1"), ("tile_swap_plus", "-3"), ("", "7")),
                new ClaimableItemResponse { Package = new() { ["tile_swap_plus"] = "1" } },
            ]);
        Assert.Equal(
            [("mystery_box_coin", int.MaxValue), ("tile_swap_plus_timed_powerup", 60)],
            rewards
                .NormalRewards.Concat(rewards.SpecialRewards)
                .Select(one => (one.ProductIdentifier, one.GrantedCount))
        );
    }

    /// <summary>
    /// Sets an empty Data so that the response counts as claimed. A product may occur once per
    /// call, since ToDictionary throws on a repeated key.
    /// </summary>
    private static ClaimableItemResponse Claimed(params (string Product, string Count)[] lines) =>
        new() { Data = new(), Package = lines.ToDictionary(line => line.Product, line => line.Count) };

    private static ClaimType TypeOf(MysteryBoxModel box) => box.Claimable.Data.ClaimType.Value;

    private void Fetch() => _app.Wait(Economy.FetchCurrentUserInventory().ContinueWith(_ => true));

    /// <summary>
    /// The id is assigned inside the callback and returned right after, which relies on Do having
    /// run it by then.
    /// </summary>
    private long Add(string package, string source, ClaimType type)
    {
        long id = 0;
        _app.Backend.Do(call =>
            id = call.Feature<Wallet>().AddClaimable(call, _player, package, source, new() { ClaimType = new(type) })
        );
        return id;
    }
}
