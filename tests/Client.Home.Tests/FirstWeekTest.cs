using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Nothing stands between a new player and what he wants to do, day after day.</summary>
public sealed class FirstWeekTest : IDisposable, IEventSubscriber<DialogShownEvent>
{
    private const int MovesADay = 5;
    private const float SecondsToRead = 2;
    private const string Accept = "StartOfGame/Screen/Body/Panel/Footer/Accept";

    /// <summary>
    /// They come since he opened a game, ended one, is about to send a word, has won a prize or waits for an answer, or are
    /// the cards that pass the time until the opponent's move.
    /// </summary>
    private static readonly string[] AlwaysWanted =
    [
        "StartOfGame",
        "Result",
        "HelpingHand",
        "StickersReminderDrawer",
        "RewardsDialog",
        "PassWon",
        "PresentLoading",
        "LoadingPage",
        "AfterTurn",
    ];

    /// <summary>Where he looks after the day's moves: what he taps, one after the other, and what he wants to see there.</summary>
    private static readonly (int Day, string[] Taps, string[] Wanted)[] Visits =
    [
        (1, ["SeasonAlert", "PrizesTab", "PassLevel_01/Free", "GoalsTab"], ["Season"]),
        (1, ["EventsHomeTab", "DailyChallengeModeCard"], []),
        (2, ["EventsHomeTab", "LadderEventCard"], ["Ladder"]),
        (2, ["EventsHomeTab", "CrosswordModeCard"], ["CrosswordPreview"]),
        (3, ["ClubsHomeTab", "ClubCard_01/Join", "Choices/League", "Choices/Store"], []),
        (3, ["StandingsHomeTab", "FriendsHomeTab", "StoreHomeTab"], []),
        (4, ["EventsHomeTab", "TowerEventCard"], ["TowerScreen"]),
        (5, ["SeasonAlert"], ["Season"]),
        (5, ["Bar/Profile", "Parts/YourThings", "CollectionCard"], ["MyProfile", "Collection"]),
        (6, ["EventsHomeTab", "TowerEventCard"], ["TowerScreen"]),
        (7, ["EventsHomeTab", "DailyChallengeModeCard"], []),
    ];

    private TestGame _game = null!;

    /// <summary>Since his last own tap.</summary>
    private readonly List<string> _unasked = [];
    private readonly HashSet<string> _known = [];
    private readonly HashSet<string> _found = [];

    /// <summary>What dialogs said that he hadn't asked for, by their longest texts.</summary>
    private readonly HashSet<string> _said = [];
    private readonly List<string> _problems = [];
    private string[] _wanted = [];
    private EventHandle<DialogShownEvent>? _shown;
    private double _lastShown;

    private static ModelRoot Root => ModelRoot.Instance!;

    private static bool HasHint => Root.Get<ActiveTooltipManager>().HasSceneAnActiveTooltip();

