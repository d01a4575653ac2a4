using Brisko.Core.QLogger;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Tasks;
using Lexaloo.Events;
using Lexaloo.Game;
using Lexaloo.Simulation.Moves;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

/// <summary>A guest plays with whom the game suggests, until there is the box.</summary>
public sealed class MatchOfTheDayGameTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <param name="daysAway">After a long time a practice partner waits for him.</param>
    /// <param name="isKilled">The game ends with the last word, and the box comes with the next start.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(31, false)]
    [InlineData(0, true)]
    public void Six_words_bring_the_box(int daysAway, bool isKilled)
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.MOTDManager.IsAvailable);
        if (daysAway > 0)
        {
            // From then on it is known when he was here.
            _game.Until(static () => Root.RemoteStorageManager.WhenFirstFetchComplete.IsCompleted);
            _game.Settle();
            _game.Close();
            _game.Clock.Jump(TimeSpan.FromDays(daysAway));
            _game.Open();
            _game.Until(() => _game.Stage.Has("GamesHomeTab"));
            _game.Until(() => Root.MOTDManager is { UsingPracticePartnerAsMOTD: true, IsAvailable: true });
            // His last season says good-bye, or it is known too late that it has to.
            _game.CloseGreetings();
        }
        Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
        _game.Tap("MatchDialog/Play");
        _game.Until(() => Root.GameboardManager.GameboardState?.Simulation.Game is GameModel { IsMotd: true });
        _game.Until(() => !Root.MOTDManager.IsAvailable);
        var game = (GameModel)BoardPlay.Board.Simulation.Game;
        var boxes = 0;
        Root.Plenk.Get<BatchedTrackService>()!.EventLogged += told =>
            boxes += told.Data.GetValueOrDefault("class") is "motd_reward_moment" ? 1 : 0;
        for (var moves = 0; moves < Root.MOTDManager.UserFacingNumMovesForReward; moves++)
        {
            Assert.Null(Root.MOTDManager.UnclaimedMysteryBox);
            CloseAd();
            Assert.NotNull(_game.PlayWord(game));
            if (moves == 0)
            {
                PlayNoWord(game, "More", "Pass", "Primary");
                PlayNoWord(game, "Tools/Swap", _game.Stage.Find("RackTiles").Children[0].Name, "SwapChosen");
            }
            if (moves == 1)
                LookAtGames(game);
        }
        if (isKilled)
        {
            _game.Kill(static _ => true);
            _game.Open();
            _game.Until(() => _game.Stage.HasText("6 words"));
            return;
        }
        _game.Until(() => _game.Stage.HasText("6 words"));
        Assert.Equal(1, boxes);
    }

    /// <summary>The player was suggested to him, too, and doesn't know yet that he has asked.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Where_the_other_has_asked_before_both_play_his_game(int daysBefore)
    {
        var other = AskPlayer(daysBefore);
        _game.Tap("MatchDialog/Play");
        _game.Until(() => Root.GameboardManager.GameboardState?.Simulation.Game is GameModel { IsOwnMotd: true });
        _game.Until(() => !Root.MOTDManager.IsAvailable);
        _game.Settle();
        Assert.Single(Root.GamesManager.ActiveGames, game => game.Opponent?.HqxId == other);
        Assert.False(_game.Stage.Has("StartOfGame/Accept"));
    }

    [Fact]
    public void Who_has_asked_and_heard_no_answer_needs_not_say_yes_to_the_others_game()
    {
        var other = AskPlayer();
        _game.NextCut = static address =>
            address.EndsWith("hqx/games", StringComparison.Ordinal) ? Cut.BeforeAnswer : Cut.None;
        _game.Tap("MatchDialog/Play");
        _game.Tap("StandardDialog/Primary");
        _game.NextCut = static _ => Cut.None;
        _game.Until(() => FindGame() is { IsOwnMotd: true });
        Root.GameUIManager.EnterGame(FindGame()!, "test");
        _game.Until(static () => BoardPlay.IsIdle);

        GameModel? FindGame() => Root.GamesManager.ActiveGames.FirstOrDefault(game => game.Opponent?.HqxId == other);
    }

    /// <summary>Each day has its box.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_match_comes_in_the_place_of_who_has_blocked_the_player_or_plays_with_him_already(bool isBlocked)
    {
        // That he can't be reached is logged.
        using var log = new RecordedLog();
        var other = MeetBen();
        var self = Root.LoginManager.HqxId;
        if (isBlocked)
        {
            _game.Backend.Do(call =>
                call.Data.Run(
                    $"insert into blocks (player, other, since) values ({other.Value}, {self.Value}, {call.Unix})"
                )
            );
            Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
            _game.Tap("MatchDialog/Play");
            _game.Until(() => _game.Stage.HasText("No game this time"));
        }
        else
            Root.GameUIManager.StartCreateGameFlow(other, GameCreateType.Discover)
                .DoNotAwait(Log<MatchOfTheDayGameTest>.Instance);
        _game.Until(() => Root.MOTDManager is { IsAvailable: true, User: { } match } && match.HqxId != other);
    }

    /// <param name="turns">Of both. Without any of the player, he refuses the game.</param>
    [Theory]
    [InlineData(1, true)]
    [InlineData(4, true)]
    [InlineData(4, false)]
    public void Another_match_comes_in_the_place_of_who_has_just_parted_with_the_player(int turns, bool isByPlayer)
    {
        var ben = MeetBen();
        var id = _game.BeginGameOf(ben, turns);
        _game.Until(() => Root.GamesManager.GetGame(id)?.Opponent is not null);
        var (by, end) = (
            isByPlayer ? Root.LoginManager.HqxId : ben,
            turns == 1 ? BoardConstants.MetaMoveDeclineInvite : BoardConstants.MetaMoveResign
        );
        _game.MoveAtBackend(
            id,
            new()
            {
                UserId = by,
                MoveIndex = turns,
                FromX = end,
            }
        );
        _game.Until(() => Root.GamesManager.GetGame(id) is not { IsGameOver: false });
        _game.AwaitAnswers();
        Assert.True(Root.MOTDManager is { IsAvailable: true, User.IsBot: true });
        Assert.DoesNotContain(Root.DiscoverManager.DiscoverCandidates, card => card.UserModel?.HqxId == ben);
    }

    [Fact]
    public void Who_has_blocked_the_match_is_no_longer_named_as_the_reason_for_him()
    {
        const string reason = "Knows Nora";
        var match = MeetBen();
        var nora = _game.NewPlayer("Nora");
        _game.BeginGameOf(nora, turns: 2);
        _game.Backend.Do(call => call.Feature<GameBook>().Open(call, nora, match, new(), out _)).Finish();
        _game.Open();
        _game.Until(() => _game.Stage.HasText(reason));

        _game
            .Backend.Do(call =>
            {
                call.Player = nora;
                Blocks.Begin(call, match);
            })
            .Finish();
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Opponent of the day"));
        _game.AwaitAnswers();
        Assert.True(_game.Stage.HasText("Opponent of the day"));
        Assert.False(_game.Stage.HasText(reason));
    }

    [Fact]
    public void Whoever_wants_no_other_suggestions_still_meets_somebody_else_each_day()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.MOTDManager.IsAvailable);
        Root.SettingsManager.SetSettingEnabled(SettingsListItem.Discover, false);
        _ = Root.DiscoverManager.SetOptOutStatus(true);
        Root.SettingsManager.SetSettingEnabled(SettingsListItem.AutoStartFriendsOptOut, false);
        _game.Until(() => !Root.SettingsManager.HasSomethingToSend);
        var before = Root.MOTDManager.User;
        _game.GoTo(_game.Clock.GetUtcNow().AddDays(1));
        Root.HandleApplicationPause(true);
        Root.HandleApplicationPause(false);
        _game.Until(() => Root.MOTDManager.User != before);
    }

    /// <param name="restBefore">In seconds. Without one the last day's answers are still on their way.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(15)]
    public void After_a_nights_sleep_its_place_waits_for_the_next_one(float restBefore)
    {
        _game.BeginFirstGame();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Opponent of the day"));
        SlowLine.Steady = 1;
        _game.Open();
        _game.Until(() => _game.Stage.HasText("Opponent of the day"));
        _game.Stage.Run(restBefore);
        _game.Sleep(TimeSpan.FromHours(30));
        _game.Until(() => !_game.Stage.HasText("Opponent of the day"));
        _game.Until(() =>
        {
            Assert.False(_game.Stage.HasText("Quick game"), _game.Stage.Describe());
            return _game.Stage.HasText("Opponent of the day");
        });
    }

    [Fact]
    public void Whoever_wants_to_meet_nobody_new_gets_another_match_in_a_strangers_place()
    {
        MeetBen();
        Root.SettingsManager.SetSettingEnabled(SettingsListItem.Discover, false);
        _ = Root.DiscoverManager.SetOptOutStatus(true);
        Assert.False(Root.MOTDManager.IsAvailable);
        _game.Until(() => Root.MOTDManager is { IsAvailable: true, User.IsBot: true });
    }

    /// <returns>The player's match today.</returns>
    private HqxId MeetBen()
    {
        HqxId other = default;
        _game.Backend.Do(call =>
        {
            other = call.Feature<Accounts>().Create(call);
            call.Feature<Players>()
                .Add(
                    call,
                    other,
                    "Ben",
                    new() { Image = Portraits.First(call.Chance) },
                    new() { EnabledLocales = [new(LocaleCode.EN)] }
                );
            call.Data.Run(
                $"insert into plays values ({other.Value}, 1001, 1, {call.Unix}, 9, {"OX"}, 2, 0, 0, 0, 0, {""})"
            );
        });
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => Root.MOTDManager.IsAvailable);
        Assert.Equal(other, Root.MOTDManager.User?.HqxId);
        return other;
    }

    /// <summary>Somebody begins a game with the player, who is just being offered one with him.</summary>
    private HqxId AskPlayer(int daysBefore = 0)
    {
        var other = MeetBen();
        var self = Root.LoginManager.HqxId;
        Root.DialogManager.SpawnDialogWithData<MOTDDialogViewModel>();
        _game.Backend.Do(call =>
        {
            call.Player = other;
            call.Feature<GameBook>().Open(call, other, self, new() { CreateType = "Motd" }, out _);
            call.Data.Run($"update games set created = created - {daysBefore * 86400}");
        });
        return other;
    }

    /// <summary>Whoever isn't new any more sees one after some moves.</summary>
    private void CloseAd() =>
        _game.Until(() =>
        {
            if (_game.Stage.Has("AdScreen/Close") && _game.Stage.CanTap("AdScreen/Close"))
                _game.Stage.Tap("AdScreen/Close");
            return BoardPlay.IsIdle;
        });

    private void PlayNoWord(GameModel game, params string[] taps)
    {
        _game.AwaitTurn(game);
        foreach (var name in taps)
            _game.Tap(name);
        _game.AwaitTurn(game);
    }

    /// <summary>The list says how far the box is.</summary>
    private void LookAtGames(GameModel game)
    {
        Root.NavigationManager.NavigateTo(NavigationRoute.Games);
        _game.Until(() => _game.Stage.HasText("2 of 6 words"));
        Root.GameUIManager.EnterGame(game, "test");
        _game.Until(() => Root.GameboardManager.ActiveGameId.Value == game.Id);
    }
}
