/*
 * Takes the player through blocking somebody, from the flow's confirmation to the title that tells
 * the outcome. The tests decide what becomes of the post_block request: it gets through, it or its
 * answer is lost, or its answer is held back. What the player reads must agree with whether the
 * other user is in the BlockedUser group.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.People;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Safety;

public sealed class BlockFlowTest : IDisposable
{
    private readonly TestApp _app = new(table => table.AddAllBelowFeatures().AddReports().AddSafety());

    public void Dispose() => _app.Dispose();

    /// <summary>
    /// A lost answer still ends in "is blocked", as the list of blocked users can be asked
    /// afterwards. If that is lost too, the outcome stays open.
    /// </summary>
    [Theory]
    [InlineData(true, Loss.Nothing, "is blocked")]
    [InlineData(true, Loss.Answer, "is blocked")]
    [InlineData(true, Loss.Request, "Not blocked")]
    [InlineData(false, Loss.Nothing, "Not blocked")]
    [InlineData(true, Loss.Answer, "No answer yet", false)]
    public void The_player_learns_whether_somebody_is_blocked(
        bool isOnline,
        Loss loss,
        string said,
        bool canAskAfterwards = true
    )
    {
        using var expected = new RecordedLog();
        _ = _app.Get<ExternalAssetManager>();
        var safety = _app.Get<PlayerSafetyUIManager>();
        _app.Play();
        var users = _app.Get<UserManager>();
        _app.Until(() => users.CurrentUserProfile.Value is not null);
        _app.IsOnline.Value = isOnline;
        // The && binds before the ||, so the list request is lost only in the case that forbids
        // asking afterwards.
        _app.Answers.Lost = request =>
            request.RequestId == "post_block" || !canAskAfterwards && request.RequestId == "get_blocked_list"
                ? loss
                : Loss.Nothing;
        var maya = users.GetOrAddUser(new HqxId(1007), UserGroup.Miscellaneous);
        maya.Name = "Maya";

        safety.BlockUserFlow(maya, "chat", shouldNavigateToGamesList: false);
        _app.Run(1);
        _app.Stage.Tap(text: "Block");
        _app.Until(() => _app.Stage.Stage.Find("Title")?.Get<Label>()?.Text.Contains(said) == true);
        // An open outcome doesn't put the user in the group yet.
        Assert.Equal(said == "is blocked", maya.IsInGroup(UserGroup.BlockedUser));
        if (canAskAfterwards)
            return;
        // Once requests get through again, the app must find out by itself that the block had
        // reached the back end.
        _app.Answers.Lost = static _ => Loss.Nothing;
        _app.Run(6);
        Assert.True(maya.IsInGroup(UserGroup.BlockedUser));
    }

    [Fact]
    public void Nobody_goes_elsewhere_while_the_back_end_is_asked()
    {
        var safety = _app.Get<PlayerSafetyUIManager>();
        _app.Play();
        var users = _app.Get<UserManager>();
        _app.Until(() => users.CurrentUserProfile.Value is not null);
        var answer = new TaskCompletionSource();
        // Holds the block's answer, so that the loading page can be seen standing until the task
        // completes.
        _app.Answers.Held = request => request.RequestId == "post_block" ? answer.Task : Task.CompletedTask;

        safety.BlockUserFlow(users.GetOrAddUser(new HqxId(1007)), "chat", shouldNavigateToGamesList: false);
        _app.Run(1);
        _app.Stage.Tap(text: "Block");
        _app.Run(2);
        Assert.True(_app.Stage.Has("LoadingPage"));
        answer.SetResult();
        _app.Until(() => !_app.Stage.Has("LoadingPage"));
    }
}
