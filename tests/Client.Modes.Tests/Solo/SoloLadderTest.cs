using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Solo;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class SoloLadderTest : IDisposable
{
    private readonly TestGame _game = new();

    public SoloLadderTest()
    {
        _game.Open();
        _game.Tap("Guest");
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_finds_the_first_opponent_among_the_games() => EnterFirstGame();

    [Fact]
    public void No_card_lies_before_who_comes_to_the_ladder_by_the_way_back_from_a_game()
    {
        EnterFirstGame();
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.Has("LadderCell"));
        _game.Stage.Run(8);
        Assert.False(_game.Stage.HasText("Five moves each"));
        _game.Tap("Bar/Back");
        _game.UntilHome();
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.Until(() => _game.Stage.HasText("Five moves each"));
    }

    private void EnterFirstGame()
    {
        var cells = Enumerable
            .Range(1, 9)
            .Select(static place => $"GamesSection_0{place}/Face/Line/Turn/Play")
            .ToList();
        // It begins by itself, which moves the list.
        _game.Until(() => ModelRoot.Instance!.GamesManager.ActiveGames.Any(static game => game.IsSoloSeries));
        _game.Stage.Run(1);
        _game.Until(() => cells.Exists(_game.Stage.Has));
        _game.Tap(cells.Find(_game.Stage.Has)!);
        _game.Until(() =>
            ModelRoot.Instance!.GameboardManager.GameSimulation?.Game is GameModel { IsSoloSeries: true }
        );
    }

    /// <summary>He wins, plays again for a third star, loses in spite of another move, and goes on to the first box.</summary>
    [Fact(Explicit = true)]
    public void A_new_player_climbs_to_the_first_box()
    {
        EnterFirstGame();
        PlayGame(points: 11);
        Assert.InRange(Sequence.MasteryProgress, 1, 2);

        Play(opponent: 1);
        PlayGame(points: 100);
        Assert.Equal(3, Sequence.MasteryProgress);

        Play(opponent: 2);
        PlayGame(points: 0);
        Assert.Equal((3, 0), (Sequence.MasteryProgress, Sequence.LatestCompletedGoalIndex));

        for (var opponent = 2; opponent < 4; opponent++)
        {
            Play(opponent);
            PlayGame(points: 100);
        }
        Assert.Equal(9, Sequence.MasteryProgress);
        Assert.True(Root.SoloChallengeUIManager.HasWaitingBoxes);
        _game.ReadAllUntil(() => !Root.SoloChallengeUIManager.HasWaitingBoxes);
    }

    private static ModelRoot Root => ModelRoot.Instance!;

    private static SoloChallengeSequence Sequence => Root.SoloChallengeManager.EarliestActiveMiniLaddersSequence!;

    private static GameboardUIState? State => GameboardViewModel.LastActiveGameboard?.CurrentState;

    /// <summary>The first is at the lower end.</summary>
    private static string PlayButton(int opponent) => $"LadderCell_0{7 - opponent}/Card/Line/Play";

    private void Play(int opponent)
    {
        _game.ReadAllUntil(() => _game.Stage.Has(PlayButton(opponent)));
        _game.Stage.Run(2);
        _game.ReadAllUntil(() => _game.Stage.Has(PlayButton(opponent)));
        _game.Tap(PlayButton(opponent));
        _game.ReadAllUntil(() => State == GameboardUIState.Idle);
    }

    /// <param name="points">That each word comes near to; 0 for who passes, and buys another move.</param>
    private void PlayGame(int points)
    {
        while (true)
        {
            _game.ReadAllUntil(() =>
                State is GameboardUIState.Idle or GameboardUIState.EndOfGame or GameboardUIState.DesperateBuy
            );
            if (State == GameboardUIState.EndOfGame)
                break;
            if (State == GameboardUIState.DesperateBuy)
            {
                _game.Stage.Run(3);
                _game.Tap(Root.EconomyManager.CoinBalance > 90 ? "Buy" : "GiveUp");
            }
            else if (points == 0)
                Root.GameboardManager.GameboardState!.PlayPassMove();
            else
            {
                BoardPlay.LayWord(points);
                _game.Tap("Tools/Play");
            }
            _game.Until(() => State != GameboardUIState.Idle && State != GameboardUIState.DesperateBuy);
        }
        _game.Tap("ToLadder");
    }

    [Fact]
    public void The_bar_of_an_opponent_who_thinks_fills_once_and_stays_full_until_he_plays()
    {
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.TapText("Got it");
        _game.Tap("LadderCell_06/Card/Line/Play");
        _game.Until(static () => BoardPlay.IsIdle && BoardPlay.Board.Simulation.IsLocalPlayersTurn);
        BoardPlay.Board.PlayPassMove();
        _game.Until(static () => State == GameboardUIState.Thinking);
        // The back end has to hear of his word before the player sees it.
        SlowLine.Steady = 0.3;
        var fills = new List<float>();
        _game.Stage.Passed += () =>
        {
            if (State == GameboardUIState.Thinking)
                fills.Add(_game.Stage.Find("Track/Thought").Get<Picture>()!.Fill);
        };
        _game.Until(static () => State != GameboardUIState.Thinking);
        Assert.Equal(fills.Order(), fills);
        Assert.InRange(fills[^1], 0.95f, 1);
    }

    [Fact]
    public void The_ladder_is_a_way_to_a_new_game()
    {
        _game.TapText("New game");
        _game.TapText("Solo ladder");
        _game.Until(() => _game.Stage.HasText("Got it"));
        _game.TapText("Got it");
        _game.Until(() => !_game.Stage.HasText("Got it"));
        _game.Tap("LadderCell_06/Card/Line/Play");
        _game.Until(() => _game.Stage.Has("Rack"));
        _game.Stage.Run(2);
        Assert.True(_game.Stage.Has("Rack"));
    }

    [Fact]
    public void A_message_tells_of_the_new_ladder_and_leads_there()
    {
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Tap("Buttons/BarButton_01");
        // Another ladder has its message above.
        _game.Until(() => _game.Stage.HasText("Moonlit wood is open") && _game.Stage.HasText("The orchard is open"));
        // Others may still come, and move it.
        _game.Until(() =>
        {
            var button = Enumerable
                .Range(1, 9)
                .Select(static place => $"InboxMessage_0{place}")
                .Where(_game.Stage.Has)
                .Where(one => _game.Stage.Text($"{one}/Title") == "The orchard is open")
                .Select(static one => $"{one}/Quiet")
                .FirstOrDefault(_game.Stage.CanTap);
            if (button is not null)
                _game.Stage.Tap(button);
            return button is not null;
        });
        _game.Until(() => _game.Stage.HasText("How the ladder works"));
    }
}
