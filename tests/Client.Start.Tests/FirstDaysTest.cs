/*
 * Plays a newcomer's first ten minutes and later days on the game's own clock, and checks which
 * cards and hints came unasked. PlayWords, GoHome and EnterGame make up the round of play, and
 * ReadFor lets time pass in it and puts away what appears. What was shown is read afterwards from
 * the stored popup data by ToldSince, which counts from a given moment.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Solo;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>The first ten minutes, and the first one of each day, belong to words.</summary>
public sealed class FirstDaysTest : IDisposable
{
    /// <summary>The season ends two days later.</summary>
    private static readonly DateTimeOffset Begin = new(2027, 1, 1, 18, 0, 0, TimeSpan.Zero);

    private readonly TestGame _game = new(TestContent.Backend, Begin) { GuidesNewPlayers = true };

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>A card over what the player wanted, or a hint.</summary>
    private static bool IsTold =>
        !Root.Get<ActiveTooltipManager>().HasRoom
        || Root.DialogManager.DialogStack.OpenDialogs()
            .Any(static dialog => dialog is { IsEmbedded: false, IsPage: false });

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Little_comes_by_itself_in_the_first_ten_minutes_and_before_the_games_of_a_day_only_what_he_has_won()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("StartGameDialog/Play");
        PlayWords(1);
        // These three belong to learning the game and are left out of the count.
        string[] lesson = ["NuxStartGameDialog", "SpellAWordFtue", "VisitGameMenuFtue"];
        Assert.Empty(ToldSince(Begin).Except(lesson));
        // The ten minutes are measured on the game's clock, which moves on as the stage runs, and
        // not by the time the test takes.
        while (_game.Clock.GetUtcNow() < Begin.AddMinutes(10))
        {
            PlayWords(3);
            GoHome();
            EnterGame();
        }
        var later = ToldSince(Begin).Except(lesson).ToList();
        Assert.True(later.Count <= 2, $"He was told of {string.Join(", ", later)}.");

        foreach (var day in (int[])[2, 7, 30])
        {
            _game.Close();
            // Play has already used up some of the time, so the jump is the rest of the way. Day 2
            // is Begin plus one day, day 30 is Begin plus 29 days.
            _game.Clock.Jump(Begin.AddDays(day - 1) - _game.Clock.GetUtcNow());
            // Taken after the jump and before the start, so that cards shown while the game opens
            // count for this day and older ones don't.
            var opened = _game.Clock.GetUtcNow();
            _game.Open();
            _game.Until(static () => ModelRoot.Instance?.Find<PopupEventsTriggersManager>()?.IsStartOver == true);
            ReadFor(15);
            Assert.Empty(ToldSince(opened).Except(["SeasonPassSeasonEnd"]));
            if (!EnterGame())
                continue;
            PlayWords(2);
            GoHome();
        }
    }

    [Fact]
    public void An_event_that_he_has_found_by_another_way_than_its_card_is_no_more_called_new()
    {
        _game.GuidesNewPlayers = false;
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        // The card has to be new first, or the last assertion would hold without proving anything.
        _game.Until(IsNew);
        // As from a card after a turn.
        Root.SoloChallengeUIManager.NavigateToLadderScreen(
            Root.SoloChallengeManager.GetEarliestActiveSequenceForType(SoloChallengeSequenceType.Flash)!,
            autostart: false
        );
        _game.Until(() => _game.Stage.Has("Ladder"));
        Assert.False(IsNew());

        static bool IsNew() =>
            Root.EventCarouselManager.CarouselSections.Any(static card =>
                card is { SectionName: EventCarouselSection.FlashSoloChallenge, IsNew: true }
            );
    }

    /// <summary>
    /// Goes by the last time a popup was shown: one that came earlier and again after the given
    /// time is included. The names are sorted so that messages read the same each time.
    /// </summary>
    private static List<string> ToldSince(DateTimeOffset time) =>
        [
            .. Root
                .RemoteStorageManager.Facade<RemoteStorageModel.UIPopupEvents>()
                .Model.ShownPopup.Where(popup => popup.Value.LastShownTimeMS.Value >= time.ToUnixTimeMilliseconds())
                .Select(static popup => popup.Key)
                .Order(),
        ];

    /// <summary>He reads whatever comes, and puts it away.</summary>
    private void ReadFor(float seconds)
    {
        // Steps of three seconds: 15 gives five of them. It goes on beyond that while something is
        // still open, so ReadFor(0) takes no time unless there is something to put away.
        for (var passed = 0f; passed < seconds || IsTold; passed += 3)
        {
            _game.Stage.Run(3);
            if (IsTold)
                _game.Back();
        }
    }

    private void PlayWords(int count)
    {
        for (var word = 0; word < count; word++)
        {
            // While the opponent is to move, each poll also calls Hurry, so that his turn doesn't
            // hold up the test.
            _game.Until(() =>
                BoardPlay.IsIdle && (BoardPlay.Board.Simulation.IsLocalPlayersTurn || BoardPlay.Hurry(_game))
            );
            ReadFor(24);
            _game.LayWord();
            _game.Stage.Run(2);
            ReadFor(0);
            _game.Tap("Tools/Play");
            ReadFor(3);
        }
    }

    private void GoHome()
    {
        _game.Tap("Header/Back");
        _game.UntilHome();
        ReadFor(6);
    }

    /// <returns>False when all are over.</returns>
    private bool EnterGame()
    {
        // Takes the game with the fewest moves, which is furthest from its end. With no game left
        // MinBy gives null, and the caller learns that there is nothing to play.
        var game = Root
            .GamesManager.ActiveGames.Where(static game =>
                game is { GameType: GameType.Classic, IsLocalPlayersTurn: true }
            )
            .MinBy(static game => game.Moves.Count);
        if (game is null)
            return false;
        Root.GameUIManager.EnterGame(game, "games_list");
        // The offer to accept a game may or may not come, so the condition itself taps it as soon
        // as it can be tapped.
        _game.Until(() =>
            BoardPlay.IsIdle || _game.Stage.CanTap("StartOfGame/Accept") && _game.Stage.Tap("StartOfGame/Accept")
        );
        return true;
    }
}
