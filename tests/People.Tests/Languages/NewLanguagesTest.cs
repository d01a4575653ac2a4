using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Languages;

public sealed class NewLanguagesTest : IDisposable
{
    private TestApp _app = new(table => table.AddAllBelowFeatures().AddPages().AddSafety().AddSettingsScreens());

    private EnabledLanguageScreenManager NewLanguages => _app.Get<EnabledLanguageScreenManager>();

    private SettingsManager Settings => _app.Get<SettingsManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void New_languages_are_offered_once_to_whom_they_may_matter()
    {
        Begin("2.5");
        Assert.False(IsOffered);
        Settings.SetLocaleEnabled(LocaleCode.DE, true);
        Settings.SetDefaultLocale(LocaleCode.DE);
        _app.Until(() => _app.Get<UserManager>().CurrentUser!.EnabledLocales.Count == 2);
        Assert.True(IsOffered);

        NewLanguages.SpawnDialog();
        _app.Run(1);
        Assert.False(IsOffered);
        _app.Stage.Tap(text: "Français");
        _app.Stage.Tap(text: "English");
        _app.Stage.Tap(text: "Save");
        Assert.True(Settings.GetIsLocaleEnabled(LocaleCode.FR));
        Assert.False(Settings.GetIsLocaleEnabled(LocaleCode.EN));
    }

    [Theory]
    [InlineData("nonsense")]
    [InlineData(null)]
    public void Without_a_number_nothing_is_new(string? version)
    {
        Begin(version);
        Assert.False(NewLanguages.NewLanguageAvailable);
    }

    [Fact]
    public void What_is_older_than_a_device_isnt_new_on_it()
    {
        Begin("2.5");
        Assert.True(NewLanguages.NewLanguageAvailable);
        _app.Run(10);
        _app.Skip(TimeSpan.FromDays(1));
        _app.Storage.Texts.Remove(nameof(EnabledLanguageScreenManager));
        _app = _app.Restart();
        Begin("2.5");
        _app.Until(() => !NewLanguages.NewLanguageAvailable);
    }

    private bool IsOffered => _app.Wait(NewLanguages.ShouldShowEventDialogAsync());

    private void Begin(string? version)
    {
        if (version is not null)
            _app.AddRows(new ProtoSetting { Id = "LastLanguageUpdateVersion", StringValue = version });
        _ = _app.Get<ExternalAssetManager>();
        _ = NewLanguages;
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUserProfile.Value is not null);
    }
}
