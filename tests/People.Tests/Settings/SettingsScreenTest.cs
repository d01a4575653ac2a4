using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Settings;

public sealed class SettingsScreenTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddLoginScreens());

    private bool IsSoundOn => _app.Get<SettingsManager>().SettingCurrentlyEnabled(SettingsListItem.Sound);

    /// <summary>Of the first row, which is the one for sound.</summary>
    private Toggle SoundSwitch => _app.Stage.Find("Toggle").Get<Toggle>()!;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_tap_on_a_row_or_its_switch_switches_the_setting()
    {
        Open();
        Assert.True(SoundSwitch.Checked);

        Tap("Sounds");
        Assert.False(IsSoundOn);
        Assert.False(SoundSwitch.Checked);

        _app.Stage.Tap("Toggle");
        Assert.True(IsSoundOn);
        Assert.True(SoundSwitch.Checked);
    }

    [Fact]
    public void A_guest_is_offered_to_keep_their_games_instead_of_losing_them()
    {
        Open();
        Assert.All(_app.Stage.Stage.Find("SettingsScreen")!.Below<Toggle>(), static toggle =>
            Assert.True(toggle.Checked, "New players are seen and hear everything.")
        );
        Assert.True(_app.Stage.HasText("Keep my games with an e-mail"));
        Assert.False(_app.Stage.HasText("Log out"));
    }

    private void Tap(string text)
    {
        _app.Stage.Tap(text: text);
        _app.Run(0.5);
    }

    private void Open()
    {
        _ = new SceneObject("DialogRoot", box: false);
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<SettingsManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().HasCurrentUser.Value);
        _app.Get<DialogManager>().SpawnDialogWithData<SettingsScreenViewModel>();
        _app.Run(0.5);
    }
}
