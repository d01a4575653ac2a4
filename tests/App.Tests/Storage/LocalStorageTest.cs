using Lexaloo.App;

namespace Lexaloo.Tests;

public sealed class LocalStorageTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly MemoryStore _storage = new();
    private TestApp _app;

    public LocalStorageTest() => _app = Start();

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Changes_of_some_seconds_are_stored_together()
    {
        Change(1, ofStickers: 1);
        _app.Run(2);
        Change(2);
        _app.Run(2.9);
        Assert.Equal(0, _storage.Writes);
        _app.Run(0.2);
        Assert.Equal(1, _storage.Writes);

        Restart();
        Assert.Equal((2, 1), (Haptics.Model.Count, Stickers.Model.Count));
        _app.Run(10);
        Assert.Equal(1, _storage.Writes);
    }

    [Fact]
    public void What_may_not_wait_is_stored_with_all_that_changes_in_its_frame()
    {
        var isStored = Haptics.SetNow(1);
        Stickers.Set(2);
        Assert.False(isStored.IsCompleted);
        Assert.True(_app.Wait(isStored));
        Assert.Equal(1, _storage.Writes);
        Assert.Equal(2, _storage.Texts.Count);
    }

    [Fact]
    public void What_could_not_be_stored_is_stored_with_the_next_change()
    {
        _storage.Failure = new IOException("full");
        Assert.False(_app.Wait(Haptics.SetNow(1)));
        Assert.Contains("Set: Failed to write (HapticsManager)", _log.Texts);

        _storage.Failure = null;
        Stickers.Set(1);
        _app.Run(6);
        Assert.Equal(2, _storage.Texts.Count);
    }

    [Fact]
    public void Without_another_change_it_is_tried_again_until_the_disk_has_room()
    {
        var isStuck = LocalStorageService.Instance.IsStuck;
        _storage.Failure = new IOException("full");
        Change(1);
        _app.Run(5.1);
        // What is new to it is learnt beside the frames.
        _app.Until(() => isStuck.Value);
        _app.Run(6);
        Assert.True(isStuck.Value);

        _storage.Failure = null;
        _app.Run(6);
        Assert.False(isStuck.Value);
        Assert.Single(_storage.Texts);
    }

    [Fact]
    public void The_end_of_the_app_loses_nothing()
    {
        Change(3);
        Restart();
        Assert.Equal(3, Haptics.Model.Count);
    }

    [Fact]
    public void Nothing_of_a_player_who_logs_out_comes_back()
    {
        Change(1);
        _app.Run(6);
        Change(2);
        var cleared = LocalStorageService.Instance.ClearAll();
        Change(3);
        Assert.DoesNotContain(_log.Texts, static text => text.StartsWith("Save failed", StringComparison.Ordinal));
        InjectableBase.TriggerReInitializationForAllInjectables();
        Assert.True(_app.Wait(cleared));
        Assert.Equal(0, Haptics.Model.Count);

        _app.Run(6);
        Assert.Empty(_storage.Texts);
        Change(5);
        Restart();
        Assert.Equal(5, Haptics.Model.Count);
    }

    [Theory]
    [InlineData("{\"Count\":3,")]
    [InlineData("nonsense")]
    [InlineData("{\"Count\":-1}")]
    public void One_model_that_can_not_be_used_begins_anew_and_harms_no_other(string text)
    {
        Change(1, ofStickers: 2);
        _app.Dispose();
        _storage.Texts["HapticsManager"] = text;
        _app = Start();

        Assert.Equal((0, 2), (Haptics.Model.Count, Stickers.Model.Count));
        Assert.True(Haptics.IsInitialized.Value);
        Assert.DoesNotContain("HapticsManager", _storage.Texts);
        Assert.Contains(_log.Texts, line => line.Contains("HapticsManager"));
        Change(4);
        Restart();
        Assert.Equal(4, Haptics.Model.Count);
    }

    private HapticsManager Haptics => _app.Get<HapticsManager>();

    private StickersManager Stickers => _app.Get<StickersManager>();

    private TestApp Start() =>
        new(table => table.Add(_ => new HapticsManager()).Add(_ => new StickersManager()), storage: _storage);

    private void Restart()
    {
        _app.Dispose();
        _app = Start();
    }

    private void Change(int ofHaptics, int ofStickers = 0)
    {
        Haptics.Set(ofHaptics);
        if (ofStickers > 0)
            Stickers.Set(ofStickers);
    }

    private sealed class Counted
    {
        public int Count { get; set; }
    }

    private abstract class CountingManager : InjectableBaseWithModel<Counted>
    {
        protected CountingManager() => Init();

        public void Set(int count)
        {
            Model.Count = count;
            Save();
        }

        public Task<bool> SetNow(int count)
        {
            Model.Count = count;
            return SaveNow();
        }

        protected override void InitializeAfterHydrate() => ArgumentOutOfRangeException.ThrowIfNegative(Model.Count);
    }

    private sealed class HapticsManager : CountingManager;

    private sealed class StickersManager : CountingManager;
}
