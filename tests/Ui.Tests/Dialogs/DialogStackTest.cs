using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Tests.Ui;

public sealed class DialogStackTest : DialogTest
{
    [Fact]
    public void What_matters_more_stays_above_what_comes_later()
    {
        Add<SecondViewModel>("canSeeThrough='true'/><DialogSorting category='OpenPriority'");
        var priority = Open<SecondViewModel>();
        var later = Dialogs.SpawnDialogWithData<FirstViewModel>()!;
        Stage.Run(1);
        Assert.Equal([priority.Dialog, later.Dialog], Shown);
        Assert.Equal(DialogLifecycle.Pending, later.DialogState);

        priority.Close();
        Stage.RunUntil(() => later.DialogState == DialogLifecycle.Active);
    }

    [Fact]
    public void Only_what_can_be_seen_is_drawn()
    {
        Add<SecondViewModel>("canSeeThrough='false'");
        var below = Open<FirstViewModel>();
        Assert.False(Dialogs.DialogStack.IsDialogStackOpaque.Value);
        var full = Open<SecondViewModel>();
        Assert.True(Dialogs.DialogStack.IsDialogStackOpaque.Value);
        Assert.Equal([CameraOf(full)], Camera.All);

        full.Close();
        Stage.Frame();
        // What lies below shows again as soon as the upper one moves.
        Assert.Equal([CameraOf(full), CameraOf(below)], Camera.All.OrderByDescending(camera => camera.Depth));
    }

    [Fact]
    public void A_covered_dialog_closes_without_a_trace()
    {
        var below = Open<FirstViewModel>();
        var above = Open<SecondViewModel>();
        below.Close();
        Assert.True(below.IsClosed);
        Assert.Equal([above.Dialog], Shown);
        Assert.Equal(DialogLifecycle.Active, above.DialogState);
    }

    [Fact]
    public void A_page_stays_in_sight_until_the_next_one_lies_over_it()
    {
        Add<FirstViewModel>("canSeeThrough='false'");
        Add<SecondViewModel>("canSeeThrough='false'");
        var page = Open<FirstViewModel>();
        var item = page.Dialog;
        DialogController? next = null;
        // Whoever opens it has waited for the end of the first one.
        page.DialogStateChanged += (_, change) =>
            next = change.NewValue == DialogLifecycle.Closed ? Dialogs.SpawnDialogWithData<SecondViewModel>() : null;
        page.Close();
        Stage.RunUntil(() => next is not null);
        while (next!.DialogState < DialogLifecycle.Active)
        {
            Assert.Contains(item, Shown);
            Stage.Frame();
        }
        Stage.Frame();
        Assert.Equal([next.Dialog], Shown);
    }

    [Fact]
    public void A_dialog_that_closes_as_a_page_comes_is_not_gone_before_that_lies_over_it()
    {
        Add<SecondViewModel>("canSeeThrough='false'");
        var dialog = Open<FirstViewModel>();
        var item = dialog.Dialog;
        var page = Dialogs.SpawnDialogWithData<SecondViewModel>()!;
        Stage.RunUntil(() => page.DidSpawn);
        dialog.Close();
        Stage.Frame(3);
        Assert.Equal([page.Dialog, item], Shown);
        Stage.Run(1);
        Assert.Equal([page.Dialog], Shown);
    }

    [Fact]
    public void What_has_closed_does_not_come_again_for_whoever_closes_another_then()
    {
        var below = Open<FirstViewModel>();
        var above = Open<SecondViewModel>();
        List<DialogLifecycle> states = [];
        above.DialogStateChanged += (_, change) =>
        {
            states.Add(change.NewValue);
            if (change.NewValue == DialogLifecycle.Closed)
                below.Close();
        };
        above.Close();
        Stage.Run(1);
        Assert.Equal([DialogLifecycle.AnimatingOut, DialogLifecycle.Closed], states);
        Assert.Empty(Shown);
    }

    [Fact]
    public void Who_has_answered_a_question_sees_the_dialog_below_it_go_too()
    {
        var below = Open<FirstViewModel>();
        var item = below.Dialog;
        var question = Open<SecondViewModel>();
        question.DialogStateChanged += (_, change) =>
        {
            if (change.NewValue == DialogLifecycle.Closed)
                below.Close();
        };
        question.Close();
        Stage.RunUntil(() => question.IsClosed);
        Assert.Equal([item], Shown);
        Stage.Run(1);
        Assert.Empty(Shown);
    }

    [Fact]
    public void Who_was_writing_below_a_dialog_writes_no_more()
    {
        Views.Template("Page", "<Template size='99 99'><Picture/><PlainTextField/></Template>");
        Stage.Show("Page");
        Stage.Tap("Page");
        Assert.NotNull(Selection.Object);
        Open<FirstViewModel>();
        Assert.Null(Selection.Object);
    }

    private static Camera CameraOf(DialogController dialog) => dialog.Dialog!.Find("Camera")!.Get<Camera>()!;
}
