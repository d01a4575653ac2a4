/*
 * Opens the scroll pickers as dialogs and steers them by taps, typed letters, turns of the list
 * and the back button. Every choice of the single picker lands in one list through the callback
 * given in Open, so the tests can check how often and in which order choices are told. The last
 * test covers the picker for several texts, which answers once with all of them.
 */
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
        // Opening alone tells nothing, though a text is already in the middle.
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
        // Done tells the choice once more, even if it was told when the list came to rest.
        Assert.Equal([("crow", 2), ("crow", 2)], _chosen);
        Stage.RunUntil(() => dialog.IsClosed);
    }

    [Fact]
    public void A_letter_leads_to_the_next_text_that_begins_with_it()
    {
        Open(0);
        // Only wren begins with w, so the second w leads back to it and is not told again. The
        // second of waiting keeps the letters from being taken together.
        foreach (var _ in "WW")
        {
            Stage.Type("w");
            Stage.Run(1);
        }
        Stage.Type("s");
        Stage.Run(1);
        Assert.Equal([("wren", 1), ("swan", 4)], _chosen);
    }

    /// <summary>
    /// The list starts at Ghana. No text begins with GG, so each g steps on: Gabon, then Georgia.
    /// "44" is itself a text and therefore wins over stepping from 4 to 40. In "gexr" the x fits
    /// nothing, and the r after it does not start a new search that would lead to Réunion.
    /// </summary>
    [Theory]
    [InlineData("45", "45")]
    [InlineData("44", "44")]
    [InlineData("ger", "Germany")]
    [InlineData("GG", "Georgia")] // Again and again, one letter leads on.
    [InlineData("gexr", "Georgia")]
    public void Letters_typed_together_are_the_beginning_of_the_text(string typed, string found)
    {
        Open(0, ["Ghana", "4", "40", "44", "45", "Gabon", "Georgia", "Germany", "Réunion"]);
        foreach (var letter in typed)
        {
            Stage.Type($"{letter}");
            // Short enough for the next letter to be added to those before it.
            Stage.Run(0.2f);
        }
        Stage.Run(1);
        Stage.Tap("Done");
        Assert.Equal(found, _chosen[^1].Item1);
    }

    /// <summary>
    /// The back button comes either while the list has hardly begun to turn or after it has had
    /// time to rest.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_goes_back_keeps_what_he_had(bool isQuick)
    {
        var dialog = Open(1);
        Stage.Run(0.5f);
        Stage.Turn("List", -2);
        Stage.Run(isQuick ? 0.05f : 1);
        // Makes sure that another text has been told, so that the last check proves that going
        // back tells the old one again.
        Assert.NotEqual(("wren", 1), _chosen[^1]);
        Dialogs.DialogStack.OnBackButton();
        Stage.RunUntil(() => dialog.IsClosed);
        Assert.Equal(("wren", 1), _chosen[^1]);
    }

    [Fact]
    public void Several_texts_are_told_in_the_order_of_the_list()
    {
        string[] chosen = [];
        // A preselected text that is not in the list is dropped, and owl comes first though it was
        // tapped last.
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

    private DialogController Open(int selected, string[]? options = null)
    {
        var dialog = Dialogs.ShowScrollSelector(
            options ?? Birds,
            selected,
            (text, index) => _chosen.Add((text, index)),
            enableHapticFeedback: true
        )!;
        Stage.RunUntil(() => dialog.DialogState == DialogLifecycle.Active);
        return dialog;
    }
}
