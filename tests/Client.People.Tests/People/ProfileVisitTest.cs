using System.Numerics;
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests;

public sealed class ProfileVisitTest : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Whoever_comes_back_from_his_frames_finds_the_profile_where_he_left_it()
    {
        OpenProfile();
        _game.Tap("Parts/YourThings");
        var place = Scroll("MyProfile/Page", "MyProfile/Contents");
        _game.Tap("InventoryProfileFrames_02/Heading");
        _game.Until(() => _game.Stage.HasText("Frames") && !_game.Stage.HasText("Your profile"));
        _game.Tap("OwnedGroup");
        // As the button of a banner does.
        ModelRoot.Instance!.InboxScreenUIManager.ShowInboxScreen();
        _game.Until(() => _game.Stage.HasText("Inbox"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.Has("OwnedGroup/Chosen"));
        _game.Settle();
        _game.Back();
        _game.Until(() => _game.Stage.HasText("Your profile"));
        _game.Settle();
        Assert.Equal(place, _game.Stage.Find("MyProfile/Contents").Box!.AnchoredPosition);
    }

    [Fact]
    public void A_word_that_was_looked_up_before_doesnt_bring_a_former_name_back()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        var root = ModelRoot.Instance!;
        var self = root.UserManager.CurrentUser!;
        _game.Backend.Do(call => call.Data.Run($"insert into word_scores values ('RIVER', {self.HqxId.Value}, 30)"));
        LookUp();

        OpenForm();
        _game.Tap("UserName/Input");
        foreach (var _ in self.Name!)
            _game.Stage.Press(Key.Backspace);
        _game.Stage.Type("Maya of York");
        _game.Tap("EditProfile/Save");
        _game.Until(() => !_game.Stage.Has("EditProfile"));
        LookUp();
        OpenForm();
        Assert.Equal("Maya of York", _game.Stage.Find("UserName/Input").Get<TextField>()!.Text);

        void OpenForm()
        {
            root.NavigationManager.NavigateTo(NavigationRoute.EditProfile);
            _game.Until(() => _game.Stage.CanTap("UserName/Input"));
        }

        void LookUp()
        {
            root.DictionaryUIManager.ShowDictionaryScreen("river");
            _game.Until(() => _game.Stage.Has("Scorer"));
            _game.Settle();
            _game.Back();
            _game.Until(() => !_game.Stage.Has("DictionaryScreen"));
        }
    }

    [Fact]
    public void Whoever_doesnt_wait_until_his_new_name_is_saved_reads_it_in_his_profile()
    {
        OpenProfile();
        _game.TapText("Edit");
        _game.Tap("FirstName/Input");
        _game.Stage.Type("Maya");
        SlowLine.Steady = 2;
        _game.Tap("EditProfile/Save");
        _game.Back();
        _game.Until(() => !_game.Stage.Has("EditProfile"));
        Assert.Equal("", ModelRoot.Instance!.UserManager.CurrentUser!.Profile!.FirstName);
        Assert.Equal("Maya", _game.Stage.Text("Who/Name"));
    }

    [Fact]
    public void Whoever_looks_at_the_ladder_of_a_badge_comes_back_to_his_badges()
    {
        OpenProfile();
        _game.Until(() => _game.Stage.HasText("Your profile"));
        _game.Settle();
        ModelRoot.Instance!.NavigationManager.NavigateTo(NavigationRoute.BadgeCase);
        _game.Until(() => _game.Stage.Has("BadgeCase/Pages"));
        _game.Settle();
        while (FindLadder() is null)
        {
            _game.Stage.Drag("BadgeCase/Pages", new(-300, 0));
            _game.Settle();
        }
        FindLadder()!.OnCarouselButtonPress();
        _game.Until(() => _game.Stage.Has("Ladder/Screen"));
        _game.Settle();
        _game.Back();
        _game.Until(() => !_game.Stage.Has("Ladder/Screen") && _game.Stage.HasText("Your badges"));

        BadgeCarouselDataViewModel? FindLadder() =>
            _game
                .Stage.Find("BadgeCase/Pages")
                .Below<BadgeCarouselDataViewModel>()
                .FirstOrDefault(static badge => badge.ShowCarouselButton);
    }

    [Fact]
    public void Whoever_thinks_better_of_giving_his_address_finds_the_settings_where_he_left_them()
    {
        OpenProfile();
        _game.Tap("Panel/Settings");
        var place = Scroll("SettingsScreen/List", "SettingsScreen/Contents");
        _game.TapText("Log in, or keep my games");
        _game.Tap("LoginEmail/Cancel");
        _game.Until(() => _game.Stage.HasText("Settings"));
        _game.Settle();
        Assert.Equal(place, _game.Stage.Find("SettingsScreen/Contents").Box!.AnchoredPosition);
    }

    private void OpenProfile()
    {
        _game.Open();
        _game.Tap("Guest");
        _game.UntilHome();
        _game.Tap("Bar/Profile");
    }

    /// <returns>Where the page stands then.</returns>
    private Vector2 Scroll(string page, string contents)
    {
        _game.Until(() => _game.Stage.Has(page));
        _game.Settle();
        _game.Stage.Drag(page, new Vector2(0, 250));
        // It springs back from beyond its end.
        _game.Stage.Run(1);
        _game.Settle();
        var place = _game.Stage.Find(contents).Box!.AnchoredPosition;
        Assert.True(place.Y > 0);
        return place;
    }
}
