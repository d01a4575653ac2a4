using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.Settings;

public sealed class SettingsScreenTest : IDisposable
{
    private readonly TestApp _app = new(table =>
        table.AddAllBelowFeatures().AddLoginScreens().AddPages().AddReports().AddSafety().AddSettingsScreens()
    );

    private SettingsManager Settings => _app.Get<SettingsManager>();

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_tap_on_a_row_or_its_switch_switches_the_setting_and_a_double_click_does_so_once()
    {
        Open<SettingsScreenViewModel>();
        var banners = _app.Stage.Stage.Find("SettingsScreen")!.Below<Toggle>().First();
        Assert.True(banners.Checked);

        Tap("Notices in the game");
        Assert.False(IsOn(SettingsListItem.InlineNotifs));
        Assert.False(banners.Checked);

        _app.Stage.Tap("Toggle");
        Assert.True(IsOn(SettingsListItem.InlineNotifs));
        Assert.True(banners.Checked);

        _app.Run(1);
        _app.Stage.DoubleTap("Toggle", () => _app.Run(0.1));
        Assert.False(IsOn(SettingsListItem.InlineNotifs));
    }

    [Fact]
    public void Whoever_switches_the_sounds_on_hears_it()
    {
        _ = _app.Get<SoundSystemManager>();
        Open<SettingsScreenViewModel>();
        Tap("Sounds");
        _app.Stage.TakeSounds();
        Tap("Sounds");
        Assert.Equal(["sounds/button-tap"], _app.Stage.TakeSounds());
    }

    [Fact]
    public void Whose_chat_is_off_is_led_to_it_before_they_hear_of_messages()
    {
        Open<SettingsScreenViewModel>();
        Settings.SetSettingEnabled(SettingsListItem.ChatNotifs, false);
        Settings.SetSettingEnabled(SettingsListItem.GlobalChatSettings, false);
        Tap("When somebody writes");
        Assert.False(IsOn(SettingsListItem.ChatNotifs));
        Tap("Chat settings");
        _app.Run(1);
        Assert.NotNull(_app.Stage.Stage.Find("GlobalChatSettings"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_chats_again_hears_of_messages_as_before(bool wasOn)
    {
        Open<GlobalChatSettingsScreenViewModel>();
        Settings.SetSettingEnabled(SettingsListItem.ChatNotifs, wasOn);
        _app.Stage.Tap("Actions/Chat");
        _app.Run(1);
        Tap("Turn off");
        _app.Run(1);
        Assert.False(IsOn(SettingsListItem.GlobalChatSettings) || IsOn(SettingsListItem.ChatNotifs));
        _app.Stage.Tap("Actions/Chat");
        _app.Run(1);
        Assert.Equal((true, wasOn), (IsOn(SettingsListItem.GlobalChatSettings), IsOn(SettingsListItem.ChatNotifs)));
    }

    [Theory]
    [InlineData("Cancel", true)]
    [InlineData("Don’t suggest me", false)]
    public void Who_wants_to_be_left_alone_is_asked_once_more(string answer, bool isOn)
    {
        Open<SettingsScreenViewModel>(SettingsListSectionType.Privacy, 0);
        _app.Run(2);
        Tap("Suggest me to other players");
        Tap(answer);
        Assert.Equal(isOn, IsOn(SettingsListItem.Discover));
    }

    [Fact]
    public void A_guest_is_offered_to_keep_their_games_instead_of_losing_them()
    {
        Open<SettingsScreenViewModel>(SettingsListSectionType.Account, 0);
        _app.Run(2);
        Assert.True(_app.Stage.HasText("Log in, or keep my games"));
        Assert.False(_app.Stage.HasText("Log out"));
    }

    [Fact]
    public void One_language_stays_and_another_can_be_the_first()
    {
        const int English = 2;
        const int French = 4;
        Open<SettingsEditLanguagesScreenViewModel>();
        TapLanguage(English);
        Assert.True(_app.Stage.HasText("One language has to stay."));
        TapLanguage(English);

        TapLanguage(French);
        Tap("Make it first");
        TapLanguage(English);
        Assert.Equal((LocaleCode.FR, 1), (Settings.GetDefaultLocale(), Settings.NumLocalesEnabled));

        void TapLanguage(int place)
        {
            _app.Stage.Tap($"SettingsEditLanguageCell_0{place}/Text");
            _app.Run(0.5);
        }
    }

    [Fact]
    public void Languages_chosen_on_two_devices_with_the_page_open_on_both_all_stay()
    {
        Open<SettingsEditLanguagesScreenViewModel>();
        var player = _app.Get<LoginManager>().HqxId.Value;
        _app.Stage.Tap("SettingsEditLanguageCell_04/Text");
        _app.Until(() => Known() == """["en","fr"]""");

        _app.Backend.Do(call =>
            call.Data.Run(
                $"""
                update players set settings =
                    cast(json_set(cast(settings as text), '$.enabled_locales', json('["en","fr","it"]')) as blob)
                where id = {player}
                """
            )
        );
        GameEventBus.Instance.Dispatch(new ChangedElsewhereEvent(HubletChangedElsewhereResponse.Player));
        _app.Until(() => Settings.GetIsLocaleEnabled(LocaleCode.IT));
        _app.Stage.Tap("SettingsEditLanguageCell_03/Text");
        _app.Until(() => Known() == """["en","es","fr","it"]""");

        string? Known() =>
            _app
                .Backend.Do(static _ => { })
                .Data.Text(
                    $"select json_extract(cast(settings as text), '$.enabled_locales') from players where id = {player}"
                );
    }

    [Fact]
    public void The_game_speaks_another_language_at_once_and_after_a_restart()
    {
        Open<SettingsEditLanguagesScreenViewModel>();
        Tap("Deutsch");
        Assert.True(_app.Stage.HasText("Sprachen"));
        using var later = _app.Restart();
        Assert.Equal(LocaleCode.DE, LocUtils.GetCurrentLocaleCode());
    }

    private bool IsOn(SettingsListItem item) => Settings.SettingCurrentlyEnabled(item);

    private void Tap(string text)
    {
        _app.Stage.Tap(text: text);
        _app.Run(0.5);
    }

    private void Open<T>(params object?[] data)
        where T : ViewModelBase
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<SettingsManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUserProfile.Value is not null);
        _app.Get<DialogManager>().SpawnDialogWithData<T>(data);
        _app.Run(1);
    }
}
