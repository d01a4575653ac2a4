using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>What achievements bring in the reading room.</summary>
internal static class AchievementDeeds
{
    private const string Room = "Buttons/BarButton_01";

    public static readonly Deed[] All =
    [
        new("an achievement's pages", FindAchievement, Deeds.Tap(Room), (Belonging.Pages, 10)),
        new(
            "a level's frame",
            ReachLevel,
            Deeds.Tap("AchievementLevelUp/Screen/Panel/Take"),
            (Belonging.Boxes, -1),
            (Belonging.Frames, 1)
        ),
    ];

    private static ModelRoot Root => ModelRoot.Instance!;

    private static void FindAchievement(TestGame game) =>
        ComeToReadingRoom(
            game,
            static (call, player) => call.Tell(new Achieved(player, AchievementFact.Crosswords, 3)),
            static () => Root.EconomyManager.UnclaimedAchievements().Any()
        );

    private static void ReachLevel(TestGame game)
    {
        ComeToReadingRoom(
            game,
            static (call, player) => call.Feature<Wallet>().Give(call, player, "achievement_pages_30", "gift"),
            static () => Root.EconomyManager.UnclaimedAchievementRewardsItems().Any()
        );
        game.Tap(Room);
        game.Until(() => game.Stage.Has("AchievementLevelUp/Screen/Panel/Take"));
    }

    private static void ComeToReadingRoom(TestGame game, Action<Call, HqxId> give, Func<bool> isKnown)
    {
        Deeds.Begin(game);
        game.Until(static () => Root.AchievementsManager.MaxLevel > 0);
        var player = Root.UserManager.CurrentUserId;
        game.Backend.Do(call => give(call, player)).Finish();
        Root.EconomyManager.FetchCurrentUserInventory();
        game.Until(isKnown);
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        game.Until(static () => Root.AchievementsManager.IsFeatureUnlocked);
    }
}
