/*
 * Checks when players are asked whether they want notices, and what a yes brings them. The first
 * test needs only the rule for the counts, while the others open a game and use the first of the
 * popups. The coins for a yes must come once, even if the request for them is cut off.
 */
using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

public sealed class PromptTest
{
    [Fact]
    public void Players_are_asked_after_some_counts_of_moves_and_then_at_multiples_of_the_last()
    {
        // The counts 40 and 150 are due themselves, and after them the multiples of 150: 300 and
        // 450. So 80 isn't due although it is twice 40, and neither is 0.
        int[] rate = [40, 150];
        Assert.Equal(
            [40, 150, 300, 450],
            Enumerable.Range(0, 500).Where(count => IncentivizedNotificationUIManager.IsDue(rate, count))
        );
        // An empty rate has no last count to take multiples of, and nobody is asked.
        Assert.False(IncentivizedNotificationUIManager.IsDue([], 0));
    }

    [Fact]
    public async Task Nobody_is_asked_where_the_desktop_has_no_notices()
    {
        using TestGame game = new(TestContent.Backend);
        game.Open();
        game.Tap("Guest");
        game.Until(() => game.Stage.Has("NewGame"));
        var asking = ModelRoot.Instance!.Get<IncentivizedNotificationUIManager>();
        // A count at which the question is due. The case with notices shows that it is, so the
        // other can only fail for want of them.
        asking.Model.GameMoveCount = 40;
        foreach (var areThere in (bool[])[true, false])
        {
            game.Stage.Desktop.AreThere = areThere;
            Assert.Equal(areThere, await asking.Popups.First().ShouldShow());
        }
    }

    /// <summary>Without an answer they come by themselves.</summary>
    [Theory]
    [InlineData(Cut.None)]
    [InlineData(Cut.BeforeRequest)]
    public void A_yes_brings_the_promised_coins_once(Cut cut)
    {
        using var expected = new RecordedLog();
        using TestGame game = new(TestContent.Backend);
        game.Open();
        game.Tap("Guest");
        // The first coins must have come before the balance is noted, or they would be mistaken
        // for the promised ones.
        game.Until(() => game.Stage.Has("NewGame") && ModelRoot.Instance!.EconomyManager.CoinBalance > 0);
        var root = ModelRoot.Instance!;
        var coins = root.EconomyManager.CoinBalance;
        // Only the request that grants the coins is cut; all others go through.
        game.NextCut = address => address.EndsWith("packages/grant", StringComparison.Ordinal) ? cut : Cut.None;
        var asking = root.Get<IncentivizedNotificationUIManager>();
        foreach (var promised in (bool[])[true, false])
        {
            // Taken back for the second round, so that the yes has something to allow again.
            root.BriskoPushNotification.AreAllowed = false;
            // The result isn't awaited, since the popup stays open until the tap below answers it.
            _ = asking.Popups.First().Show();
            Assert.Equal(promised, asking.CanUserAcceptOffer);
            game.TapText("Yes, please");
            game.Until(() => root.BriskoPushNotification.AreAllowed && !asking.Model.UserAcceptedDialogWithReward);
            game.NextCut = static _ => Cut.None;
            if (promised)
            {
                game.Until(() => game.Stage.HasText("30 coins are yours."));
                Assert.Contains("sounds/coins", game.Stage.TakeSounds());
                game.Tap("StandardDialog/Primary");
            }
            // The sum is the same in both rounds: the first yes brings the 30 coins and the
            // second, which promises none, adds nothing.
            game.Until(() => root.EconomyManager.CoinBalance == coins + 30);
        }
    }
}
