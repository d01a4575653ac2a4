using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class PickersTest : DialogTest
{
    private static readonly string[] Birds = ["owl", "wren", "crow", "kite", "swan", "duck"];

    private readonly List<(string?, int)> _chosen = [];

    [Fact]
    public void The_text_in_the_middle_is_chosen()
    {
        Open(3);
        Assert.Empty(_chosen);
        Stage.Tap("Done");
        Assert.Equal([("kite", 3)], _chosen);
    }

    [Fact]
    public void Each_text_at_which_the_list_rests_is_told()
    {
        var dialog = Open(0);
        Stage.Tap(text: "crow");
        Stage.Run(1);
        Assert.Equal([("crow", 2)], _chosen);
        Stage.Tap("Done");
        Assert.Equal([("crow", 2), ("crow", 2)], _chosen);
        Stage.RunUntil(() => dialog.IsClosed);
    }

    [Fact]
    public void A_letter_leads_to_the_next_text_that_begins_with_it()
    {
        Open(0);
        foreach (var _ in "WW")
        {
            Stage.Type("w");
            Stage.Run(1);
        }
        Stage.Type("s");
        Stage.Run(1);
        Assert.Equal([("wren", 1), ("swan", 4)], _chosen);
    }

    [Fact]
    public void Several_texts_are_told_in_the_order_of_the_list()
    {
        string[] chosen = [];
        var dialog = Dialogs.ShowScrollMultiSelector(
            Birds,
            ["crow", "unknown"],
            result => chosen = [.. result],
            enableHapticFeedback: true
        )!;
        Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        Stage.Tap(text: "owl");
        Stage.Tap("Done");
        Assert.Equal(["owl", "crow"], chosen);
    }

    private DialogController Open(int selected)
    {
        var dialog = Dialogs.ShowScrollSelector(
            Birds,
            selected,
            (text, index) => _chosen.Add((text, index)),
            enableHapticFeedback: true
        )!;
        Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        return dialog;
    }
}
