/*
 * Checks that binders in markup turn a told property into sounds that start or stop. Show adds two
 * effects, starts the sound system and builds a template that holds the trigger components beside
 * the binder under test. A test then sets a property, tells the model, and lets Run pass some
 * frames before it looks at the result.
 */
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class SoundBindersTest : ViewTest
{
    private readonly SoundRows _sounds = new();

    /// <summary>
    /// The rows serve as both database and loader, and the fixed seed makes random choices repeat.
    /// </summary>
    protected override void AddManagers(ManagerTable table) =>
        table.Add(_ => new SoundSystem(_sounds, _sounds, new Random(1)));

    private SampleViewModel Show(string binder)
    {
        _sounds.Add("a", SoundGroupType.Fx);
        _sounds.Add("b", SoundGroupType.Fx);
        App.Get<SoundSystem>().Start();
        return Show<SampleViewModel>(
            $"""
            <Template model="SampleViewModel"><TriggerSound soundIds="a b" playOnAwake="false"/><TriggerSoundStop soundIds="a b" fadeOutTime="0"/>
              {binder}
            </Template>
            """
        );
    }

    private void Run()
    {
        for (var frame = 0; frame < 5; frame++)
        {
            Stage.Frame();
            App.Get<SoundSystem>().Update();
        }
    }

    /// <summary>
    /// Index 1 picks b, and without bindOnAnyStateChange closing is silent. With it both changes
    /// play a, the first sound. Bound to Count, the value 1 itself picks b.
    /// </summary>
    [Theory]
    [InlineData("bindProperty='IsOpen' useSoundIdIndex='true' soundIdIndex='1'", "b", "")]
    [InlineData("bindProperty='IsOpen' bindOnAnyStateChange='true' useSoundIdIndex='true'", "a", "a")]
    [InlineData("bindProperty='Count'", "b", "b")]
    public void A_change_is_heard(string settings, string whenOpened, string whenClosed)
    {
        var model = Show($"<TriggerSoundBinder bindEvents='Start' {settings}/>");
        // Empties the record, so that only what the changes cause is compared.
        Stage.TakeSounds();
        model.Count = 1;
        foreach (var (isOpen, expected) in new[] { (true, whenOpened), (false, whenClosed) })
        {
            model.IsOpen = isOpen;
            model.Tell(settings.Contains("Count") ? "Count" : "IsOpen");
            Run();
            Assert.Equal(expected, string.Join(' ', Stage.TakeSounds()));
        }
    }

    [Fact]
    public void A_flag_that_is_set_stops_them()
    {
        var model = Show("<TriggerSoundStopBinder bindEvents='Start' bindProperty='IsOpen'/>");
        var sounds = App.Get<SoundSystem>();
        sounds.OnAudioEvent("a");
        Run();
        // Being told isn't enough: IsOpen is still false, so the sound goes on.
        model.Tell("IsOpen");
        Run();
        Assert.True(sounds.IsSoundEventPlaying("a"));
        model.IsOpen = true;
        model.Tell("IsOpen");
        Run();
        Assert.False(sounds.IsSoundEventPlaying("a"));
    }
}
