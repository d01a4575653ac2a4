using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Terms;

public sealed class TermsTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddTerms().AddPages());

    public TermsTest()
    {
        _ = _app.Get<ExternalAssetManager>();
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void New_terms_are_asked_for_until_the_back_end_knows_that_they_are_accepted()
    {
        var terms = Play();
        Assert.False(_app.Wait(terms.CanShowDialog()));

        Tell("""{"current_eula_id": 7, "accepted_eula": {"5": 5, "6": 6}}""");
        _app.IsOnline.Value = false;
        Assert.False(_app.Wait(terms.CanShowDialog()));
        _app.IsOnline.Value = true;
        Assert.True(_app.Wait(terms.CanShowDialog()));

        _app.Answers.Answer("post_users_accept_eula", _ => (500, ""));
        var isAcceptedMeanwhile = false;
        _app.Answers.Lost = request =>
        {
            isAcceptedMeanwhile |= request.RequestId == "post_users_accept_eula" && terms.IsTosAccepted;
            return Loss.Nothing;
        };
        var accepting = terms.AcceptTos();
        _app.Until(() => accepting.IsCompleted);
        Assert.True(isAcceptedMeanwhile);
        Assert.True(_app.Wait(terms.CanShowDialog()));

        Tell("""{"current_eula_id": 7, "accepted_eula": {"7": 7}}""");
        Assert.False(_app.Wait(terms.CanShowDialog()));
    }

    [Fact]
    public void Nothing_closes_the_question_but_the_answer()
    {
        var terms = Play();
        Tell("""{"current_eula_id": 7}""");
        _app.Answers.Answer("post_users_accept_eula", "{}");
        terms.ShowDialog();
        _app.Run(1);
        _app.Get<BackButtonManager>().BackButtonStack.OnBackButton();
        _app.Run(1);
        _app.Stage.Tap(text: "Accept");
        _app.Run(1);
        Assert.False(_app.Get<DialogManager>().HasDialogs);
        Assert.Single(_app.Answers.Bodies("post_users_accept_eula"));
    }

    private TOSUIManager Play()
    {
        var terms = _app.Get<TOSUIManager>();
        _app.Play();
        _app.Until(() => _app.Get<UserManager>().CurrentUserProfile.Value is not null);
        return terms;
    }

    private void Tell(string answer)
    {
        _app.Answers.Answer("get_user_data", answer);
        _app.Wait(_app.Get<UserManager>().FetchAllUserData());
    }
}
