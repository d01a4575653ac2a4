using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests;

/// <summary>Members play with each other, and practice partners keep them company.</summary>
public sealed class ClubGamesTest : IDisposable
{
    private readonly TestGame _game = new();

    private static GuildsManager Guilds => ModelRoot.Instance!.GuildsManager;

    private static GamesManager Games => ModelRoot.Instance!.GamesManager;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_wish_for_a_game_is_taken_up_and_a_member_s_wish_can_be()
    {
        Join();
        _game.Tap("Floating/Ask");
        _game.Until(() => _game.Stage.HasText("You want a game"));
        _game.Until(() => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
        Hasten("clubs.take_up_game");
        _game.Until(() => Games.ActiveGames.Any(game => Guilds.IsPlayerInGuild(game.Opponent?.BriskoAccountId)));
        _game.Tap("Floating/Later");
        // Minutes count as well: he would else come too early.
        _game.Until(() => _game.Stage.Describe().Contains("You’ve asked already. Ask again in 3 hours 5"));
        _game.Tap("Alone/Body");

        Hasten("clubs.ask_for_game");
        _game.TapText("Accept");
        _game.Until(() => Games.ActiveGames.Count(game => Guilds.IsPlayerInGuild(game.Opponent?.BriskoAccountId)) == 2);
        _game.Until(() => ModelRoot.Instance!.NavigationManager.IsOnGameboardRoute);
    }

    [Fact]
    public void A_wish_that_somebody_has_taken_up_is_left_alone_by_practice_partners()
    {
        Join();
        var ben = _game.NewMember(Guilds.CurrentGuild!.GuildId, "Ben");
        _game.Tap("Floating/Ask");
        _game.Until(() => _game.Stage.HasText("You want a game"));
        _game.Until(() => !ModelRoot.Instance!.ConversationManager.HasSomethingToSend);
        var player = ModelRoot.Instance!.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
                call.Feature<GameBook>().Open(call, ben, player, new() { CreateType = "ClubRequested" }, out _)
            )
            .Finish();
        Hasten("clubs.take_up_game");
        _game.Settle();
        long games = 0;
        _game
            .Backend.Do(call =>
                games = call.Data.Number(
                    $"select count(*) from seats join games on id = game where player = {player.Value} and create_type = 'ClubRequested'"
                ) ?? 0
            )
            .Finish();
        Assert.Equal(1, games);
    }

    /// <summary>Whoever begins it knows that beforehand, and the other one isn't asked.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void With_a_member_of_another_language_a_game_begins_in_his(bool hasAsked)
    {
        var club = _game.OpenWithClub("Two Pens");
        var rui = _game.NewMember(club, "Rui", LocaleCode.PT);
        if (hasAsked)
        {
            _game
                .Backend.Do(call =>
                    call.Feature<Conversations>()
                        .Tell(
                            call,
                            GuildTalk.IdOf(club)!,
                            new() { Type = new(MessageType.GuildStartGameRequest), GuildId = club.Value },
                            "",
                            rui
                        )
                )
                .Finish();
            _game.TapText("Accept");
        }
        else
        {
            _game.Tap("Choices/Members");
            _game.TapText("Rui");
            _game.Tap("ClubMemberMenu/Play");
        }
        _game.Until(static () => ModelRoot.Instance!.NavigationManager.IsOnGameboardRoute);
        Assert.Equal(LocaleCode.PT, Games.ActiveGames.Single(game => game.Opponent?.HqxId == rui).Language);
    }

    [Fact]
    public void In_a_window_widened_during_a_game_nothing_of_home_lies_below_what_stands_beside_it()
    {
        _game.Device = Device.Window1280 with { Width = 450, Height = 860 };
        Join();
        Hasten("clubs.ask_for_game");
        _game.Until(() => _game.Stage.HasText("Accept"));
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        WidenDuringGame(1270, 900);
        ComeTo("GamesHomeTab");
        ComeTo("GameCell");
        WidenDuringGame(1920, 1080);
        _game.TapText("Accept");
        _game.Until(static () => ModelRoot.Instance!.NavigationManager.IsOnGameboardRoute);
    }

    private void WidenDuringGame(int width, int height)
    {
        _game.Until(static () => BoardPlay.IsIdle);
        Display.SetSize(width, height, fullScreen: false);
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.Has("CreateGameScreen/Panel"));
        foreach (var tab in new[] { "Games", "Friends", "Standings", "Events", "Store", "Clubs" })
        {
            ComeTo($"{tab}HomeTab");
            _game.Settle();
            // The panel slides there, which may begin late.
            _game.Until(() => !LiesBelow("UIRoot/DialogRoot/CreateGameScreen"));
        }
    }

    private bool LiesBelow(string page) =>
        Array.Exists(_game.Stage.Describe().Split('\n'), line =>
            line.StartsWith("PhoneHomeLayout/Home", StringComparison.Ordinal)
            && line.Contains($"[can't be touched: {page}", StringComparison.Ordinal)
        );

    /// <summary>What greets the player may come at any time.</summary>
    private void ComeTo(string name) =>
        _game.Until(() =>
        {
            if (_game.Stage.CanTap(name))
                return _game.Stage.Tap(name);
            // The key counts for what the player has had time to see.
            _game.Stage.Run(2);
            _game.Back();
            return false;
        });

    private void Join()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => ModelRoot.Instance!.FtueFlagManager.FlagDataReady.Value && Guilds.IsMembershipKnown.Value);
        _game.Until(() => _game.Backend.Switchboard.IsOnline(ModelRoot.Instance!.LoginManager.HqxId));
        _game.Until(() => ModelRoot.Instance!.GuildsUIManager.FirstOpenRecommendation is not null);
        var joined = ModelRoot.Instance!.GuildsUIManager.TryJoinFirstOpenRecommendation(JoinSource.Recommended);
        _game.Until(() => joined.IsCompleted && Guilds.HasValidCurrentGuild && Guilds.IsFeatureUnlocked());
        _game.Tap("ClubsHomeTab");
        _game.Tap("ClubWelcome/Ok");
    }

    private void Hasten(string task) => _game.Backend.Do(call => call.Feature<Schedule>().Hasten(call, task)).Finish();
}
