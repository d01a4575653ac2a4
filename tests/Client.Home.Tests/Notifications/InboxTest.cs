using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.People;

namespace Lexaloo.Tests;

public sealed class InboxTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.Backend);

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_finds_a_present_and_has_it_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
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
        _game.Until(() => Root.InboxManager.MessagesUpdated.Value);
        Assert.DoesNotContain(Root.InboxScreenUIManager.SortedMessages, IsPresent);
    }

    [Fact]
    public void What_a_feature_leaves_there_arrives_on_all_devices_and_is_replaced_by_its_id()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Until(() => Root.InboxManager.MessagesUpdated.Value);
        foreach (var text in (string[])["old", "new"])
        {
            var pushed = Root.InboxManager.PushToInbox(
                new()
                {
                    Id = "a",
                    Title = new LocDefaultTextData(text),
                    CtaDeeplink = "?lx_action=navigate&lx_screen=settings",
                    MsgType = new(InboxMessageType.Deeplink),
                }
            );
            _game.Until(() => pushed.IsCompleted);
        }
        // As a device that knows nothing yet.
        Root.InboxManager.Model.AllMessages.Clear();
        var updated = Root.InboxManager.UpdateMessages();
        _game.Until(() => updated.IsCompleted);
        Assert.Equal("new", Root.InboxManager.GetMessage("a")!.Title);
    }

    [Fact]
    public void What_two_devices_tell_is_told_once()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        _game.Until(() => Root.InboxManager.MessagesUpdated.Value);
        foreach (var start in (long[])[1, 2])
        {
            Root.InboxManager.Model.AllMessages.Clear();
            var pushed = Root.InboxManager.PushToInbox(
                new()
                {
                    Id = "a",
                    Title = new LocDefaultTextData("An offer"),
                    StartTimestamp = start,
                    MsgType = new(InboxMessageType.Deeplink),
                }
            );
            _game.Until(() => pushed.IsCompleted);
        }
        Assert.Equal(1, Root.InboxManager.GetMessage("a")!.Data.StartTimestamp);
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
        _game.TapText("Continue");
        _game.Until(() => !_game.Stage.HasText("All yours"));
        _game.Settle();
        _game.TapText("How you hear that it’s your turn");
        _game.Until(() => _game.Stage.HasText("Your turn? You’ll know"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Word of the day"));
    }

    private static bool IsPresent(InboxMessageModel message) => message.Type == InboxMessageType.Reward;
}
