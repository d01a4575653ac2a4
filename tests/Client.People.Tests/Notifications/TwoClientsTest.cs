using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Two clients at once: of two players, or of one.</summary>
public sealed class TwoClientsTest : IDisposable
{
    private const string Present = "Good to have you here";

    /// <summary>
    /// Nothing is due in the next half hour. Later in the day, the puzzle's reminder comes half a minute after a first start.
    /// </summary>
    private static readonly DateTimeOffset Morning = new(2026, 12, 24, 7, 30, 0, TimeSpan.Zero);

    private readonly TestGame _game = new(isAlone: false, time: Morning);
    private readonly OtherGame _other;

    public TwoClientsTest()
    {
        _other = new OtherGame(_game);
        Begin(_game);
    }

    public void Dispose()
    {
        _other.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void The_others_move_shows_as_a_notice_elsewhere_as_a_banner_in_front_and_not_on_its_board()
    {
        ModelRoot.Instance!.BriskoPushNotification.AreAllowed = true;
        BeginWithOther();
        _game.Tap("Header/Back");

        _game.Stage.Desktop.Leave();
        _other.Play(Answer);
        _game.Until(() => _game.Stage.Desktop.Notices.Count > 0);
        Assert.Single(_game.Stage.Desktop.Notices).Tapped();
        Pass(_game);
        _game.Tap("Header/Back");
        _other.Play(Pass);
        _game.Tap("Banner/Action");

        Pass(_game);
        _other.Play(Pass);
        _game.Until(static () => FindGame() is { IsLocalPlayersTurn: true });
        _game.Stage.Run(3);
        Assert.False(_game.Stage.Has("Banner"));
        Assert.Empty(_game.Stage.Desktop.Notices);
    }

    /// <summary>It counts for nobody.</summary>
    [Fact]
    public void An_invitation_that_is_refused_is_no_victory()
    {
        var opponent = _other.Ask(static game =>
        {
            Begin(game);
            return $"{ModelRoot.Instance!.UserManager.CurrentUser!.BriskoAccountId}";
        });
        ModelRoot.Instance!.BriskoPushNotification.AreAllowed = true;
        ModelRoot.Instance!.DeepLinkManager.HandleLink(
            $"?lx_action=navigate&lx_screen=create_game_dialog&lx_opponent_id={opponent}"
        );
        _game.Tap("CreateGameDialog/Play");
        _game.Until(static () => BoardPlay.IsIdle);
        _game.LayWord();
        _game.Tap("Tools/Play");
        _game.Until(static () => FindGame() is { IsLocalPlayersTurn: false, HasPendingMove: false });
        _game.Stage.Run(3);
        _game.Tap("Header/Back");
        _game.UntilHome();
        var refused = $"{FindGame()!.Opponent!.DisplayName} said no";

        _other.Play(static game =>
        {
            ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
            game.Until(static () => FindGame() is { IsLocalPlayersTurn: true });
            ModelRoot.Instance!.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={FindGame()!.Id}");
            TapOnceFree(game, "StartOfGame/Decline");
            game.Tap("StandardDialog/Secondary");
            game.Settle();
            Assert.NotNull(FindGame());
            TapOnceFree(game, "StartOfGame/Decline");
            game.Tap("StandardDialog/Primary");
            game.Until(static () => FindGame() is null);
            game.Until(static () =>
                ModelRoot.Instance!.GamesManager.Games.All(static one => one is { HasPendingMove: false })
            );
        });
        _game.Until(() => _game.Stage.Has("Banner/Action") && _game.Stage.HasText(refused));
        _game.Tap("Banner/Action");
        _game.Skip("Result");
        _game.Until(() => _game.Stage.CanTap("Result/ToGames"));
        Assert.Equal("They said no", _game.Stage.Text("Result/Banner/Title"));
        Assert.False(_game.Stage.Has("Confetti") || _game.Stage.Has("YourCrown"));
    }

    /// <param name="isInvited">To another game, before the last one was over.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_both_tap_rematch_sit_at_one_board(bool isInvited)
    {
        PlayUntilTheOtherResigns(isInvited);
        var theirs = _other.BeginToAsk(static game =>
        {
            game.Tap("Footer/Again");
            game.Until(IsAtBoard);
            return $"{ModelRoot.Instance!.GameboardManager.ActiveGameId.Value}";
        });
        _game.Tap("Footer/Again");
        _game.Until(IsAtBoard);
        _game.Until(() => theirs.IsCompleted);
        Assert.Equal(End(theirs), $"{ModelRoot.Instance!.GameboardManager.ActiveGameId.Value}");
    }

    [Fact]
    public void Who_has_asked_for_a_rematch_too_is_told_of_a_move_and_not_invited()
    {
        PlayUntilTheOtherResigns();
        _other.Play(static game =>
        {
            game.Tap("Footer/Again");
            game.Until(IsAtBoard);
        });
        _game.Tap("Footer/Again");
        _game.Until(() => IsAtBoard() && BoardPlay.IsIdle);
        _game.Back();
        _game.Until(() => _game.Stage.HasText("New game · just now"));
        _other.Play(Pass);
        _game.Until(() => _game.Stage.Has("Banner/Action"));
        Assert.False(_game.Stage.HasText("invites you to a game"));
        Assert.False(_game.Stage.HasText("wants to play with you"));
    }

    [Fact]
    public void Who_has_turned_chat_off_hears_of_no_message()
    {
        var opponent = _other.Ask(static game =>
        {
            Begin(game);
            return $"{ModelRoot.Instance!.UserManager.CurrentUser!.BriskoAccountId}";
        });
        var root = ModelRoot.Instance!;
        root.BriskoPushNotification.AreAllowed = true;
        root.DeepLinkManager.HandleLink($"?lx_action=navigate&lx_screen=create_game_dialog&lx_opponent_id={opponent}");
        _game.Tap("CreateGameDialog/Play");
        Pass(_game);
        _game.Tap("Header/Back");
        _game.Until(() => _game.Stage.Has("NewGame"));
        root.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
        _game.Tap("Actions/Chat");
        _game.TapText("Turn off");
        _game.Until(() => !root.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings));
        _game.Until(() => !root.SettingsManager.HasSomethingToSend);

        _game.Stage.Desktop.Leave();
        _other.Play(static game =>
        {
            var root = ModelRoot.Instance!;
            root.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
            game.Until(static () => FindGame() is { IsLocalPlayersTurn: true });
            root.ConversationManager.SendNewMessage(
                ConversationUtils.GetConversationId(root.LoginManager.Pid, FindGame()!.Opponent!.BriskoAccountId),
                "Hello there",
                MessageType.Plaintext,
                FindGame()!.Id!.Value
            );
            game.Until(static () => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
            ModelRoot.Instance!.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={FindGame()!.Id}");
            TapOnceFree(game, "StartOfGame/Accept");
            Pass(game);
        });
        // The move comes after the message.
        _game.Until(() => _game.Stage.Desktop.Notices.Count > 0);
        Assert.StartsWith("It’s your turn", Assert.Single(_game.Stage.Desktop.Notices).Title, StringComparison.Ordinal);
    }

    [Fact]
    public void A_present_that_was_claimed_on_one_device_goes_on_the_other()
    {
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => _game.Stage.HasText(Present) && ModelRoot.Instance!.EconomyManager.CoinBalance > 0);
        var coins = ModelRoot.Instance!.EconomyManager.CoinBalance;
        MakeOtherADeviceOfPlayer();
        _other.Play(static game =>
        {
            Begin(game);
            game.Tap("Buttons/BarButton_01");
            game.TapText("Claim");
            game.Until(() => !game.Stage.HasText(Present));
        });
        _game.Until(() => !_game.Stage.HasText(Present));
        _game.Until(() => ModelRoot.Instance!.EconomyManager.CoinBalance == coins + 20);
    }

