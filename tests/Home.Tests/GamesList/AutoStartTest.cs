using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

/// <summary>Two people have played with each other, each on a device of his own.</summary>
public sealed class AutoStartTest : IDisposable
{
    private readonly HqxId _ann;
    private readonly HqxId _ben;
    private TestApp _app = new(static table => table.AddHomeScreen().AddAutoStart());
    private TestApp _other;

    public AutoStartTest()
    {
        Start();
        _ann = _app.Get<LoginManager>().HqxId;
        // Who has never played is suggested to nobody.
        _app.Backend.Do(call =>
            call.Data.Run(
                $"insert into plays values ({_ann.Value}, 1001, 1, {call.Unix}, 9, {"OX"}, 2, 0, 0, 0, 0, {""})"
            )
        );
        _other = _app;
        _app = _app.Restart(onNewDevice: true);
        Start();
        _ben = _app.Get<LoginManager>().HqxId;
    }

    private GamesManager Games => _app.Get<GamesManager>();

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_pause_of_both_one_game_waits_a_new_one_if_theirs_is_over(bool isOver)
    {
        var first = _app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic))!.Id!.Value;
        Move();
        Change();
        Move();
        if (isOver)
            PassToTheEnd();
        _app.Clock.Advance(TimeSpan.FromDays(3));
        for (var starts = 0; starts < 4; starts++)
        {
            Change();
            _app.Until(() => BegunGames == 1);
            _app.Run(2);
            Assert.Equal((1, isOver), (BegunGames, Games.GetGame(first)?.IsActive != true));
        }
    }

    [Fact]
    public void The_reminder_of_it_comes_again_with_the_wish_for_notices()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        var reminders = _app.Get<LocalNotificationManager>();
        _app.Until(() => HasReminderOfNewGame);
        // Meanwhile the player has wanted to hear only of his turns.
        reminders.CancelAllLocalNotifications();
        GameEventBus.Instance.Dispatch(RescheduleLocalNotificationsEvent.Instance);
        _app.Until(() => HasReminderOfNewGame);
    }

    [Fact]
    public void Nobody_gets_a_new_game_with_a_person_whom_he_has_blocked_since()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        _app.Until(() => HasReminderOfNewGame);
        _app.Wait(_app.Get<PlayerSafetyManager>().BlockUser(_ann));
        Assert.False(HasReminderOfNewGame);

        _app.Skip(TimeSpan.FromDays(3));
        _app.Run(3);
        Assert.Equal(1, GamesOfBoth());
    }

    [Fact]
    public void Nobody_gets_a_new_game_with_a_person_who_may_not_play()
    {
        using var expected = new RecordedLog();
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        Change();
        Move();
        Resign();
        _app.Backend.Do(call => call.Data.Run($"insert into restrictions (player, status) values ({_ann.Value}, 423)"));
        _app.Clock.Advance(TimeSpan.FromDays(3));
        Change();
        _app.Run(3);
        Assert.Equal(0, GamesOfBoth());
    }

    [Theory]
    [InlineData(false, 20)]
    [InlineData(true, 20)]
    // Their game is listed no more.
    [InlineData(false, 40)]
    public void Who_never_answers_or_lets_his_time_run_out_is_asked_for_no_further_game(bool hasAnswered, int days)
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        if (hasAnswered)
        {
            Change();
            Move();
        }
        _app.Skip(TimeSpan.FromDays(days));
        for (var starts = 0; starts < 2; starts++)
        {
            _app = _app.Restart();
            Start();
            _app.Run(3);
        }
        Assert.Equal(0, GamesOfBoth());
    }

    [Fact]
    public void Who_has_refused_a_game_gets_none_with_that_person_by_itself()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        Change();
        Resign();
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ben, GameCreateType.Rematch, GameType.Classic)));
        Move();
        Change();
        var (_, board) = OpenGame();
        Assert.True(_app.Wait(_app.Get<MovesManager>().DeclineGameInvite(board)));
        _app.Until(() => GamesOfBoth() == 0);
        _app.Skip(TimeSpan.FromDays(9));
        _app = _app.Restart();
        Start();
        _app.Run(3);
        Assert.Equal(0, GamesOfBoth());
    }

    [Fact]
    public void After_one_has_resigned_neither_gets_a_further_game_by_itself()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        Change();
        Move();
        _app.Until(() => HasReminderOfNewGame);
        Resign();
        Assert.False(HasReminderOfNewGame);
        _app.Clock.Advance(TimeSpan.FromDays(9));
        for (var starts = 0; starts < 4; starts++)
        {
            Change();
            _app.Run(3);
            Assert.Equal(0, BegunGames);
        }
    }

    [Fact]
    public void An_old_friend_is_suggested_in_a_language_of_both_and_plays_once_the_player_agrees()
    {
        Change();
        Choose(LocaleCode.DE, playsEnglish: true);
        Change();
        SuggestBen();
        var suggestions = _app.Get<AutoStartFriendsManager>();
        var suggested = Games.AllGames.Single(static one => one.IsAutostartFriend);
        Assert.Equal(
            (_ben, true, LocaleCode.EN),
            (suggested.Opponent!.HqxId, suggested.IsLocalGame(), suggested.Language)
        );
        Assert.False(suggestions.CanCreateAutoStartFriendGame);

        _ = _app.Get<GameUIManager>().EnterGame(suggested, "test", showChat: false);
        _app.Until(() => _app.Stage.Has("Accept"));
        _app.Run(3);
        _app.Stage.Tap("Accept");
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value > 0);
        Assert.Equal(LocaleCode.EN, _app.Get<GameboardManager>().GameSimulation!.Game.Language);
        _app.Until(() => !Games.AllGames.Any(static one => one.IsLocalGame()));
    }

    /// <summary>They end for nobody, and stand in no list.</summary>
    [Fact]
    public void Games_left_behind_in_past_events_keep_no_old_friend_away()
    {
        Change();
        for (var opponent = 1001; opponent <= 1003; opponent++)
            Assert.NotNull(
                _app.Wait(Games.CreateStandardGame(new HqxId(opponent), GameCreateType.Alpha, GameType.Classic))
            );
        int soloOpponent = _app.Kit<IProtoDatabase>().GetSetting("SoloSeriesBotUserId");
        _app.Backend.Do(call =>
        {
            call.Data.Run($"update games set create_type = 'FastSoloSeries'");
            call.Data.Run($"update seats set player = {soloOpponent} where player between 1001 and 1003");
        });
        Change();
        SuggestBen();
    }

    [Theory]
    [InlineData(true, LocaleCode.EN)]
    [InlineData(false, LocaleCode.DE)]
    public void A_game_begun_from_somebodys_card_is_in_what_both_play_or_else_in_what_he_does(
        bool playsEnglish,
        LocaleCode language
    )
    {
        Choose(LocaleCode.DE, playsEnglish);
        Change();
        Choose(LocaleCode.ES, playsEnglish);
        _app.Wait(Fetch(_ben));
        var ben = _app.Get<UserManager>().GetUser(_ben)!;
        PlayerCardModel[] card = [new(ben, "discover")];
        _app.Get<DialogManager>().SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(_ben, card);
        _app.Run(1);
        _app.Stage.Tap("PlayerCard_01/Play");
        _app.Until(() => GamesOfBoth() == 1);
        Assert.Equal(language, Games.ActiveGames.Single(static game => game.Opponent is { IsBot: false }).Language);
    }

    [Fact]
    public void Who_has_just_refused_a_game_is_not_suggested_for_another()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic)));
        Move();
        Change();
        var (_, board) = OpenGame();
        Assert.True(_app.Wait(_app.Get<MovesManager>().DeclineGameInvite(board)));
        _app.Until(() => GamesOfBoth() == 0);
        // They have played with each other long ago.
        _app.Backend.Do(call =>
            call.Data.Run($"insert into results values ({_ann.Value}, {_ben.Value}, 1, 0, 1, 2, -1, 1)")
        );
        for (var starts = 0; starts < 2; starts++)
        {
            _app = _app.Restart();
            Start();
            _app.Run(5);
            Assert.DoesNotContain(Games.AllGames, static one => one.IsAutostartFriend);
            _app.Clock.Advance(TimeSpan.FromDays(1));
        }
    }

    [Fact]
    public void A_suggestion_goes_once_the_friend_has_begun_a_game()
    {
        SuggestBen();
        Change();
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.AutostartFriends, GameType.Classic)));
        Change();
        _app.Until(() => GamesOfBoth() == 1 && !Games.AllGames.Any(static one => one.IsLocalGame()));
    }

    [Fact]
    public void The_match_of_the_day_stays_until_the_player_has_taken_up_his_game()
    {
        Assert.NotNull(_app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Motd, GameType.Classic)));
        Move();
        Change();
        var (match, ben) = (_app.Get<MOTDManager>(), _app.Get<UserManager>().GetUser(_ben)!);
        ben.MotdDate = TimeUtils.ServerDateTime().Ticks;
        match.Model.PreviousMotdIds.Add(_ben);
        Assert.True(match.IsAvailable);
        Move();
        Assert.False(match is { IsAvailable: true, User.HqxId: var id } && id == _ben);
        _app.Until(() => match is { IsAvailable: true, User.HqxId: var other } && other != _ben);
    }

    [Fact]
    public void A_suggestion_goes_when_it_is_declined_or_old()
    {
        var suggestions = _app.Get<AutoStartFriendsManager>();
        var ann = _app.Get<UserManager>().GetOrAddUser(_ann, UserGroup.RecentOpponents);
        var game = Games.CreateLocalGame(ann, GameCreateType.AutostartFriends, GameType.Classic);
        _ = _app.Get<GameUIManager>().EnterGame(game, "test", showChat: false);
        _app.Until(() => _app.Stage.Has("Decline"));
        _app.Run(3);
        _app.Stage.Tap("Decline");
        _app.Run(1);
        Assert.Empty(Games.AllGames);

        Games.CreateLocalGame(ann, GameCreateType.AutostartFriends, GameType.Classic);
        suggestions.OnEvent(new WarmLaunchedEvent());
        Assert.Single(Games.AllGames);
        _app.Skip(TimeSpan.FromDays(2.1));
        _app.Run(1);
        Assert.Empty(Games.AllGames);
    }

    /// <summary>As the language in which the player is asked.</summary>
    private void Choose(LocaleCode language, bool playsEnglish)
    {
        var settings = _app.Get<SettingsManager>();
        settings.SetLocaleEnabled(language, true);
        settings.SetLocaleEnabled(LocaleCode.EN, playsEnglish);
        settings.SetDefaultLocale(language);
        _app.Until(() => !settings.HasSomethingToSend);
    }

    private async Task<bool> Fetch(HqxId player)
    {
        await _app.Get<UserManager>().FetchUsersAndProfilesByHqxIds(UserGroup.Miscellaneous, [player]);
        return true;
    }

    /// <summary>On Ann's device, after a game with him.</summary>
    private void SuggestBen()
    {
        var game = _app.Wait(Games.CreateStandardGame(_ann, GameCreateType.Rematch, GameType.Classic))!;
        _app.Backend.Do(call =>
        {
            call.Data.Run($"update games set is_over = true where id = {game.Id!.Value}");
            // Both have played in it.
            call.Data.Run($"insert into results values ({_ann.Value}, {_ben.Value}, {game.Id!.Value}, 0, 1, 2, -1, 1)");
        });
        Change();
        _app.Until(() => Games.AllGames.Any(static one => one.IsAutostartFriend));
    }

    private bool HasReminderOfNewGame =>
        _app.Get<LocalNotificationManager>()
            .Model.Reminders.Exists(static one => one.Identifier.Feature == LocalNotificationFeature.AutoStartReact);

    /// <summary>A practice partner may have begun one of his own.</summary>
    private int GamesOfBoth() => Games.ActiveGames.Count(static game => game.Opponent is { IsBot: false });

    /// <summary>Without one that is only suggested.</summary>
    private int BegunGames =>
        Games.ActiveGames.Count(static game => game.Opponent is { IsBot: false } && !game.IsLocalGame());

    private void Start()
    {
        _ = (_app.Get<ExternalAssetManager>(), _app.Get<DiscoverManager>(), _app.Get<GamesListManager>());
        _ = (_app.Get<AutoStartFriendsManager>(), _app.Get<AutoStartReactUIManager>());
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _app.Get<GamesListManager>().RefreshGames(GamePollSubType.ColdLaunch);
        _app.Until(() => Games.HasFetchedGamesSinceColdLaunch.Value);
    }

    /// <summary>The other one takes his device.</summary>
    private void Change()
    {
        (_other, _app) = (_app, _app.RestartOn(_other));
        Start();
    }

    private void Resign()
    {
        var (_, board) = OpenGame();
        var end = new GameSimulation.ResignMove(board);
        Assert.True(end.Apply(board));
        _app.Get<MovesManager>().Commit(end, board);
        _app.Until(() => GamesOfBoth() == 0);
    }

    /// <summary>Three passes in a row end a game.</summary>
    private void PassToTheEnd()
    {
        for (var passes = 0; passes < 3; passes++)
        {
            Change();
            var (_, board) = OpenGame();
            var pass = new GameSimulation.PassMove();
            Assert.True(pass.Apply(board));
            board.CheckAndMarkGameAsOver();
            _app.Get<MovesManager>().Commit(pass, board);
            _app.Until(() => !_app.Get<MovesManager>().HasSomethingToSend);
        }
        // The back end waits a while for the word of the device.
        _app.Skip(TimeSpan.FromMinutes(1));
        _app.Wait(Games.FetchGames(GamePollSubType.PullToRefresh, forceRefresh: true));
        Assert.Equal(0, BegunGames);
    }

    private (GameModel Game, GameSimulation Board) OpenGame()
    {
        var game = Games.ActiveGames.Single(static game => game.Opponent is { IsBot: false });
        return (game, _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: true))!);
    }

    private void Move()
    {
        var (game, board) = OpenGame();
        var move = new Bot().PlayTurn(board, game.LocalPlayer!.HqxId, new Random(1));
        Assert.True(_app.Wait(_app.Get<MovesManager>().SendMove(game, move, sendGameOverMove: false)));
    }
}
