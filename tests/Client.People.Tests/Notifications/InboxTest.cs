/*
 * Checks what the player finds in his inbox: the present for a new player, messages that features
 * leave there, and the way back after following one. The tests tap through the stage and read the
 * managers through Root to see what has really changed. The game isn't open when a test begins, so
 * each one opens it first. Changes at the back end reach the inbox with a delay, which is why
 * nearly every step waits for a visible or stored result before the next.
 */
using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Clubs;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Solo;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class InboxTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    /// <summary>
    /// Looked up anew at each use, so that after an update it is the message that was fetched and
    /// not the one left before. It may be used only once a message "a" is there.
    /// </summary>
    private static InboxMessageModel Message => Root.InboxManager.GetMessage("a")!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_finds_a_present_and_has_it_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        // Both are awaited because the first coins come by themselves too. If the balance were
        // read before them, the sum of 20 more below would not come out.
        _game.Until(() =>
            Root.InboxScreenUIManager.SortedMessages.Any(IsPresent) && Root.EconomyManager.CoinBalance > 0
        );
        // What events have left there meanwhile lies below it.
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages is [var first, _, ..] && IsPresent(first));
        var coins = Root.EconomyManager.CoinBalance;
        _game.Tap("Buttons/BarButton_01");
        _game.TapText("Claim");
        _game.Until(() => Root.EconomyManager.CoinBalance == coins + 20);
        _game.Until(() => !_game.Stage.HasText("Good to have you here"));

        _game.Open();
        _game.Until(() => _game.Stage.Has("NewGame"));
        // The messages must have been fetched again before the check, since a list that is still
        // empty would pass it without proving anything.
        _game.Until(() => Root.InboxManager.MessagesUpdated.Value);
        Assert.DoesNotContain(Root.InboxScreenUIManager.SortedMessages, IsPresent);
    }

    [Fact]
    public void Whoever_taps_on_a_message_as_another_comes_above_it_follows_neither()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Until(() => Root.InboxScreenUIManager.SortedMessages.Count == 3);
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => _game.Stage.CanTap("InboxMessage_05/Quiet"));
        _game.Settle();
        // The point is kept from before the new message comes. The tap then falls on the same
        // place of the screen, where another row may have moved meanwhile.
        var place = StageTouch.CenterOf(_game.Stage.Find("InboxMessage_05/Quiet"));
        var player = Root.UserManager.CurrentUserId;
        _game
            .Backend.Do(call =>
            {
                // With the present moment as its start the message is newer than the others and
                // comes above them, which is what shifts the rows.
                var now = call.Now.ToUnixTimeMilliseconds();
                Inbox.Leave(call, player, "b", $$"""{"id":"b","title":"Hello","startTimestamp":{{now}}}""");
            })
            .Finish();
        _game.Until(() => _game.Stage.HasText("Hello"));
        _game.Stage.Tap(place);
        // Gives a wrongly followed message time to lead away before the route is checked.
        _game.Stage.Run(1);
        Assert.Equal(NavigationRoute.Inbox, Root.NavigationManager.CurrentRoute.Value!.RouteName);
    }

    /// <param name="second">A device that doesn't know the first one yet leaves this in its place.</param>
    [Theory]
    [InlineData("old", "new", 2)]
    [InlineData("same", "same", 1)]
    public void What_a_feature_leaves_there_arrives_on_all_devices_and_is_replaced_by_what_says_more(
        string first,
        string second,
        int kept
    )
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Until(() => Root.InboxManager.MessagesUpdated.Value);
        // Traced through: "old" with start 1 and then "new" with start 2 ends as "new" and 2, for
        // the second says something else. "same" left twice keeps start 1, for the second says
        // nothing more and the first one stays.
        Leave(first, start: 1);
        Forget();
        Leave(second, start: 2);
        Forget();
        Await(Root.InboxManager.UpdateMessages());
        Assert.Equal((second, kept), (Message.Title, Message.Data.StartTimestamp));

        // The id is the same each time, so the second message meets the first at the back end.
        // Only the text and the start differ.
        void Leave(string text, long start) =>
            Await(
                Root.InboxManager.PushToInbox(
                    new()
                    {
                        Id = "a",
                        Title = new LocDefaultTextData(text),
                        StartTimestamp = start,
                        CtaDeeplink = "?lx_action=navigate&lx_screen=settings",
                        MsgType = new(InboxMessageType.Deeplink),
                    }
                )
            );

        // Empties only what this device holds and leaves the back end as it is. The device then
        // stands for another one that hasn't seen the message.
        void Forget() => Root.InboxManager.Model.AllMessages.Clear();

        void Await(Task task) => _game.Until(() => task.IsCompleted);
    }

    [Fact]
    public void Whoever_takes_a_present_or_reads_news_comes_back_to_his_inbox()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("Buttons/BarButton_01");
        _game.TapText("Claim");
        _game.Until(() => !_game.Stage.HasText("Good to have you here"));
        // The thanks for the present lie above the inbox and have to be closed before a message
        // can be tapped.
        _game.TapText("Continue");
        _game.Until(() => !_game.Stage.HasText("All yours"));
        _game.Settle();
        _game.TapText("How you hear that it’s your turn");
        _game.Until(() => _game.Stage.HasText("Your turn? You’ll know"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Word of the day"));
    }

    [Theory]
    [InlineData("season_pass", NavigationRoute.RewardsPass)]
    [InlineData("solo_series_ladder", NavigationRoute.SoloChallengeLadder)]
    [InlineData("guild_preview&lx_guild_id={0}", NavigationRoute.ClubsPreview)]
    public async Task Whoever_follows_a_message_comes_back_to_the_others(string screen, NavigationRoute route)
    {
        _game.OpenClubs();
        // One of the links leads to a ladder, which can be followed only when the ladders are
        // known.
        _game.Until(static () => Root.SoloChallengeManager.WhenLaddersKnown.IsCompleted);
        _game.CloseGreetings();
        Root.NavigationManager.NavigateTo(NavigationRoute.Inbox);
        _game.Settle();
        var clubs = Root.GuildsManager.FetchGuildRecommendationsAsync(1);
        _game.Until(() => clubs.IsCompleted);
        // Only the link to a club has a place for the id. Format ignores an argument without a
        // place, so "season_pass" stays as it is.
        var link = $"?lx_action=navigate&lx_screen={string.Format(null, screen, (await clubs)[0].GuildId)}";
        _ = Root.InboxScreenUIManager.HandleCTA(
            new(new() { CtaDeeplink = link, MsgType = new(InboxMessageType.Deeplink) }, ConvMsgId: null)
        );
        _game.Until(() => Root.NavigationManager.CurrentRoute.Value!.RouteName == route);
        _game.Settle();
        // The page may lie on top of others, so up to three steps back are allowed. The loop ends
        // as soon as the inbox shows its own back button, because one step more would leave it
        // again.
        for (var steps = 0; steps < 3 && !_game.Stage.Has("Inbox/Screen/Panel/Bar/Back"); steps++)
        {
            _game.Back();
            _game.Settle();
        }
        Assert.Equal(NavigationRoute.Inbox, Root.NavigationManager.CurrentRoute.Value!.RouteName);
    }

    private static bool IsPresent(InboxMessageModel message) => message.Type == InboxMessageType.Reward;
}
