using Brisko.Core.Net;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Board;
using Lexaloo.Clubs;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Tests.Clubs;

/// <summary>Ann, who holds the device, and Ben are in a club.</summary>
public sealed class ClubChatPanelTest : IDisposable
{
    private readonly TestApp _app;
    private readonly ServiceSession _bensSession;
    private readonly HqxId _ben;
    private readonly GuildId _club;
    private int _written;

    public ClubChatPanelTest()
    {
        _app = new TestApp(static table =>
            table
                .AddAllBelowFeatures()
                .AddLoginScreens()
                .AddSafety()
                .AddReports()
                .AddChat()
                .AddClubs()
                .AddFeaturesBeside<GameboardViewModel>()
        );
        _ben = _app.Play();
        _bensSession = _app.Kit<ServiceClientBase>().Session!;
        _app = _app.Restart(onNewDevice: true);
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<ChatUIManager>();
        _ = _app.Get<GuildsUIManager>();
        _app.Play();
        _app.Until(() => Guilds.HasCompletedInitialGuildFetch.Value && _app.Get<ChatUIManager>().IsInitialized.Value);
        GuildId club = default;
        _app.Backend.Do(call =>
        {
            var looks = new GuildAttributesData { InviteStatus = new(GuildInviteStatus.Open) };
            club = BackendClubs.Found(call, "Bees", looks, "bee", "ZZ").Id;
            BackendClubs.Join(call, BackendClubs.Find(call, club)!, _ben, isFounder: true);
        });
        _club = club;
        var joined = Guilds.RequestToJoinGuildAsync(_app.Wait(Guilds.FetchGuildFullAsync(club)), JoinSource.Search);
        _app.Until(() => joined.IsCompleted && Guilds.HasValidCurrentGuild);
        PanelScreen.Show(Content.Load<SceneObject>("clubs/ClubChatPanel").WaitInPlace()!);
        _app.Run(0.5);
    }

    private GuildsManager Guilds => _app.Get<GuildsManager>();

    private string Talk => GuildTalk.IdOf(_club)!;

    private string BensName => _app.Get<UserManager>().GetUser(_ben)!.DisplayName;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void Members_see_each_others_words_with_name_and_role()
    {
        _app.Stage.Tap("Field");
        _app.Stage.Type("Hi <b>Ben</b>");
        _app.Stage.Tap("Send");
        _app.Run(0.1);
        Assert.True(_app.Stage.HasText("Hi <b>Ben</b>"));
        _app.Until(() => !_app.Get<ConversationManager>().HasSomethingToSend);
        Assert.Contains(
            "Hi <b>Ben</b>",
            AskAsBen(service => service.Get(Talk, new())).Messages!.Values.Select(static message => message.Text)
        );

        WriteAsBen("Hello Ann");
        _app.Until(() => _app.Stage.HasText("Hello Ann"));
        Assert.True(_app.Stage.HasText(BensName));
        Assert.True(_app.Stage.HasText("Leader"));
    }

    [Fact]
    public void Without_chat_only_the_club_itself_is_heard()
    {
        WriteAsBen("Hello Ann");
        _app.Until(() => _app.Stage.HasText("Hello Ann"));
        _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        _app.Run(0.5);
        Assert.False(_app.Stage.HasText("Hello Ann"));
        Assert.True(_app.Stage.HasText("You joined the club"));
        Assert.True(_app.Stage.HasText("Your chat is off"));
    }

    [Theory]
    [InlineData("has blocked Ben")]
    [InlineData("is blocked by Ben")]
    [InlineData("has muted Ben")]
    [InlineData("has switched off the chat")]
    public void What_the_player_has_done_himself_or_is_not_to_read_is_no_news_and_does_not_show(string why)
    {
        var flows = _app.Get<GuildsUIManager>();
        // That he has joined stands there.
        Assert.Equal(0, flows.NumUnreadChatMessages);
        WriteAsBen("Hello Ann");
        _app.Until(() => flows.NumUnreadChatMessages == 1 && _app.Stage.HasText("Hello Ann"));
        if (why == "has blocked Ben")
            _app.Get<UserManager>().UpdateBlockedUsers([_ben]);
        else if (why == "is blocked by Ben")
            _app.Get<UserManager>().MarkOutOfReach(_ben);
        else if (why == "has muted Ben")
            _app.Wait(_app.Get<ConversationManager>().MuteConversation(Accounts.PidOf(_ben)));
        else
            _app.Get<SettingsManager>().SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        Assert.Equal(0, flows.NumUnreadChatMessages);
        _app.Until(() => !_app.Stage.HasText("Hello Ann"));
    }

    [Fact]
    public void Nobody_is_asked_to_write_where_only_practice_partners_are()
    {
        Assert.True(_app.Stage.Has("Writing"));
        _app.Backend.Do(call =>
        {
            BackendClubs.Join(call, BackendClubs.Find(call, _club)!, new(1001));
            BackendClubs.Leave(call, BackendClubs.Find(call, _club)!, _ben, isRemoved: false);
        });
        var guild = _app.Wait(Guilds.FetchGuildFullAsync(_club));
        var members = guild.Members.Select(static member => member.PlayerId);
        _ = _app.Get<UserManager>().FetchUsersAndProfilesByVridsAsync([.. members], UserGroup.Miscellaneous);
        _app.Until(() => _app.Stage.HasText("Nobody to chat with yet"));
        Assert.False(_app.Stage.Has("Writing"));
    }

