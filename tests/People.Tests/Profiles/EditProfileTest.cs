using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Ui;
using Lexaloo.Wire;
using Lightbox;

namespace Lexaloo.Tests.People;

public sealed class EditProfileTest : IDisposable
{
    private TestApp _app = new(static table => table.AddAllBelowFeatures().AddLoginScreens().AddProfiles());
    private readonly string _picture = Path.GetTempFileName();

    private UserModel Self => _app.Get<UserManager>().CurrentUser!;

    public EditProfileTest() => Start();

    public void Dispose()
    {
        _app.Dispose();
        File.Delete(_picture);
    }

    [Fact]
    public void What_a_player_changes_is_kept_by_the_back_end()
    {
        Open();
        Assert.False(CanSave);
        Write("UserName/Input", "Maya1");
        Write("FirstName/Input", "Maya");
        ChooseThirdCountry();
        Assert.Equal("Åland Islands", _app.Stage.Text("Country/Choose/Chosen"));

        var before = Self.Profile!.Image;
        ChoosePhoto();

        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        Assert.Equal(("Maya1", "Maya", "AX"), (Self.Name, Self.DisplayName, Self.Profile.Location!.CountryCode));
        Assert.NotEqual(before, Self.Profile.Image);
    }

    [Theory]
    [InlineData("post_games")]
    [InlineData("put_games")]
    [InlineData("get_games")]
    [InlineData("get_games_show_multiple")]
    public void What_a_player_changes_stays_when_a_game_comes_that_was_asked_for_before(string request)
    {
        var games = _app.Get<GamesManager>();
        var first = _app.Wait(Begin(new(1007)))!;
        var answer = new TaskCompletionSource();
        _app.Answers.Held = asked => asked.RequestId == request ? answer.Task : Task.CompletedTask;
        Task asking = request switch
        {
            "post_games" => Begin(new(1008)),
            "put_games" => games.UpdateGameData(first),
            "get_games" => games.FetchGames(GamePollSubType.GameListNav, forceRefresh: true),
            _ => games.ResyncGame(first.Id!.Value),
        };
        Open();
        Write("UserName/Input", "Maya1");
        Write("FirstName/Input", "Maya");
        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        Assert.False(asking.IsCompleted);
        answer.SetResult();
        _app.Until(() => asking.IsCompleted);
        Assert.Equal(("Maya1", "Maya"), (Self.Name, Self.Profile!.FirstName));

        Task<GameModel?> Begin(HqxId opponent) => games.CreateStandardGame(opponent, null, GameType.Classic);
    }

    [Fact]
    public void A_new_picture_needs_not_come_back_before_it_shows()
    {
        Open();
        ChoosePhoto();
        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        _app.Backend.Do(static call => call.Data.Run($"delete from photos"));
        Open();
        _app.Until(() => _app.Stage.Find("Portrait/Photo").Get<RawPicture>()!.Texture is not null);
    }

    [Fact]
    public void Who_cannot_choose_a_picture_on_this_system_is_told_why()
    {
        Open();
        _app.Stage.ChosenFile = Task.FromException<string?>(new HostProblem("No dialog"));
        _app.Stage.Tap("ChangePhoto");
        _app.Run(1);
        Assert.True(_app.Stage.HasText("No picture can be chosen"));
    }

    [Fact]
    public void Who_clicks_twice_gets_one_dialog_with_his_pictures()
    {
        var answer = new TaskCompletionSource<string?>();
        _app.Stage.ChosenFile = answer.Task;
        Open();
        _app.Stage.Tap("ChangePhoto");
        _app.Stage.Tap("ChangePhoto");
        Assert.Equal(1, _app.Stage.FileDialogs);

        answer.SetResult(null);
        _app.Run(0.1);
        _app.Stage.Tap("ChangePhoto");
        Assert.Equal(2, _app.Stage.FileDialogs);
    }

    [Theory]
    [InlineData("Anna ‼️")]
    [InlineData("Anna ↔️")]
    [InlineData("علی‌رضا")]
    [InlineData("🇫🇷🇩🇪🇮🇹🇪🇸🇵🇹")]
    [InlineData("👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦")]
    [InlineData("\u200FAnna\u200B1\u200D ", "Anna1")]
    [InlineData("A\u3164\u3164\u3164\u3164", null)]
    [InlineData("\u2066\u2066Ann\u2069\u2069", null)]
    public void A_name_is_kept_as_others_see_it(string written, string? kept = "")
    {
        Open();
        Write("UserName/Input", written);
        Assert.Equal((kept is null, kept is not null), (_app.Stage.Has("NameStrange"), CanSave));
        if (kept is null)
            return;
        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        List<string> stored = [];
        _app.Backend.Do(call =>
            stored = call.Data.All($"select name from players where id = {Self.HqxId.Value}", row => row.GetString(0))
        );
        var expected = kept == "" ? written : kept;
        Assert.Equal((expected, expected), (Self.Name, Assert.Single(stored)));
    }

