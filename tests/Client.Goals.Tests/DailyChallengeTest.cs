using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class DailyChallengeTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static DailyChallengeManager Challenge => ModelRoot.Instance!.DailyChallengeManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_word_leads_to_the_next_board_and_the_last_one_to_the_box()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.Tap("DailyChallengeModeCard");
        var coins = Wealth();
        while (!Challenge.IsChallengeComplete)
        {
            var board = Challenge.NextGame!;
            _game.Until(() =>
                ModelRoot.Instance!.GameboardManager.ActiveGameId.Value == board.GameModel.Id && BoardPlay.IsIdle
            );
            Assert.Equal("Play one good word here", _game.Stage.Text("LastMove"));
            _game.LayWord();
            _game.Tap("Tools/Play");
            _game.Until(() => Challenge.NextGame != board);
        }
        _game.Tap("Buttons/Continue");
        _game.Until(() => _game.Stage.HasText("The box is yours!"));
        _game.Tap("Buttons/Ok");
        _game.Until(() => ModelRoot.Instance!.GameboardManager.ActiveGameId.Value is null);
        Assert.NotEqual(coins, Wealth());
        Assert.False(Challenge.ShouldShowOnGamelist(canGetBoards: false));
    }

    [Fact]
    public void The_next_board_slides_over_the_last_one()
    {
        OpenFirstBoard();
        var isScreenEmpty = false;
        _game.Stage.Passed += () => isScreenEmpty |= !_game.Stage.HasText("More");
        var next = Challenge.DailyChallengeGames[1];
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => IsOpen(next) && BoardPlay.IsIdle);
        Assert.False(isScreenEmpty);
    }

    /// <param name="isKilled">Else the player has only gone back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_word_that_was_laid_and_not_played_lies_there_again(bool isKilled)
    {
        OpenFirstBoard();
        _game.LayWord();
        var word = BoardPlay.Board.GetStagedMainWord();
        if (isKilled)
        {
            _game.Stage.Run(6);
            _game.Kill(static _ => true);
            _game.Open();
            _game.Tap("EventsHomeTab");
        }
        else
        {
            _game.Tap("Header/Back");
        }
        _game.Tap("DailyChallengeModeCard");
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
        Assert.Equal(word, BoardPlay.Board.GetStagedMainWord());

        var next = Challenge.DailyChallengeGames[1];
        _game.Tap("Tools/Play");
        _game.Until(() => IsOpen(next) && BoardPlay.IsIdle);
        Assert.Empty(BoardPlay.Board.GetStagedMove());
    }

    [Fact]
    public void Helpers_stay_pale_after_the_word_until_the_next_board_covers_them()
    {
        OpenFirstBoard();
        _game.LayWord();
        _game.Settle();
        var helper = _game.Stage.Find("Helpers/WordClue/Look").Get<Group>()!;
        _game.Tap("Tools/Play");
        _game.Until(() => helper.Alpha < 1);
        var isPale = true;
        _game.Stage.Passed += () => isPale &= !helper.IsAlive() || helper.Alpha < 1;
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
        Assert.True(isPale);
    }

    [Fact]
    public void Who_has_begun_among_the_events_comes_back_there_from_whatever_board()
    {
        OpenFirstBoard();
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.CanTap("DailyChallengeModeCard"));
    }

    [Fact]
    public void The_next_board_waits_until_the_player_has_read_what_he_has_opened()
    {
        OpenFirstBoard();
        var next = Challenge.DailyChallengeGames[1];
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.Tap("Header/Day"));
        _game.Stage.Run(5);
        Assert.True(_game.Stage.Has("DailyChallengeWelcome"));
        Assert.False(IsOpen(next));
        _game.Back();
        _game.Until(() => IsOpen(next));
    }

    [Fact]
    public void Who_has_played_a_board_on_another_device_reads_why_he_has_fewer_points_before_the_next_comes()
    {
        OpenFirstBoard();
        _game.LayWord();
        AddPoints(1, Challenge.NextGame!.BoardId.Split('_')[^1]);
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.HasText("Not all of your words counted. Points today: 1"));
        _game.Stage.Run(5);
        _game.Tap("StandardDialog/Primary");
        _game.Until(static () => IsOpen(Challenge.NextGame));
    }

    /// <summary>Some of its points came from another device, so that the next board opened before the back end's answer.</summary>
    [Fact]
    public void A_box_that_was_opened_from_its_card_doesnt_end_the_next_days_boards()
    {
        OpenFirstBoard();
        AddPoints(119);
        _game.NextCut = static _ => Cut.BeforeRequest;
        PlayBoard();
        _game.NextCut = static _ => Cut.None;
        _game.Until(static () => Challenge.GetDailyChallengeMysteryBox() is not null);
        _game.Tap("Header/Back");
        // At home the box may open by itself first.
        _game.Until(() =>
            _game.Stage.Has("RewardsDialog")
            || _game.Stage.CanTap("DailyChallengeModeCard") && _game.Stage.Tap("DailyChallengeModeCard")
        );
        TakePrize();
        _game.Settle();
        // On a slow machine the prize may have come late, and without thanks.
        if (_game.Stage.Has("DailyChallengeDone"))
            _game.Tap("Buttons/Ok");
        _game.Until(() => _game.Stage.CanTap("EventsHomeTab"));

        _game.GoTo(GameDay.Of(_game.Clock.GetUtcNow()).AddDays(1).AddHours(1));
        _game.Until(static () => Challenge is { NextGame: not null, Points: 0 });
        _game.Tap("DailyChallengeModeCard");
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
        PlayBoard();
    }

    [Fact]
    public void Nobody_waits_for_a_box_that_he_has_opened_before_its_word_was_answered()
    {
        OpenFirstBoard();
        AddPoints(119);
        _game.NextCut = static address => CutAnswer(address, "daily_challenges/move");
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(static () => Challenge.GetDailyChallengeMysteryBox() is not null);
        _game.Tap("Header/Back");
        _game.Tap("DailyChallengeModeCard");
        TakePrize();
        _game.Tap("DailyChallengeDone/Screen/Panel/Buttons/Ok");
        _game.NextCut = static address => CutAnswer(address, "inventory_items");
        _game.Until(static () => !Challenge.HasSomethingToSend);
        _game.Stage.Run(5);
        Assert.False(_game.Stage.HasText("Your prize is waiting"));

        static Cut CutAnswer(string address, string request) =>
            address.EndsWith(request, StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
    }

    [Fact]
    public void Nothing_lies_over_a_prize_that_comes_late()
    {
        OpenFirstBoard();
        AddPoints(119);
        _game.NextCut = static address =>
            address.Contains("inventory_items/claim", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => _game.Stage.HasText("Your prize is waiting"));
        _game.NextCut = static _ => Cut.None;
        TakePrize();
        _game.Until(() => _game.Stage.CanTap("EventsHomeTab"));
    }

    [Fact]
    public void Among_the_games_it_can_be_said_that_no_board_is_left()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game.Backend.Do(call =>
        {
            var today = GameDay.Of(call.Now).ToUnixTimeSeconds();
            for (var board = 0; board < 10; board++)
                call.Data.Run($"insert into daily_words values ({player.Value}, {today}, {board}, 5)");
        });
        _game.Open();
        _game.UntilHome();
        ((ProtoDatabase)ModelRoot.Instance!.Plenk.Get<IProtoDatabase>()).Add([
            new ProtoPopupTriggerConfig { Id = "OnEnterGamelist", PopupPriority = ["DailyChallengeLimitReached"] },
        ]);
        _game.Until(static () => ModelRoot.Instance!.PopupEventsTriggersManager.IsStartOver);
        _game.Tap("FriendsHomeTab");
        _game.Tap("GamesHomeTab");
        _game.Until(() => _game.Stage.HasText("That was today’s last board. New ones come tomorrow."));
        _game.Tap("StandardDialog/Primary");
        _game.Until(() => _game.Stage.CanTap("NewGame"));
    }

    [Theory]
    [InlineData(1.2)]
    [InlineData(2)]
    public void A_word_in_the_days_last_second_leads_to_the_next_days_first_board(double early)
    {
        OpenFirstBoard();
        var tomorrow = GameDay.Of(_game.Clock.GetUtcNow()).AddDays(1);
        _game.GoTo(tomorrow.AddSeconds(-20));
        _game.LayWord();
        _game.Settle();
        var before = Challenge.DailyChallengeGames.Select(static board => board.BoardId).ToList();
        _game.Until(() => _game.Clock.GetUtcNow() > tomorrow.AddSeconds(-early));
        SlowLine.Steady = 0.5;
        try
        {
            _game.Stage.Tap("Tools/Play");
            _game.Until(() => _game.Clock.GetUtcNow() > tomorrow.AddSeconds(3));
            Assert.False(_game.Stage.HasText("No boards left"));
        }
        finally
        {
            SlowLine.Steady = null;
        }
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
        Assert.DoesNotContain(Challenge.NextGame!.BoardId, before);
    }

    private void OpenFirstBoard()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Tap("EventsHomeTab");
        _game.Tap("DailyChallengeModeCard");
        _game.Until(static () => IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
    }

    /// <summary>Once its buttons are there.</summary>
    private void TakePrize()
    {
        _game.Until(() => _game.Stage.HasText("All yours"));
        _game.Stage.Run(1);
        _game.Tap("Buttons/Continue");
    }

    /// <summary>On another device.</summary>
    private void AddPoints(int points, string board = "9")
    {
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game.Backend.Do(call =>
            call.Data.Run(
                $"insert into daily_words values ({player.Value}, {GameDay.Of(call.Now).ToUnixTimeSeconds()}, {board}, {points})"
            )
        );
    }

    /// <summary>Until the next one is there.</summary>
    private void PlayBoard()
    {
        var board = Challenge.NextGame;
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(() => Challenge.NextGame != board && IsOpen(Challenge.NextGame) && BoardPlay.IsIdle);
    }

    private static bool IsOpen(DailyChallengeGameModel? board) =>
        board is not null && ModelRoot.Instance!.GameboardManager.ActiveGameId.Value == board.GameModel.Id;

    /// <summary>All that may be in the box.</summary>
    private static (int, int, int) Wealth() =>
        ModelRoot.Instance!.EconomyManager is var wallet
            ? (
                wallet.CoinBalance,
                wallet.GetRemainingUses("tile_swap_plus"),
                wallet.GetRemainingUses("word_finder_product")
            )
            : default;
}
