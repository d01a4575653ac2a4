using Lexaloo.App;
using Lexaloo.Backend;
using Lexaloo.Game;
using Lexaloo.Goals;
using Lexaloo.Store;

namespace Lexaloo.Tests;

public sealed class SceneForBoardsTest : IDisposable
{
    private readonly TestGame _game = new();

    private static ModelRoot Root => ModelRoot.Instance!;

    public void Dispose() => _game.Dispose();

    /// <summary>If the line is away when the scene ends, they come after some minutes, also if the day has turned.</summary>
    [Theory]
    [InlineData(Cut.None, false)]
    [InlineData(Cut.BeforeRequest, false)]
    [InlineData(Cut.BeforeRequest, true)]
    public void Who_has_quiet_for_good_gets_more_boards_for_a_scene(Cut cut, bool isLastMinute)
    {
        using var expected = new RecordedLog();
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var player = Root.UserManager.CurrentUserId;
        _game.Backend.Do(call =>
        {
            call.Feature<Wallet>().Give(call, player, "lxo3_bundle_ads_free", "test");
            var today = GameDay.Of(call.Now).ToUnixTimeSeconds();
            for (var board = 0; board < 10; board++)
                call.Data.Run($"insert into daily_words values ({player.Value}, {today}, {board}, 5)");
        });
        _game.Open();
        _game.UntilHome();
        _game.Until(static () => Root.EconomyManager.HasPermanentNoAds());
        _game.Until(() => Root.AdsManager.IsRewardedAdLoaded());
        Assert.Null(Root.DailyChallengeManager.NextGame);

        if (isLastMinute)
            _game.GoTo(GameDay.Of(_game.Clock.GetUtcNow()).AddDays(1).AddSeconds(-30));
        Root.DailyChallengeUIManager.StartDailyChallenge(DailyChallengeSurfacingContext.Gameslist);
        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("then two more boards are yours"));
        _game.NextCut = _ => cut;
        _game.Stage.Run(11);
        _game.Clock.Jump(TimeSpan.FromSeconds(10));
        _game.Tap("AdScreen/Close");

        if (cut == Cut.None)
            _game.Until(() => _game.Stage.HasText("More boards: 2"));
        else
        {
            _game.Until(() => !_game.Stage.Has("AdScreen/Room"));
            _game.Stage.Run(20);
            _game.NextCut = static _ => Cut.None;
            _game.Stage.Run(1);
            _game.Clock.Jump(TimeSpan.FromMinutes(10));
        }
        // The next day has ten of its own.
        _game.Until(() => Root.DailyChallengeManager.FreeBoardsRemaining.Value == (isLastMinute ? 12 : 2));
    }
}
