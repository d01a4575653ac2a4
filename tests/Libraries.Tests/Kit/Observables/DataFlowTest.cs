/*
 * Checks how reactions follow their sources: DataFlowAction runs a callback, DataFlowFunc derives
 * a value, and the two one-shot classes call back a single time once a condition holds. Each test
 * builds observables, attaches a listener, changes values and counts or records what was heard.
 * Many outcomes depend on the order in which handlers were attached, since earlier handlers run
 * first and may change the source or dispose later listeners.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Tests.Observables;

public class DataFlowTest
{
    [Fact]
    public void A_source_named_twice_causes_one_reaction()
    {
        var source = new Observable<int>();
        var reactions = 0;
        using var action = new DataFlowAction(() => reactions++, invokeNow: false, source, source);
        Assert.Equal(0, reactions);

        source.Value = 1;
        Assert.Equal(1, reactions);
    }

    /// <summary>
    /// A source whose equality goes by name, so two separate players can be equal and share a hash
    /// code.
    /// </summary>
    private sealed class Player(string name) : INotifyOnChanged
    {
        private readonly string _name = name;

        public event EventHandler<EventArgs?>? Changed;

        public void Move() => Changed?.Invoke(this, null);

        public override bool Equals(object? obj) => obj is Player other && other._name == _name;

        public override int GetHashCode() => _name.GetHashCode();
    }

    [Fact]
    public void Sources_that_look_the_same_are_all_heard()
    {
        var players = new[] { new Player("Ada"), new Player("Ada") };
        var moves = 0;
        // Duplicates among the sources must be found by reference: dropping equal ones would leave
        // the second Ada unheard and give 1 move.
        using var action = new DataFlowAction(() => moves++, invokeNow: false, players);

        foreach (var player in players)
            player.Move();

        Assert.Equal(2, moves);
    }

    [Fact]
    public void A_derived_value_speaks_only_when_it_changes()
    {
        var letters = new Observable<string>("cat");
        using var length = new DataFlowFunc<int>(() => letters.Value.Length, letters);
        var heard = new List<string>();
        length.ChangedValue += (_, change) => heard.Add($"{change.OldValue} -> {change.NewValue}");

        // The length stays 3, so nothing is announced until "horse" makes it 5.
        letters.Value = "dog";
        letters.Value = "horse";

        Assert.Equal(["3 -> 5"], heard);
    }

    [Fact]
    public void A_missing_source_is_refused_and_nothing_stays_attached()
    {
        var source = new Observable<int>();
        Assert.Throws<NullReferenceException>(() =>
            new DataFlowAction(() => Assert.Fail("Never built."), false, source, null!)
        );
        // The constructor met a good source before the null one. Had it stayed subscribed after
        // the exception, this write would run the callback and fail the test.
        source.Value = 1;
    }

    [Fact]
    public void A_listener_disposed_during_an_announcement_no_longer_hears_it()
    {
        var source = new Observable<bool>();
        List<IDisposable> listeners = [];
        // Attached before the listeners, so it runs first and disposes them while the announcement
        // is under way. Unsubscribing does not shorten a .NET delegate call that has begun, so a
        // listener also has to stay quiet by itself once disposed.
        source.Changed += (_, _) => listeners.ForEach(listener => listener.Dispose());
        listeners.Add(new DataFlowAction(() => Assert.Fail("It was disposed."), false, source));
        listeners.Add(new OneShotCallbackWhenTrue(source, () => Assert.Fail("It was disposed.")));

        source.Value = true;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_one_shot_calls_back_once_whether_its_flag_is_true_already_or_turns_true(bool already)
    {
        var isReady = new Observable<bool>(already);
        var calls = 0;
        using var callback = new OneShotCallbackWhenTrue(isReady, () => calls++);
        Assert.Equal(already ? 1 : 0, calls);

        // With already true the flag goes false, true, true after the call made on construction;
        // with already false it goes true, false, true. Both end with exactly one call.
        isReady.Value = !already;
        isReady.Value = already;
        isReady.Value = true;
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_one_shot_calls_back_once_even_when_its_flag_flickers_during_the_announcement()
    {
        var isReady = new Observable<bool>();
        var calls = 0;
        var flickers = 1;
        // Attached before the one-shot, so it flips the flag false and true again before the outer
        // announcement gets there. The one-shot thus meets a true flag in the nested announcement
        // and once more in the outer one.
        isReady.Changed += (_, _) =>
        {
            // The counter lets only the first announcement flicker; without it the nested writes
            // would recurse without end.
            if (flickers-- > 0)
            {
                isReady.Value = false;
                isReady.Value = true;
            }
        };
        using var callback = new OneShotCallbackWhenTrue(isReady, () => calls++);

        isReady.Value = true;

        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_one_shot_waits_for_a_value_that_passes_its_test()
    {
        var player = new Observable<string?>();
        var greeted = "";
        // The value is still null on construction, so the test fails and the callback waits. "Ada"
        // passes and uses up the single call, so "Bo" is not added.
        using var callback = new OneShotCallbackWhenAssigned<string?>(
            player,
            name => name is not null,
            () => greeted += player.Value
        );

        player.Value = "Ada";
        player.Value = "Bo";

        Assert.Equal("Ada", greeted);
    }
}