    [Fact]
    public void An_invitation_that_was_accepted_on_one_device_is_no_question_on_the_other()
    {
        _game.BeginGameOf(_game.NewPlayer("Ben"), turns: 1);
        _game.Until(() => _game.Stage.HasText("wants to play with you"));
        MakeOtherADeviceOfPlayer();
        _other.Play(static game =>
        {
            Begin(game);
            game.TapText("wants to play with you");
            TapOnceFree(game, "StartOfGame/Accept");
            game.Until(() => game.Stage.Has("Rack"));
            game.Stage.Run(3);
            game.Until(static () => !ModelRoot.Instance!.RemoteStorageManager.HasSomethingToSend);
        });
        _game.Until(() => !_game.Stage.HasText("wants to play with you"));
        _game.TapText("Ben");
        _game.Until(() => _game.Stage.Has("Rack") || _game.Stage.Has("StartOfGame/Accept"));
        Assert.False(_game.Stage.Has("StartOfGame/Accept"));
    }

    private void MakeOtherADeviceOfPlayer()
    {
        var folder = _other.Ask(static game => game.Folder);
        foreach (var file in Directory.EnumerateFiles(_game.Folder))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)), overwrite: true);
    }

    private void BeginWithOther()
    {
        var opponent = _other.Ask(static game =>
        {
            Begin(game);
            return $"{ModelRoot.Instance!.UserManager.CurrentUser!.BriskoAccountId}";
        });
        ModelRoot.Instance!.DeepLinkManager.HandleLink(
            $"?lx_action=navigate&lx_screen=create_game_dialog&lx_opponent_id={opponent}"
        );
        _game.Tap("CreateGameDialog/Play");
        Pass(_game);
    }

    private static void Answer(TestGame game)
    {
        // Its time stood still meanwhile.
        ModelRoot.Instance!.GamesManager.FetchGames(GamePollSubType.Debug, forceRefresh: true);
        game.Until(static () => FindGame() is { IsLocalPlayersTurn: true });
        ModelRoot.Instance!.DeepLinkManager.HandleLink($"?lx_action=game&lx_game_id={FindGame()!.Id}");
        TapOnceFree(game, "StartOfGame/Accept");
        Pass(game);
    }

    /// <summary>Both see the result.</summary>
    private void PlayUntilTheOtherResigns(bool isInvited = false)
    {
        BeginWithOther();
        _other.Play(Answer);
        if (isInvited)
        {
            var id = _game.BeginGameOf(FindGame()!.Opponent!.HqxId, turns: 1);
            _game.Until(() => ModelRoot.Instance!.GamesManager.GetGame(id) is { Moves.Count: 1 });
            _game.Clock.Jump(TimeSpan.FromSeconds(5));
        }
        _other.Play(static game =>
        {
            TapOnceFree(game, "Tools/More");
            game.Tap("Menu/Resign");
            game.Tap("StandardDialog/Primary");
            game.Until(() => game.Stage.CanTap("Footer/Again"));
        });
        _game.Until(() => _game.Stage.CanTap("Footer/Again"));
    }

    private static void Begin(TestGame game)
    {
        game.Open();
        game.Tap("Guest");
        game.Until(() => game.Stage.Has("NewGame"));
    }

    private static void TapOnceFree(TestGame game, string name)
    {
        game.Until(() => game.Stage.CanTap(name));
        game.Tap(name);
    }

    /// <summary>That of the two players. Meanwhile a practice partner may have begun one with each.</summary>
    private static GameModel? FindGame() =>
        ModelRoot.Instance!.GamesManager.ActiveGames.SingleOrDefault(static one =>
            one is { GameType: GameType.Classic, IsAgainstOpenPracticePartner: false }
        );

    private static string End(Task<string> asked) => asked.GetAwaiter().GetResult();

    private static bool IsAtBoard() =>
        ModelRoot.Instance!.GamesManager.ActiveGames.Any(static game =>
            game.Id == ModelRoot.Instance!.GameboardManager.ActiveGameId.Value
        );

    private static void Pass(TestGame game)
    {
        game.Until(() => game.Stage.Has("Rack"));
        // Who begins sees first whom he plays with.
        game.Stage.Run(2);
        TapOnceFree(game, "Tools/More");
        game.Tap("Menu/Pass");
        game.Tap("StandardDialog/Primary");
        // While the other plays, nothing is sent here.
        game.Until(static () => FindGame() is { IsLocalPlayersTurn: false, HasPendingMove: false });
        game.Stage.Run(3);
    }
}
