/*
 * Leads a simulated player through the game's screens so that TimedFrames can note which frames
 * belong to which activity. Begin signs in as a guest and opens the features, and Go then walks a
 * short or a long tour, so Begin has to come first. The steps go through Do, which names the
 * activity, performs it and lets the stage run on for some seconds. ComeHome leads back to the
 * home page between activities, so that each starts from the same place.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Tests;
using Lexaloo.Ui;

namespace Lexaloo.Bench;

/// <summary>The ways that players go most, each with its name for the frames on it.</summary>
internal sealed class Tour(TestGame game, TimedFrames frames)
{
    /// <summary>A season and a solo ladder run then.</summary>
    public static readonly DateTimeOffset Day = new(2026, 12, 21, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Begin overrides these, waits until all are unlocked and names them in one event; a feature
    /// that isn't listed isn't opened by it.
    /// </summary>
    private static readonly MilestoneFeatureNames[] Features =
    [
        MilestoneFeatureNames.Clubs,
        MilestoneFeatureNames.RewardsPass,
        MilestoneFeatureNames.Leaderboards,
        MilestoneFeatureNames.DedidAdozav,
        MilestoneFeatureNames.DoziRodo,
        MilestoneFeatureNames.VadevIdeve,
    ];

    private static readonly string[] Tabs =
    [
        "FriendsHomeTab",
        "EventsHomeTab",
        "ClubsHomeTab",
        "StandingsHomeTab",
        "StoreHomeTab",
        "GamesHomeTab",
    ];

    private static readonly NavigationRoute[] MostVisited =
    [
        NavigationRoute.MyProfile,
        NavigationRoute.RewardsPass,
        NavigationRoute.Inbox,
        NavigationRoute.CreateGame,
    ];

    /// <summary>
    /// Goes up with each call of TakePrizes, so that the names given with the gifts differ: "keys
    /// 1" and "box 1" at first, then "keys 2" and "box 2".
    /// </summary>
    private int _prizes;

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>A guest comes, for whom everything is open as for who has played for weeks.</summary>
    public void Begin()
    {
        game.Tap("Guest");
        game.Until(static () => Root.FtueFlagManager.FlagDataReady.Value && Root.EconomyManager.CoinBalance > 0);
        foreach (var feature in Features)
            Root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        game.Until(static () => Features.All(Root.FeatureProgressionManager.IsFeatureUnlocked));
        // Sent only once the overrides hold, so that whoever hears the event finds the features
        // unlocked.
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(Features));
        game.Settle();
    }

    public void Go(bool isLong)
    {
        ComeHome();
        foreach (var tab in Tabs)
        {
            Do(tab, 4, () => game.Tap(tab));
            CloseAll();
        }
        foreach (var page in isLong ? Pages.All : MostVisited)
        {
            Do($"to {page}", 4, () => Root.NavigationManager.NavigateTo(page));
            ComeHome();
        }
        PlayGame(isLong);
        if (!isLong)
            return;
        TakePrizes();
        PlayPuzzles();
        PlaySolo();
    }

    private void PlayGame(bool isLong)
    {
        Do("a new game", 1, () =>
        {
            var partner = Root.OpenPracticePartnersManager.NextBotUser!.HqxId;
            _ = Root.GameUIManager.StartCreateGameFlow(partner, GameCreateType.Discover);
            game.Until(static () => BoardPlay.IsIdle);
        });
        var played = (GameModel)BoardPlay.Board.Simulation.Game;
        Do("a tile to the board", 1, () =>
            game.Stage.Drag($"RackTiles/{game.Stage.Find("RackTiles").Children[0].Name}", "Squares")
        );
        // A short tour stops after three words or at the game's end, whichever comes first; a long
        // one plays until the game is over.
        for (var words = 0; !played.IsGameOver && (isLong || words < 3); words++)
            Do("a word", 3, () => game.PlayWord(played));
        if (isLong)
            Do("the end of a game", 9, static () => { });
        ComeHome();
    }

    private void TakePrizes()
    {
        var player = Root.UserManager.CurrentUserId;
        _prizes++;
        game.Backend.Do(call => call.Feature<Wallet>().Give(call, player, "goal_keys_80", $"keys {_prizes}")).Finish();
        game.WinDailyBox($"box {_prizes}");
        game.Tap("EventsHomeTab");
        Do("a box", 7, () => game.Tap("DailyChallengeModeCard"));
        Do("what was in it", 1, game.CloseRewards);
        // ClaimAll is tapped below, so there must be something to claim first. Frames drawn during
        // this wait still count as "what was in it", the last name set.
        game.Until(static () => Root.RewardsPassManager.Claimables.Count > 0);
        Do("a season's prizes", 6, () =>
        {
            Root.NavigationManager.NavigateTo(NavigationRoute.RewardsPass);
            game.TapText("Prizes");
            game.Tap("ClaimAll");
        });
        ComeHome();
    }

    private void PlayPuzzles()
    {
        Do("a word wheel", 1, () => game.Draw(game.OpenWheel()[^1]));
        ComeHome();
        Do("a daily board", 5, () =>
        {
            game.Tap("EventsHomeTab");
            game.Tap("DailyChallengeModeCard");
            game.Until(static () => BoardPlay.IsIdle);
            game.LayWord();
            game.Tap("Tools/Play");
        });
        ComeHome();
    }

    private void PlaySolo()
    {
        Do("a solo game", 1, () =>
        {
            game.Tap("EventsHomeTab");
            game.TapText("The orchard");
            game.Tap("Ladder/List/Card/Line/Play");
            game.Until(static () => BoardPlay.IsIdle);
        });
        for (var words = 0; words < 5; words++)
            Do("a word in a solo game", 2, () =>
            {
                game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
                game.LayWord();
                game.Tap("Tools/Play");
            });
        Do("the end of a solo game", 8, static () => { });
        ComeHome();
    }

    /// <summary>
    /// Closes dialogs before leaving and again once the home page has settled, since arriving there
    /// may open new ones. The frames of Settle are noted under "home".
    /// </summary>
    private void ComeHome()
    {
        CloseAll();
        Do("home", 2, static () => Root.NavigationManager.NavigateTo(NavigationRoute.Games));
        game.Settle();
        CloseAll();
    }

    /// <summary>Also what explains a screen at the first visit.</summary>
    private void CloseAll() => Do("closing", 0, () =>
        {
            // Closing one dialog may bring up the next, so the stage runs for a second after each
            // round and the check is repeated until none is left.
            while (Root.DialogManager.HasDialogs)
            {
                Root.DialogManager.ForceCloseAllDialogs();
                game.Stage.Run(1);
            }
        });

    /// <param name="seconds">How long he looks at it.</param>
    private void Do(string what, float seconds, Action way)
    {
        // Set before the way is taken, so that frames drawn within it, for instance by Until, get
        // this name too. It holds until the next call of Do.
        frames.Doing = what;
        way();
        game.Stage.Run(seconds);
    }
}