    private SceneObject? UnaskedDialog =>
        Root.DialogManager.DialogStack.TopDialog.Value?.Object is { } top && !_wanted.Contains(top.Name) ? top : null;

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _shown);
        _game?.Dispose();
    }

    void IEventSubscriber<DialogShownEvent>.OnEvent(DialogShownEvent eventData)
    {
        _lastShown = Clock.Now;
        if (_wanted.Contains(eventData.Dialog.Name))
            _found.Add(eventData.Dialog.Name);
        else if (!AlwaysWanted.Contains(eventData.Dialog.Name))
            _unasked.Add(eventData.Dialog.Name);
    }

    /// <summary>Nor is he offered anything before he knows the place where it is of use.</summary>
    /// <param name="isLed">Through his first season, where others read about it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_dialog_at_most_comes_unasked_between_two_taps_and_none_while_the_opponent_thinks(bool isLed)
    {
        _game = new TestGame(
            TestContent.With(("lxo3_rewards_pass_nux_ftue", "enabled", isLed ? "true" : "false")),
            new(2026, 3, 16, 18, 0, 0, TimeSpan.Zero)
        )
        {
            GuidesNewPlayers = true,
        };
        _game.Open();
        foreach (var name in new[] { "Guest", "StartGameOpponent_02", "StartGameDialog/Play" })
            _game.Tap(name);
        _game.Until(() => _game.Stage.Has("Rack"));
        for (var day = 1; day <= 7; day++)
        {
            if (day > 1)
            {
                _game.Close();
                _game.Clock.Jump(TimeSpan.FromDays(1));
                _game.Open();
                _game.Until(() => _game.Stage.Has("NewGame"));
            }
            GameEventBus.Instance.Unsubscribe(ref _shown);
            GameEventBus.Instance.Subscribe(this, ref _shown);
            // The clock has begun anew with the game, and a dialog may be there already.
            _lastShown = Clock.Now;
            Look($"day {day}, start", most: 1);
            for (var move = 1; move <= MovesADay; move++)
                PlayOn($"day {day}, move {move}");
            foreach (var visit in Visits.Where(visit => visit.Day == day))
                LookAround($"day {day}", visit.Taps, visit.Wanted);
            // And nothing goes wrong behind it.
            _problems.AddRange(TestProcess.TakeErrors());
        }
        Assert.True(_problems.Count == 0, string.Join('\n', _problems));
    }

    private void PlayOn(string when)
    {
        if (!_game.Stage.Has("Rack"))
        {
            _game.Until(static () => Root.GamesManager.ActiveGames.Any(static game => game.IsLocalPlayersTurn));
            TapOnceGreeted("GameCell", when);
            // Somebody may have invited him.
            _game.Until(() => _game.Stage.Has("Rack") || _game.Stage.CanTap(Accept));
            if (_game.Stage.Has(Accept))
                _game.Tap(Accept);
            _game.Until(() => _game.Stage.Has("Rack"));
            Look($"{when}, game opened", most: 1);
        }
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        var index = game.Moves.Count;
        if (BoardPlay.LayWord())
        {
            // A hint to the word may come a moment after it.
            _game.Until(() =>
            {
                CloseHints();
                return _game.Stage.CanTap("Tools/Play");
            });
            _game.Stage.Tap("Tools/Play");
        }
        else
            BoardPlay.Board.PlayPassMove();
        _game.Until(() => game.Moves.ElementAtOrDefault(index) is { Id: > 0 });
        _game.Until(() => game.IsGameOver || game.IsLocalPlayersTurn);
        // The opponent has taken his time already.
        Look($"{when}, word played", most: game.IsGameOver ? 1 : 0, seconds: 1);
        GoHome(when);
    }

    private void LookAround(string day, string[] taps, string[] wanted)
    {
        _wanted = wanted;
        _found.Clear();
        foreach (var name in taps)
        {
            TapOnceGreeted(name, day);
            Look($"{day}, {name} tapped", most: 1);
        }
        _game.Until(() => wanted.All(_found.Contains));
        Look($"{day}, where he wanted to go", most: 1);
        GoHome($"{day}, after {taps[^1]}");
        _known.UnionWith(wanted);
    }

    /// <summary>What greets him there may come late, and anew as long as something moves.</summary>
    private void TapOnceGreeted(string name, string when) =>
        _game.Until(() =>
        {
            _game.Settle();
            if (_game.Stage.CanTap(name) && _game.Stage.Tap(name))
                return true;
            Look($"{when}, before {name}", most: 1);
            return false;
        });

    private void GoHome(string when)
    {
        _game.Until(() =>
        {
            if (_game.Stage.CanTap("GamesHomeTab") && _game.Stage.Tap("GamesHomeTab"))
                return true;
            if (UnaskedDialog is not null)
                Look(when, most: 1);
            _game.Back();
            _game.Stage.Run(0.5f);
            return false;
        });
        _wanted = [];
        _game.Until(() => _game.Stage.Has("GameCell"));
        Look($"{when}, back home", most: 1);
    }

    /// <summary>Closes all that came without a wish of his own, and waits for what may follow.</summary>
    private void Look(string when, int most, float seconds = 2.5f)
    {
        _game.Stage.Run(seconds);
        _game.Settle();
        while (HasHint || UnaskedDialog is not null)
        {
            CloseHints();
            if (UnaskedDialog is { } dialog)
            {
                if (IsOffer(dialog) && !_wanted.Any(_known.Contains))
                    _problems.Add($"{when}: {dialog.Name} offers what he doesn't know");
                if (SpeaksOnce(dialog) && FindMessage(dialog) is { } text && !_said.Add(text))
                    _problems.Add($"{when}: {dialog.Name} says once more \"{text}\"");
                // Else he hasn't read it, and it comes once more.
                _game.Until(() => Clock.Now > _lastShown + SecondsToRead);
                _game.Until(() =>
                {
                    _game.Back();
                    _game.Stage.Run(0.5f);
                    return UnaskedDialog != dialog;
                });
            }
            _game.Stage.Run(1);
            _game.Settle();
        }
        if (_unasked.Count > most)
            _problems.Add($"{when}: {string.Join(", ", _unasked)}");
        _unasked.Clear();
    }

    /// <summary>The week's gifts greet him each day.</summary>
    private static bool SpeaksOnce(SceneObject dialog) =>
        dialog.Name != "LoginWeekDialog" && !AlwaysWanted.Contains(dialog.Name);

    /// <summary>Of several pages it is the title, as two introductions may share a page.</summary>
    private static string? FindMessage(SceneObject dialog) =>
        dialog
            .Below<TextGraphic>()
            .Except(dialog.Below<Carousel>().SelectMany(static pages => pages.Object.Below<TextGraphic>()))
            .Select(static text => text.Text)
            .MaxBy(static text => text.Length);

    /// <summary>Whether a button in it costs money, coins or time for a video. Prizes may have one below them.</summary>
    private static bool IsOffer(SceneObject dialog) =>
        !AlwaysWanted.Contains(dialog.Name)
        && dialog
            .Below<BasicButton>()
            .Any(static button =>
                button.Object.Below<Picture>().Any(static picture => picture.Object.Name == "Coin")
                || button
                    .Object.Below<TextGraphic>()
                    .Any(static text =>
                        text.Text.Contains('$') || text.Text.Contains(" coins") || text.Text.Contains("video")
                    )
            );

    private void CloseHints()
    {
        while (HasHint)
        {
            _game.Back();
            _game.Stage.Run(0.5f);
        }
    }
}
