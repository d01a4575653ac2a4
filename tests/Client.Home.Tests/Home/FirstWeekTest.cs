using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Nothing stands between a new player and his games, day after day.</summary>
public sealed class FirstWeekTest : IDisposable, IEventSubscriber<DialogShownEvent>
{
    private const int MovesADay = 6;
    private const string Accept = "StartOfGame/Screen/Body/Panel/Footer/Accept";

    /// <summary>
    /// They come since he opened a game, ended one, or is about to send a word, or are the cards that pass the time until the
    /// opponent's move.
    /// </summary>
    private static readonly string[] Wanted =
    [
        "StartOfGame",
        "Result",
        "HelpingHand",
        "StickersReminderDrawer",
        "AfterTurn",
    ];

    private readonly TestGame _game = new(time: new(2026, 3, 16, 18, 0, 0, TimeSpan.Zero)) { GuidesNewPlayers = true };

    /// <summary>Since his last own tap.</summary>
    private readonly List<string> _unasked = [];
    private readonly List<string> _problems = [];
    private EventHandle<DialogShownEvent>? _shown;

    private static ModelRoot Root => ModelRoot.Instance!;

    private static bool HasHint => Root.Get<ActiveTooltipManager>().HasSceneAnActiveTooltip();

    public void Dispose()
    {
        GameEventBus.Instance.Unsubscribe(ref _shown);
        _game.Dispose();
    }

    void IEventSubscriber<DialogShownEvent>.OnEvent(DialogShownEvent eventData)
    {
        if (!Wanted.Contains(eventData.Dialog.Name))
            _unasked.Add(eventData.Dialog.Name);
    }

    [Fact]
    public void One_dialog_at_most_comes_unasked_between_two_taps_and_none_while_the_opponent_thinks()
    {
        _game.Open();
        foreach (var name in new[] { "Guest", "StartGameOpponent_02", "StartGameDialog/Play", "StartGameConfirm/Ok" })
            _game.Tap(name);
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
            Look($"day {day}, start", most: 1);
            for (var move = 1; move <= MovesADay; move++)
                PlayOn($"day {day}, move {move}");
        }
        Assert.True(_problems.Count == 0, string.Join('\n', _problems));
    }

    private void PlayOn(string when)
    {
        if (!_game.Stage.Has("Rack"))
        {
            _game.Until(static () => Root.GamesManager.ActiveGames.Any(static game => game.IsLocalPlayersTurn));
            _game.Tap("GameCell");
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
        _game.LayWord();
        // A hint to the word may come a moment after it.
        _game.Until(() =>
        {
            CloseHints();
            return _game.Stage.CanTap("Tools/Play");
        });
        _game.Stage.Tap("Tools/Play");
        _game.Until(() => game.Moves.ElementAtOrDefault(index) is { Id: > 0 });
        _game.Until(() => game.IsGameOver || game.IsLocalPlayersTurn);
        Look($"{when}, word played", most: game.IsGameOver ? 1 : 0);
        _game.Stage.Press(Key.Back);
        _game.Until(() => _game.Stage.Has("GameCell"));
        Look($"{when}, back home", most: 1);
    }

    /// <summary>Closes all that came, which is no wish of his own, and waits for what may follow.</summary>
    private void Look(string when, int most)
    {
        _game.Stage.Run(3);
        _game.Settle();
        while (HasHint || Root.DialogManager.HasDialogs)
        {
            CloseHints();
            if (Root.DialogManager.DialogStack.FirstDialog() is { } dialog)
            {
                _game.Stage.Press(Key.Back);
                _game.Until(() => !Root.DialogManager.DialogStack.OpenDialogs().Contains(dialog));
            }
            _game.Stage.Run(1);
            _game.Settle();
        }
        if (_unasked.Count > most)
            _problems.Add($"{when}: {string.Join(", ", _unasked)}");
        _unasked.Clear();
    }

    private void CloseHints()
    {
        while (HasHint)
        {
            _game.Stage.Press(Key.Back);
            _game.Stage.Run(0.5f);
        }
    }
}
