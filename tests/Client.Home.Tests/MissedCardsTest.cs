using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>What comes by itself just as the player taps on something else.</summary>
public sealed class MissedCardsTest : IDisposable
{
    /// <summary>They come to whoever has played for a while, in any order, and others between them.</summary>
    private static readonly string[] Cards =
    [
        "AchievementsUnlocked",
        "ClubsIntro",
        "CrosswordIntro",
        "FlashAvailable",
        "Ftue",
        "GuestAuthLogin",
        "LoginWeekDialog",
        "Popup",
        "PuzzleChoice",
        "SeasonStart",
        "StreaksFtue",
        "TowerEntry",
        "WordWheelDialog",
    ];

    /// <summary>Weekends have a card of their own, and all come before the next gift.</summary>
    private readonly TestGame _game = new(time: new(2026, 12, 25, 7, 30, 0, TimeSpan.Zero));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static DialogBase? Top =>
        ModelRoot.Instance is { AllManagersInitialized.Value: true } root
            ? root.DialogManager.DialogStack.FirstDialog()
            : null;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_card_that_a_tap_has_passed_is_there_again_at_a_later_visit_and_only_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(static () =>
            Root.PopupEventsTriggersManager.IsStartOver && Root.FeatureProgressionManager.HasAllByMoves.Value
        );
        _game.UntilHome();
        _game.AddEarlierMoves(60, points: 14, "OX");
        var game = _game.BeginGameOf(new(1002), turns: 3);
        _game.Close();
        _game.Clock.Jump(TestGame.FirstWords);
        _game.Open();
        _game.ComeFromBoard();

        List<string> seen = [];
        while (Cards.Except(seen).Any())
        {
            var card = AwaitCard();
            // The finger has been on its way, or the player still takes in what he sees.
            _game.Stage.Run(seen.Count % 3 == 0 ? 0.8f : 0.2f);
            var leadsToGame = seen.Count % 2 == 1;
            _game.Stage.Tap(StageTouch.CenterOf(_game.Stage.Find(leadsToGame ? "GamesHomeTab" : "FriendsHomeTab")));
            if (leadsToGame)
                Root.GameUIManager.EnterGame(Root.GamesManager.GetGame(game)!, "test");
            _game.Settle();
            Assert.Equal(
                (card.Name, leadsToGame ? NavigationRoute.Gameboard : NavigationRoute.Friends, null),
                (card.Name, Root.NavigationManager.CurrentRoute.Value?.RouteName, Top?.Object.Name)
            );

            if (leadsToGame)
                _game.Back();
            else
                ComeBack();
            Assert.Equal(card, AwaitCard());
            Assert.DoesNotContain(card.Name, seen);
            seen.Add(card.Name);
            _game.Stage.Run(3);
            _game.Back();
            ComeBack();
        }
    }

    /// <returns>What comes by itself, and whether it offers to say what a season is, as only the first one does.</returns>
    private (string Name, bool ExplainsSeason) AwaitCard()
    {
        _game.Until(static () => Top is not null);
        return (Top!.Object.Name, _game.Stage.Has("SeasonStart/How"));
    }

    private void ComeBack()
    {
        _game.GoTo(_game.Clock.GetUtcNow().AddMinutes(21));
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
    }
}
