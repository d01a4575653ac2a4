using Brisko.ProtoDB;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Pages;

public sealed class PageTest : IDisposable
{
    private const string Address = "/pages/blocked";

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddPages().AddPrivacy());

    public PageTest()
    {
        _ = _app.Get<ExternalAssetManager>();
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_button_is_sent_back_and_shows_what_has_come_of_it()
    {
        _app.Play();
        _app.Answers.Answer(
            "get_page",
            """{"blocks": [{"kind": "row", "text": "Ann", "detail": "Go", "action": "7"}]}"""
        );
        _app.Answers.Answer("post_page", """{"blocks": [{"kind": "paragraph", "text": "Gone"}]}""");
        Open(Address);
        Assert.True(_app.Stage.HasText("Ann"));

        _app.Stage.Tap(text: "Go");
        _app.Run(0.5);
        Assert.Equal(["""{"action":"7"}"""], _app.Answers.Bodies("post_page"));
        Assert.True(_app.Stage.HasText("Gone"));
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("""{"blocks": [null, {}, {"kind": "video", "text": "?"}]}""")]
    public void What_the_game_doesnt_know_is_left_out(string page)
    {
        _app.Play();
        _app.Answers.Answer("get_page", page);
        Open(Address);
        Assert.False(_app.Stage.HasText("?"));
        Assert.False(_app.Stage.HasText("Try again"));
    }

    [Theory]
    [InlineData(true, "This game sends no real e-mails")]
    [InlineData(false, "Look among your unwanted mail")]
    public void Help_knows_where_codes_arrive(bool hasOwnBackend, string advice)
    {
        new HelpshiftManager(() => _app.Get<DialogManager>(), null, hasOwnBackend, static () => "", "help").ShowFAQ();
        _app.Until(() => _app.Stage.HasText("How do I play?"));
        var page = _app.Get<DialogManager>()
            .DialogStack.GetDialog<SettingsWebviewViewModel>()!
            .Dialog!.Object.Get<SettingsWebviewViewModel>()!;
        var answer = page.Entries.SkipWhile(static entry => entry.FittedText != "I got no code").Skip(1).ToArray();
        Assert.StartsWith(advice, answer[0].FittedText);
        Assert.Equal(PageBlockKind.Heading, answer[1].Kind);
    }

    [Fact]
    public void A_letter_to_support_says_who_writes_and_from_what()
    {
        _app.AddRows(new ProtoSetting { Id = "SupportEmail", StringValue = "help@example.com" });
        var players = _app.Get<UserManager>();
        _app.Play();
        _app.Until(() => players.CurrentUser is not null);
        _app.Get<HelpshiftManager>().ShowFAQ();
        _app.Run(1);
        _app.Stage.Drag("List", new(0, 5000));
        _app.Run(3);
        _app.Stage.Tap(text: "Write to us");
        _app.Run(1);

        _app.Stage.Tap(text: "Write an e-mail");

        var letter = Uri.UnescapeDataString(Assert.Single(_app.Stage.TakePages()));
        Assert.StartsWith("mailto:help@example.com?subject=Lexaloo&body=", letter);
        // The player, the game's version, the device with its system, and the language.
        Assert.Matches($@"{players.CurrentUser!.DisplayName}\n.+\n.+, .+\n.+$", letter);
    }

    [Fact]
    public void The_rules_stand_under_their_own_name_and_above_the_way_to_whoever_answers()
    {
        _app.AddRows(new ProtoSetting { Id = "SupportEmail", StringValue = "help@example.com" });
        _app.Play();
        _app.Get<HelpshiftManager>().ShowFAQSection(HelpshiftManager.Rules);
        _app.Run(1);
        Assert.Equal((true, false), (_app.Stage.HasText("Our rules"), _app.Stage.HasText("Help")));
        _app.Stage.Drag("List", new(0, 5000));
        _app.Run(3);
        Assert.True(_app.Stage.CanTapText("Write to us"));
    }

    [Fact]
    public void A_page_that_is_missing_can_be_asked_for_again()
    {
        _app.Play();
        var status = 0;
        _app.Answers.Answer("get_page", _ => (status, """{"blocks": [{"kind": "heading", "text": "There"}]}"""));
        Open(Address);
        status = 200;
        _app.Stage.Tap(text: "Try again");
        _app.Run(0.5);
        Assert.True(_app.Stage.HasText("There"));
    }

    [Fact]
    public void A_page_that_is_opened_again_before_it_has_come_shows_then()
    {
        _app.Play();
        for (var times = 0; times < 2; times++)
            _app.Get<DialogManager>().ShowSettingsWebviewScreen(LocMain.SettingsTos, Address, asPlayer: true);
        _app.Run(1);
        Assert.False(_app.Stage.HasText("Try again"));
    }

    [Fact]
    public void A_player_sees_what_is_stored_about_him()
    {
        _ = _app.Get<UserManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUserProfile.Value is not null);
        var compliance = _app.Get<ComplianceManager>();
        compliance.OpenPortalURL(_app.Get<LoginManager>().Pid);
        _app.Until(() => _app.Stage.HasText("Different words"));
        _app.Until(() => _app.Stage.HasText(_app.Get<UserManager>().CurrentUser!.Name!));
    }

    [Fact]
    public void Nobody_else_learns_who_the_player_is()
    {
        Open("https://example.com/terms");
        Open("file:///etc/passwd");
        Assert.False(_app.Get<DialogManager>().HasDialogs);
    }

    private void Open(string address)
    {
        _app.Get<DialogManager>().ShowSettingsWebviewScreen(LocMain.SettingsTos, address, asPlayer: true);
        _app.Run(1);
    }
}
