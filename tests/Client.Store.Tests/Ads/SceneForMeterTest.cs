using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.Store;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class SceneForMeterTest : IDisposable
{
    private readonly TestGame _game = new(TestContent.With(("lxo3_wordstrength2", "cost", "w2e")));

    private static ModelRoot Root => ModelRoot.Instance!;

    private static bool IsOwed => Root.WatchToEarnUIManager.IsOwed(WatchToEarnSurfacingPoint.WordStrengthMeter);

    public void Dispose()
    {
        SlowLine.Steady = null;
        _game.Dispose();
    }

    [Fact]
    public void Where_the_word_meter_is_for_scenes_it_begins_after_one()
    {
        OpenMeter();
        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("then the word meter is yours"));
        var meter = Root.WordStrengthManager;
        Assert.False(meter.IsActive);
        _game.Until(() => _game.Stage.HasText("The word meter is yours!"));
        // Who ends the game here needs no second one.
        _game.Until(static () => IsOwed);
        _game.Tap("AdScreen/Close");

        _game.Until(() => meter.IsActive && !IsOwed);
        Assert.NotEqual(WordStrengthActivationType.W2E, meter.ActivationType);
    }

    [Fact]
    public void Whoever_closes_the_scene_on_a_slow_line_has_his_meter_at_once()
    {
        OpenMeter();
        SlowLine.Steady = 1.5;
        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("The word meter is yours!"));
        _game.Tap("AdScreen/Close");
        _game.Stage.Run(1);
        Assert.Equal((true, false), (Root.WordStrengthManager.IsActive, _game.Stage.HasText("One moment…")));
    }

    [Fact]
    public void Without_a_scene_the_player_is_back_at_the_board()
    {
        OpenMeter();
        // As if none had loaded yet.
        Root.AdsManager.DravManager.RewardedAds.Destroy("scene");
        _game.NextCut = static address =>
            address.Contains("selectAds", StringComparison.Ordinal) ? Cut.BeforeRequest : Cut.None;
        _game.TapText("Watch");
        _game.Until(() => _game.Stage.HasText("No video right now"));
        _game.TapText("OK");
        _game.Until(() => !Root.DialogManager.HasDialogs);
        Assert.False(Root.WordStrengthManager.IsActive);
    }

    private void OpenMeter()
    {
        _game.Open(link: "?lx_action=create&lx_user_id=1001");
        _game.Tap("Guest");
        _game.Until(() => _game.Stage.Has("Tools/Play"));
        // The first time is a present.
        Root.RemoteStorageManager.Facade<RemoteStorageModel.WordStrengthMeter>().Model.HasSeenFreeTrial.Value = true;
        _game.Until(() => Root.WordStrengthManager.ActivationType == WordStrengthActivationType.W2E);
        Root.WordStrengthUIManager.HandleMeterClicked();
    }
}
