using System.Numerics;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Common.Events;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Simulation.Board;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

internal static class EventPlay
{
    /// <summary>A guest comes to the events' tab, as after twenty moves.</summary>
    public static void OpenEvents(this TestGame test)
    {
        test.Open();
        test.Tap("Guest");
        var root = ModelRoot.Instance!;
        test.Until(() => root.FtueFlagManager.FlagDataReady.Value);
        MilestoneFeatureNames[] features =
        [
            MilestoneFeatureNames.DedidAdozav,
            MilestoneFeatureNames.DoziRodo,
            MilestoneFeatureNames.VadevIdeve,
        ];
        foreach (var feature in features)
            root.FeatureProgressionManager.OverrideUnlockFeature(feature);
        test.Until(() => features.All(root.FeatureProgressionManager.IsFeatureUnlocked));
        GameEventBus.Instance.Dispatch(new FeatureMilestoneUpdatedEvent(features));
        test.Tap("EventsHomeTab");
        // What lies over the games closes as he arrives.
        test.Until(static () => ModelRoot.Instance!.NavigationManager.IsNavigating is { Value: false });
    }

    /// <summary>Enters the tower. Whoever was there before isn't shown around.</summary>
    public static void EnterTower(this TestGame test)
    {
        test.Until(() => ModelRoot.Instance!.UserManager.CurrentUser is not null);
        _ = ModelRoot.Instance!.UserManager.SetAndPersistUserData(UserDataField.DedidAdozavSeenFtue, true);
        test.TapText("Ghost tower");
    }

    /// <summary>Begins a game of super score from the events' tab.</summary>
    public static void BeginSuperScore(this TestGame test)
    {
        test.TapText("Super score");
        // Who would play is known late on a slow line.
        test.Until(() => test.Stage.Has("SuperScoreHub/Play") && test.CanPlaySuperScore());
        test.Tap("SuperScoreHub/Play");
    }

    /// <summary>Whether the event's own screen, which is open, offers a game.</summary>
    public static bool CanPlaySuperScore(this TestGame test) =>
        test.Stage.Find("SuperScoreHub/Play").Get<BasicButton>()!.IsReactive;

    /// <summary>Draws over all words of the word search that is open, and goes on.</summary>
    public static void FindAllWords(this TestGame test)
    {
        test.Until(() => test.Stage.Has("WordSearchLetter_90"));
        test.Settle();
        var board = ModelRoot.Instance!.WordSearchManager.BoardModel!;
        foreach (var word in board.WordsLeftToFind.ToList())
            test.DrawOver(word);
        test.TapText("Continue");
    }

    /// <summary>Finds a word of the word search that is open.</summary>
    public static void DrawOver(this TestGame test, HighlightedWordModel word)
    {
        test.Stage.Drag(NameOf(word.Start), NameOf(word.End));

        static string NameOf(Coord cell) =>
            $"WordSearchLetter_{cell.Y * ModelRoot.Instance!.WordSearchManager.BoardModel!.Rows[0].Length + cell.X + 1:00}";
    }

    /// <summary>The box of a daily challenge waits on its card.</summary>
    /// <param name="day">Each has one.</param>
    public static void WinDailyBox(this TestGame test, string day)
    {
        var root = ModelRoot.Instance!;
        test.Backend.Do(call =>
                call.Feature<Wallet>()
                    .AddClaimable(
                        call,
                        root.UserManager.CurrentUserId,
                        "lxo3_mystery_box_daily_challenge",
                        day,
                        new() { ClaimType = new(ClaimType.DailyBoardChallenge) }
                    )
            )
            .Finish();
        root.EconomyManager.FetchCurrentUserInventory();
        test.Until(() => root.DailyChallengeManager.GetDailyChallengeMysteryBox() is not null);
    }

    /// <summary>Opens the next word wheel.</summary>
    /// <returns>The words of its grid.</returns>
    public static string[] OpenWheel(this TestGame test)
    {
        test.Tap("EventsHomeTab");
        test.TapText("Word wheel");
        test.Tap("Ok");
        test.Until(() => test.Stage.Has("WheelTile_05"));
        test.Stage.Run(1);
        return
        [
            .. ModelRoot.Instance!.WordWheelManager.FirstPlayable!.Board!.WordObjs.Select(static word =>
                (string)word[0]!
            ),
        ];
    }

    /// <summary>Draws a word over the wheel that is open.</summary>
    /// <param name="beforeEnd">While the finger is still on the last letter.</param>
    public static void Draw(this TestGame test, string word, Action? beforeEnd = null)
    {
        var free = Enumerable.Range(1, 9).Select(static i => $"WheelTile_{i:00}").Where(test.Stage.Has).ToList();
        Vector3? at = null;
        foreach (var letter in word)
        {
            var tile = free.Find(name => test.Stage.Find(name).Get<WordWheelTileViewModel>()!.Letter == $"{letter}")!;
            free.Remove(tile);
            var place = test.Stage.Find(tile).Place.LocalPosition;
            if (at is { } from)
                test.Stage.Move(new Vector2(place.X - from.X, place.Y - from.Y), 0);
            else
                test.Stage.Put(tile, 0);
            at = place;
        }
        beforeEnd?.Invoke();
        test.Stage.Lift(0);
        test.Stage.Run(1);
    }
}
