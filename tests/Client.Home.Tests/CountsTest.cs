using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Tests;

public sealed class CountsTest : IDisposable
{
    private readonly TestGame _game = new();
    private readonly List<string> _views = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_lies_there_for_a_while_counts_as_one_look_though_its_list_is_renewed()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var root = ModelRoot.Instance!;
        root.Plenk.Get<BatchedTrackService>().EventLogged += told =>
        {
            if (told.Data.GetValueOrDefault("kingdom") is "view")
                _views.Add($"{told.Data.GetValueOrDefault("phylum")} {told.Data.GetValueOrDefault("family")}");
        };
        root.FeatureProgressionManager.OverrideUnlockFeature(MilestoneFeatureNames.RewardsPass);
        _game.Until(() => _views.Exists(static view => view.StartsWith("season_hud ", StringComparison.Ordinal)));
        _game.Stage.Run(60);
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => _views.Exists(static view => view.StartsWith("inbox_scroll ", StringComparison.Ordinal)));
        _game.Stage.Run(60);

        // The season's card may have something else to say meanwhile.
        Assert.Distinct(_views);
    }

    [Fact]
    public void A_message_counts_as_one_look_though_a_newer_one_comes_above_it()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("NewGame"));
        var root = ModelRoot.Instance!;
        var sent = root.InboxManager.PushToInbox(
            new()
            {
                Id = "newer",
                StartTimestamp = TimeUtils.ServerUnixMS() + TimeUtils.DayInMillis,
                MsgType = new(InboxMessageType.Deeplink),
            }
        );
        _game.Until(() => sent.IsCompleted);
        _game.Settle();
        // As on another device, which hasn't heard of it yet.
        root.InboxManager.Model.AllMessages.Remove("newer");
        root.Plenk.Get<BatchedTrackService>().EventLogged += told =>
        {
            if (told.Data.GetValueOrDefault("phylum") is "inbox_scroll")
                _views.Add($"{told.Data.GetValueOrDefault("class")}");
        };
        _game.Tap("Buttons/BarButton_01");
        _game.Until(() => _views.Contains("news_welcome"));
        var updated = root.InboxManager.UpdateMessages();
        _game.Until(() => updated.IsCompleted);
        _game.Until(() => _views.Contains("newer"));
        _game.Stage.Run(60);

        Assert.Single(_views, "news_welcome");
    }
}