    [Fact]
    public void Whoever_is_alone_in_his_club_asks_nobody_for_a_game()
    {
        Assert.True(_app.Stage.Has("Floating/Ask"));
        _app.Backend.Do(call => BackendClubs.Leave(call, BackendClubs.Find(call, _club)!, _ben, isRemoved: false));
        _app.Wait(Guilds.FetchGuildFullAsync(_club));
        _app.Until(() => !_app.Stage.Has("Floating/Ask"));
        Assert.Equal((false, true), (_app.Stage.Has("Floating/Later"), _app.Stage.Has("Floating/Invite")));
    }

    [Fact]
    public void Who_has_all_games_that_one_can_have_meanwhile_reads_why_he_cannot_ask_for_another()
    {
        Assert.True(_app.Stage.Has("Floating/Ask"));
        var games = _app.Get<GamesManager>();
        for (var game = 1; game <= 51; game++)
            games.Model.AllGames[game] = new GameModel { CurrentMoveUserId = _ben };
        _app.Stage.Tap("Floating/Ask");
        _app.Until(() => _app.Stage.HasText("You can’t have any more games. Finish one first."));
        Assert.False(_app.Stage.Has("Floating/Ask"));
    }

    [Fact]
    public void The_way_to_a_game_says_what_it_is_each_time_the_player_comes_to_his_club()
    {
        _app.Run(9);
        Assert.Equal(0, WidthOfWords());
        GameEventBus.Instance.Dispatch(GuildsScreenReachedEvent.Instance);
        _app.Run(1);
        Assert.True(WidthOfWords() > 50);

        float WidthOfWords() => _app.Stage.Find("Ask/Words").Box!.Area.Width;
    }

    [Fact]
    public void A_member_lets_in_who_asks_and_is_told_when_that_fails()
    {
        var (eva, tom) = (NewPlayer("Eva"), NewPlayer("Tom"));
        Ask(eva);
        Assert.True(_app.Stage.HasText("Eva"));
        _app.Stage.Tap("Accept");
        _app.Until(() => Guilds.CurrentGuild!.MemberCount == 3);
        _app.Until(() => !_app.Stage.HasText("asks to join"));

        Ask(tom);
        _app.Backend.Do(call => ClubWaiting.DeleteRequest(call, _club, tom));
        _app.Stage.Tap("Accept");
        _app.Until(() => _app.Stage.HasText("This player can’t join right now"));
        Assert.Equal(3, Guilds.CurrentGuild!.MemberCount);
    }

    [Fact]
    public void The_best_words_lead_to_all_only_as_long_as_they_are_those_of_the_last_hour()
    {
        GuildsOneWordLeaderboardData best = new()
        {
            Id = _ben.Value,
            WordPlayed = "HEAVEN",
            EndTime = 100,
        };
        _app.Backend.Do(call =>
            call.Feature<Conversations>()
                .Tell(
                    call,
                    Talk,
                    new()
                    {
                        Type = new(MessageType.GuildOneWordResult),
                        Vrid = Accounts.PidOf(_ben).Value,
                        OneWordResultsMeta = new() { Leaderboard = [best] },
                    }
                )
        );
        TellHour(best);
        var fetched = _app.Get<ConversationManager>().FetchLatestMessages(Talk);
        _app.Until(() => fetched.IsCompleted && _app.Stage.HasText("See all"));
        TellHour(new() { Id = _ben.Value, EndTime = 3700 });
        _app.Until(() => !_app.Stage.HasText("See all"));
        Assert.True(_app.Stage.HasText(BensName));
    }

    private static void TellHour(GuildsOneWordLeaderboardData bestBefore) =>
        GameEventBus.Instance.Dispatch(
            new GuildsHqxMetaDataUpdatedHubletEvent(
                new() { GuildOneWord = new() { PreviousLeaderboard = [bestBefore] } }
            )
        );

    private void Ask(HqxId player)
    {
        _app.Backend.Do(call => ClubWaiting.Ask(call, _club, player));
        var fetched = Guilds.FetchCurrentGuildRequestsAsync();
        _app.Until(() => fetched.IsCompleted && _app.Stage.HasText("asks to join"));
    }

    private HqxId NewPlayer(string name)
    {
        HqxId player = default;
        _app.Backend.Do(call =>
        {
            player = call.Feature<Accounts>().Create(call);
            call.Feature<Players>().Add(call, player, name, new(), new());
        });
        return player;
    }

    private void WriteAsBen(string text)
    {
        var meta = new ConversationMessageMeta { Type = new(MessageType.Plaintext), Uid = $"{++_written}" };
        AskAsBen(service => service.Message(Talk, text, "", meta));
        var fetched = _app.Get<ConversationManager>().FetchLatestMessages(Talk);
        _app.Until(() => fetched.IsCompleted);
    }

    private T AskAsBen<T>(Func<ConversationService, Task<ServiceClientResult<T>>> request)
    {
        using var client = new ServiceClient(
            _app.Kit<WebClientBase>(),
            _app.Kit<ServicesSettings>(),
            _app.Kit<DeviceInfoBase>()
        );
        client.SetSession(_bensSession);
        return _app.Wait(request(new ConversationService(client))).ResponseValue!;
    }
}
