/*
 * Checks the observable value: when it stores, when it announces, in what order, and what happens
 * when a handler writes or throws. The first test joins values, a list, derived values and an
 * action into a small model with a screen that follows it. The others watch a single value through
 * Changed and ChangedValue.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Tests.Observables;

public class ObservableTest
{
    [Fact]
    public void A_model_publishes_its_state_and_its_screen_follows()
    {
        var coins = new Observable<int>(120);
        var basket = new ObservableList<int>();
        using var total = new DataFlowFunc<int>(() => basket.Sum(), basket);
        using var canPay = new DataFlowFunc<bool>(() => total.Value <= coins.Value, total, coins);
        var button = "";
        // Both sources are needed. When the basket goes from 0 to 110, canPay stays true and
        // silent, so only total refreshes the text; when coins drop to 100, total is silent and
        // canPay brings the news.
        using var screen = new DataFlowAction(
            () => button = canPay.Value ? $"Pay {total.Value}" : $"{total.Value - coins.Value} short",
            invokeNow: true,
            canPay,
            total
        );
        Assert.Equal("Pay 0", button);

        basket.AddRange([50, 60]);
        Assert.Equal("Pay 110", button);

        coins.Value = 100;
        Assert.Equal("10 short", button);

        screen.Dispose();
        // Now canPay would turn true, but the disposed action leaves the text as it was.
        coins.Value = 500;
        Assert.Equal("10 short", button);
    }

    [Fact]
    public void A_change_is_announced_first_plainly_then_with_both_values()
    {
        var level = new Observable<string?>("one");
        var heard = new List<string>();
        level.Changed += (_, _) => heard.Add($"changed to {level}");
        level.ChangedValue += (_, change) => heard.Add($"{change.OldValue} -> {change.NewValue ?? "nothing"}");

        level.Value = "one";
        Assert.Empty(heard);

        level.Value = "two";
        level.Value = null;
        // A forced announcement has no earlier value to report, so old and new are both the
        // current null, and the old one prints as empty text.
        level.RaiseChanged();
        Assert.Equal(
            ["changed to two", "one -> two", "changed to null", "two -> nothing", "changed to null", " -> nothing"],
            heard
        );
    }

    [Fact]
    public void A_value_that_the_comparer_calls_equal_is_not_stored()
    {
        var name = new Observable<string>("Ada", StringComparer.OrdinalIgnoreCase);
        name.Value = "ADA";
        Assert.Equal("Ada", name.Value);

        // NaN == NaN is false in C#, while Equals calls them equal; the default comparison has to
        // follow Equals, or every write of NaN would be announced.
        var share = new Observable<float>(float.NaN);
        share.Changed += (_, _) => Assert.Fail("Nothing changed.");
        share.Value = float.NaN;
    }

    [Fact]
    public void A_change_made_by_a_handler_is_announced_whole_before_the_outer_one_goes_on()
    {
        var count = new Observable<int>();
        var heard = new List<string>();
        // The write of 1 leads to a nested write of 10, whose own Changed call writes 10 again and
        // stops there because the value is equal. The nested ChangedValue therefore comes first,
        // and the outer one still reports 0 -> 1 although 10 is stored.
        count.Changed += (_, _) => count.Value = Math.Max(count.Value, 10);
        count.ChangedValue += (_, change) => heard.Add($"{change.OldValue} -> {change.NewValue}");

        count.Value = 1;

        Assert.Equal(["1 -> 10", "0 -> 1"], heard);
        Assert.Equal(10, count.Value);
    }

    [Fact]
    public void A_failing_handler_reaches_the_writer_and_the_value_stays()
    {
        var count = new Observable<int>();
        count.Changed += (_, _) => throw new InvalidOperationException("No room.");
        count.ChangedValue += (_, _) => Assert.Fail("The announcement had ended.");

        // The value is stored before the handlers run, so the exception reaches the writer without
        // undoing it, and ChangedValue is not raised.
        Assert.Throws<InvalidOperationException>(() => count.Value = 3);
        Assert.Equal(3, count.Value);
    }
}
