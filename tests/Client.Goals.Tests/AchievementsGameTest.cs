/*
 * Follows achievements from the back end's count to the pages, the book and the level that the
 * player sees. Begin signs in a guest and waits until the levels are known. EnterRoom builds on
 * it: it has the back end record achievements, makes the game fetch them and opens the list on a
 * slowed line. The first test comes there by playing, and the last one by way of a frame in the
 * profile.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class AchievementsGameTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose()
    {
        // The delay is static and would outlast the test, so it is taken back here for whatever
        // runs next.
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Who_has_played_a_while_learns_what_he_has_achieved_and_gets_his_first_levels()
    {
        _game.BeginFirstGame();
        _game.AddEarlierMoves(12, points: 45, "PLANETS,AT", tiles: 7, tripleWords: 1);
        // As if he had never been counted.
        var player = Root.UserManager.CurrentUserId.Value;
        // Removes his counts but leaves his moves, so what he has achieved has to be worked out
        // from these.
        _game.Backend.Do(call => call.Data.Run($"delete from achievement_scores where player = {player}"));
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => Root.EconomyManager.UnclaimedAchievements().Any());
        _game.Stage.Run(4);
        // The first move's own message has to be gone before the unlocking is looked for among the
        // games.
        _game.Until(() => !_game.Stage.Has("FirstMove"));
        // The moves that weren't played here are known with the next start.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        _game.VisitGamesUntil("The reading room is open");
        _game.Tap("AchievementsUnlocked/Screen/Panel/Look");
        _game.Until(() => _game.Stage.Has("WellDone"));
        _game.Until(() =>
            _game.Stage.HasText(
                "Each step brings pages for your book. When it is full, you reach the next level and its prize."
            )
        );
        _game.Stage.Run(1);
        _game.Back();
        _game.Stage.Run(1);
        _game.Tap("AchievementReached/Screen/Panel/Skip");
        _game.Until(() => _game.Stage.Has("AchievementLevelUp/Screen/Panel/Banner"));
        Assert.True(Root.AchievementsManager.PlayerLevel > 1);
    }

    [Fact]
    public void The_next_pages_come_while_the_player_looks_at_the_last_on_a_slow_line()
    {
        EnterRoom(
            secondsAWay: 1.5,
            static (call, player) =>
            {
                call.Tell(new Achieved(player, AchievementFact.Crosswords, 3));
                call.Tell(new Achieved(player, AchievementFact.LongWords, 3));
            },
            static () => Root.EconomyManager.UnclaimedAchievements().Count() == 2
        );
        _game.Until(() => _game.Stage.CanTap("AchievementReached/Screen/Panel/Skip"));
        _game.Stage.Run(4);
        // Each of the two achievements brings 10 pages: the book stands at 10 of 30 after the
        // first and at 20 after the second.
        Assert.Equal("10 / 30", _game.Stage.Text("AchievementReached/Screen/Panel/Book/Count"));
        _game.TapText("Read on");
        _game.Stage.Run(1);
        // It is the last one.
        Assert.True(_game.Stage.Has("AchievementReached") && !_game.Stage.Has("AchievementReached/Screen/Panel/Skip"));
        _game.Stage.Run(2);
        Assert.Equal("20 / 30", _game.Stage.Text("AchievementReached/Screen/Panel/Book/Count"));
    }

    [Fact]
    public void Who_fills_his_book_reads_his_new_level_right_behind_its_last_pages_and_nowhere_before()
    {
        EnterRoom(
            secondsAWay: 0.5,
            static (call, player) =>
            {
                // The gift puts 20 pages into the book, and the 10 of the achievement fill it to
                // 30, which is level 2.
                call.Feature<Wallet>().Give(call, player, "achievement_pages_20", "gift");
                call.Tell(new Achieved(player, AchievementFact.LongWords, 3));
            },
            static () => Root.AchievementsManager.Pages == 20 && Root.EconomyManager.UnclaimedAchievements().Any()
        );
        // With a single achievement there is an Ok and no Skip.
        _game.Until(() => _game.Stage.CanTap("AchievementReached/Screen/Panel/Ok"));
        var isToldEarly = false;
        // Watches all the while for the new level being named anywhere before its own screen is
        // up.
        _game.Stage.Passed += () =>
            isToldEarly |= _game.Stage.HasText("Level 2") && !_game.Stage.Has("AchievementLevelUp");
        // Until the book is full.
        _game.Stage.Run(1.4f);
        _game.TapText("Read on");
        var begin = _game.Clock.GetUtcNow();
        _game.Until(() => _game.Stage.HasText("Level 2!"));
        // Measured on the game's clock from the tap: the level has to follow within 0.6 seconds,
        // although the line takes half a second each way. There is hardly room for asking the back
        // end first.
        Assert.InRange((_game.Clock.GetUtcNow() - begin).TotalSeconds, 0, 0.6);
        Assert.False(isToldEarly);
    }

    [Fact]
    public void A_frame_that_is_still_to_earn_leads_to_its_level_on_the_map()
    {
        Begin();
        Root.NavigationManager.NavigateTo(NavigationRoute.ProfileFrames);
        _game.AwaitAnswers();
        // On a slow line it may be known only now.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        _game.TapText("Midnight");
        _game.Tap("ShowWhere");
        // The way begins with the highest level, and the player is at its other end.
        _game.Tap("AchievementLevel_01/Book");
        _game.Until(() => _game.Stage.HasText("This book opens at level 10."));
        // He has found the room by himself.
        Assert.True(Root.FeatureProgressionManager.HasSeenAchievementsUnlockDialog);
    }

    private void Begin()
    {
        _game.Open();
        _game.Tap("Guest");
        // A highest level above zero shows that the levels have arrived. The panel alone may be
        // there before them.
        _game.Until(() => _game.Stage.Has("GamesPanel") && Root.AchievementsManager.MaxLevel > 0);
    }

    /// <summary>Somebody new comes there once he has achieved something.</summary>
    private void EnterRoom(double secondsAWay, Action<Call, HqxId> achieve, Func<bool> isKnown)
    {
        Begin();
        var player = Root.UserManager.CurrentUserId;
        // Finished before the game fetches, so that the fetch can't miss what was just achieved.
        _game.Backend.Do(call => achieve(call, player)).Finish();
        Root.UserManager.FetchAllUserData();
        Root.EconomyManager.FetchCurrentUserInventory();
        _game.Until(isKnown);
        // Unlocked after the achievements are known, so that the room opens with them in it.
        Root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.Achievements);
        _game.Until(static () => Root.AchievementsManager.IsFeatureUnlocked);
        // The line slows down last. Everything before it runs at full speed, and the delay falls
        // on what the room itself asks for.
        SlowLine.Steady = secondsAWay;
        Root.NavigationManager.NavigateTo(NavigationRoute.AchievementList);
    }
}
