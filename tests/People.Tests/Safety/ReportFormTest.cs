using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Safety;

public sealed class ReportFormTest : IDisposable
{
    private const string Insults = "Insults, hatred or pestering";
    private const string Child = "Danger to a child";

    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddReports());

    public ReportFormTest()
    {
        _ = _app.Get<ExternalAssetManager>();
        _app.Play();
        var maya = _app.Get<UserManager>().GetOrAddUser(new HqxId(1007), UserGroup.Miscellaneous);
        _app.Get<ReportingUIManager>()
            .ShowReport(maya, ReportServiceType.Conversation, new ReportedMessage("1:2", 7, "Boo!", IsPvp: true));
        _app.Run(1);
    }

    private OpponentReportAbuseViewModel Form =>
        _app.Stage.Stage.Find("OpponentReportAbuse")!.Get<OpponentReportAbuseViewModel>()!;

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_report_is_sent_once_with_what_the_form_shows()
    {
        _app.Answers.Answer("post_abuse_reports", _ => (0, ""));
        Form.SubmitReport();
        Assert.Empty(_app.Answers.Asked);

        Choose(Insults, Child);
        Form.MoreInformationTextField.Text = "Every day";
        Form.EmailTextField.Text = "no address";
        Form.SubmitReport();
        // A report that didn't arrive can be sent again.
        _app.Until(() => _app.Stage.HasText("On its way"));

        _app.Answers.Answer("post_abuse_reports", "{}");
        Form.SubmitReport();
        Form.SubmitReport();
        _app.Until(() => Form.IsSubmitSuccessful);
        var sent = _app.Answers.Bodies("post_abuse_reports").Select(JObject.Parse).ToArray();
        Assert.Equal(2, sent.Length);
        Assert.Equal(
            """{"1":"Insults, hatred or pestering","4":"Danger to a child"}""",
            sent[1]["categories"]!.ToString(0)
        );
        Assert.Equal(
            ("Every day", "", 7),
            ((string?)sent[1]["reason"], (string?)sent[1]["email"], (int)sent[1]["message_id"]!)
        );
    }

    /// <param name="status">As the back end refuses it.</param>
    [Theory]
    [InlineData(404, "This player can’t be reached anymore.")]
    [InlineData(409, "We can’t take this report. Maybe you’ve sent enough for today.")]
    public void Who_reports_somebody_hears_why_it_was_refused(int status, string reason)
    {
        _app.Answers.Answer("post_abuse_reports", _ => (status, "{}"));
        Choose(Insults);
        Form.SubmitReport();
        _app.Until(() => _app.Stage.HasText(reason));
    }

    [Fact]
    public void Who_has_not_said_what_is_wrong_hears_why_nothing_is_sent()
    {
        _app.Stage.Tap("Sending/Missing");
        _app.Until(() => _app.Stage.HasText("First choose what’s wrong."));
        Choose(Insults);
        Assert.False(_app.Stage.Has("Sending/Missing"));
    }

    [Fact]
    public void An_address_with_a_slip_is_told_before_anything_is_sent()
    {
        Choose(Insults);
        Form.EmailTextField.Text = "no address";
        _app.Answers.Answer("post_abuse_reports", "{}");
        Form.SubmitReport();
        Assert.True(Form.IsEmailInvalid);
        Form.EmailTextField.Text = "ann@example.com";
        Assert.False(Form.IsEmailInvalid);
        Form.SubmitReport();
        _app.Until(() => Form.IsSubmitSuccessful);
    }

    [Fact]
    public void The_address_for_an_answer_is_in_no_file_while_the_report_has_still_to_arrive()
    {
        Choose(Insults);
        Form.EmailTextField.Text = "ann@example.com";
        _app.Answers.Answer("post_abuse_reports", static _ => (0, ""));
        Form.SubmitReport();
        _app.Until(() => _app.Stage.HasText("On its way"));
        _app.Until(() => _app.Storage.Texts.ContainsKey(nameof(Outbox)));
        Assert.DoesNotContain(_app.Storage.Texts.Values, static text => text.Contains("ann@"));

        _app.Answers.Answer("post_abuse_reports", "{}");
        _app.Run(30);
        _app.Until(() => !_app.Get<Outbox>().HasSomethingToSend);
        Assert.Equal("ann@example.com", (string?)JObject.Parse(_app.Answers.Bodies("post_abuse_reports")[^1])["email"]);
    }

    private void Choose(params string[] categories)
    {
        _app.Stage.Tap("What");
        _app.Until(() => _app.Stage.HasText(Insults));
        _app.Run(0.5);
        foreach (var category in categories)
            _app.Stage.Tap(text: category);
        _app.Stage.Tap("ScrollMultiSelect/Screen/Panel/Done");
        _app.Run(0.5);
    }
}