    [Fact]
    public void The_next_form_has_what_was_written_in_the_last_and_a_late_answer_touches_nothing_of_it()
    {
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "put_profiles" ? answer.Task : Task.CompletedTask;
        Open();
        Write("UserName/Input", "Maya1");
        _app.Stage.Tap("Save");
        _app.Run(0.5);
        _app.Get<DialogManager>().DialogStack.Dismiss();
        _app.Run(1);
        Open();
        Assert.Equal("Maya1", _app.Stage.Find("UserName/Input").Get<TextField>()!.Text);
        Write("FirstName/Input", "Maya");
        answer.SetResult();
        _app.Run(1);
        Assert.Equal("Maya1", Self.Name);

        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);
        Assert.Equal(("Maya1", "Maya"), (Self.Name, Self.Profile!.FirstName));
    }

    [Fact]
    public void A_guest_who_keeps_his_games_keeps_what_he_has_just_typed_too()
    {
        Open();
        Write("UserName/Input", "Maya1");
        _app.Stage.Turn("EditProfile/Screen/Sheet/Panel/Page", -30);
        _app.Run(1);
        _app.Stage.Tap("Keep");
        _app.Until(() => _app.Stage.HasText("Use my e-mail"));
        Assert.Equal("Maya1", Self.Name);
    }

    [Fact]
    public void A_name_that_somebody_has_can_be_changed_again()
    {
        Open();
        Write("UserName/Input", "Hoo");
        Assert.Equal((true, false), (_app.Stage.Has("NameShort"), CanSave));
        _app.Answers.Answer("put_profiles", _ => (422, """{"username":"taken"}"""));
        Write("UserName/Input", "Hoot1");
        _app.Stage.Tap("Save");
        _app.Until(() => _app.Stage.Has("NameTaken"));
        Assert.False(CanSave);
        Write("UserName/Input", "Hoot2");
        Assert.True(CanSave);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_has_done_something_else_meanwhile_hears_that_somebody_has_his_name(bool hasLeft)
    {
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "put_profiles" ? answer.Task : Task.CompletedTask;
        _app.Answers.Answer("put_profiles", _ => (422, """{"username":"taken"}"""));
        Open();
        Write("UserName/Input", "Hoot1");
        _app.Stage.Tap("Save");
        _app.Run(0.5);
        if (hasLeft)
            _app.Get<DialogManager>().DialogStack.Dismiss();
        else
            Write("UserName/Input", "Hoot2");
        _app.Run(1);
        answer.SetResult();
        _app.Run(1);
        Assert.Equal(hasLeft, _app.Stage.HasText("Somebody has this name already."));
        if (hasLeft)
            return;
        Assert.True(CanSave);
        Write("UserName/Input", "Hoot1");
        Assert.True(_app.Stage.Has("NameTaken"));
    }

    [Fact]
    public void Others_know_the_new_name_and_country_five_minutes_later()
    {
        var (maya, old, mayas) = (Self.HqxId, Self.DisplayName, _app);
        _app = _app.Restart(onNewDevice: true);
        Start();
        Assert.Equal((old, "Somewhere"), Look());

        var other = _app;
        _app = _app.RestartOn(mayas);
        Start();
        Open();
        Write("FirstName/Input", "Maya");
        ChooseThirdCountry();
        _app.Stage.Tap("Save");
        _app.Until(() => !_app.Get<DialogManager>().HasDialogs);

        _app = _app.RestartOn(other);
        Start();
        _app.Skip(TimeSpan.FromMinutes(5));
        Assert.Equal(("Maya", "Åland Islands"), Look());

        (string Name, string Place) Look()
        {
            var users = _app.Get<UserManager>();
            var fetched = users.FetchUsersAndProfilesByHqxIds(UserGroup.RecentOpponents, [maya]);
            _app.Until(() => fetched.IsCompleted);
            _app.Get<DialogManager>().SpawnDialogWithData<OpponentProfileViewModel>(users.GetUser(maya));
            _app.Run(1);
            return (_app.Stage.Text("Info/Who/Name"), _app.Stage.Text("Info/Details").Split(" · ")[^1]);
        }
    }

    private void Start()
    {
        _ = _app.Get<ExternalAssetManager>();
        _ = _app.Get<UserManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUser?.Profile?.Image is not null);
    }

    private void Open()
    {
        _app.Get<DialogManager>().SpawnDialogWithData<EditProfileViewModel>();
        // Nothing can be touched before the screen has come in.
        _app.Run(1);
    }

    private void ChoosePhoto()
    {
        File.WriteAllBytes(_picture, Convert.FromBase64String(Dot));
        _app.Stage.ChosenFile = Task.FromResult<string?>(_picture);
        _app.Stage.Tap("ChangePhoto");
        _app.Until(() => _app.Stage.Has("NewPhoto"));
    }

    private void ChooseThirdCountry()
    {
        _app.Stage.Tap("Country/Choose");
        _app.Run(1);
        _app.Stage.Tap("ScrollSelectOption_03");
        _app.Run(1);
        _app.Stage.Tap("ScrollSelect/Screen/Panel/Done");
        _app.Run(1);
    }

    /// <summary>The smallest PNG file.</summary>
    private const string Dot =
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==";

    private bool CanSave => _app.Get<DialogManager>().DialogStack.GetDialog<EditProfileViewModel>()!.IsSaveEnabled;

    private void Write(string field, string text)
    {
        _app.Stage.Find(field).Get<TextField>()!.Text = text;
        _app.Run(0.1);
    }
}
