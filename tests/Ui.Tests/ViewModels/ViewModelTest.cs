/*
 * Checks the base of the view models: how it takes data, survives a failed initialisation and
 * tells of changed properties. PairViewModel takes a name and a number and can run an action in
 * the middle of its initialisation; WatchedViewModel has two observed properties. Show gives the
 * first data, and later calls of Initialize go to the same object. Errors are collected and have
 * to be read with TakeErrors, which also empties the list for the next check.
 */
using Lexaloo.Ui;

namespace Lexaloo.Tests.Ui;

public sealed class ViewModelTest : ViewTest
{
    private const string Page = "<Template model='PairViewModel'/>";

    [Fact]
    public void Data_that_fit_are_taken_and_others_leave_all_as_it_was()
    {
        var pair = Show<PairViewModel>(Page, "a", 1);
        Assert.Equal(("a", 1, true), (pair.Name_, pair.Number, pair.IsInitialized));

        // The values are taken one by one: "b" fits and becomes the name, "c" is no Int32 and
        // leaves the number at 1.
        pair.Initialize("b", "c");
        Assert.Equal(("b", 1), (pair.Name_, pair.Number));
        Assert.Equal(["PairViewModel.ValidateArgumentType failed: Expected System.Int32, got String"], TakeErrors());
        pair.Initialize("d");
        Assert.Equal(
            ["PairViewModel.ValidateArgumentListLength failed: Expected 2 items, but found 1 items"],
            TakeErrors()
        );
        // The first null is the parent, the list holds the data. Null is valid for both: the name
        // becomes null and the number 0.
        pair.Initialize(null, [null, null]);
        Assert.Equal((null, 0), (pair.Name_, pair.Number));
    }

    [Fact]
    public void An_initialisation_that_fails_or_begins_anew_within_itself_leaves_a_way_on()
    {
        var pair = Show<PairViewModel>(Page, "a", 1);
        // The inner call comes while the outer one is under way. It is refused, so neither "x" nor
        // 9 is left and the outer "b" stands.
        pair.During = () => pair.Initialize("x", 9);
        pair.Initialize("b", 2);
        Assert.Equal("b", pair.Name_);
        pair.During = static () => throw new InvalidOperationException("on purpose");
        // The exception reaches the caller, yet the view model must not think itself still busy,
        // or the next Initialize would be refused as well.
        Assert.Throws<InvalidOperationException>(() => pair.Initialize("c", 3));
        pair.During = null;
        pair.Initialize("d", 4);
        Assert.Equal(4, pair.Number);
        Assert.Equal(2, TakeErrors().Length);
    }

    [Fact]
    public void A_first_initialisation_that_never_reached_the_base_is_told()
    {
        // One value is too few, so PairViewModel skips the call of its base. It counts as
        // initialised even so, and the last error tells of the missing call, after the one about
        // the length.
        Assert.True(Show<PairViewModel>(Page, "a").IsInitialized);
        Assert.EndsWith("initialization did not call ViewModelBase.InitializeInternal", TakeErrors()[^1]);
    }

    /// <summary>
    /// Switching the object off and on must not call HandleModelRootReady a second time.
    /// </summary>
    [Fact]
    public void The_managers_are_told_of_once()
    {
        var pair = Show<PairViewModel>(Page, "a", 1);
        pair.Object.Active = false;
        pair.Object.Active = true;
        Stage.Frame();
        Assert.Equal(1, pair.RootsSeen);
    }

    [Fact]
    public void A_notice_may_come_later()
    {
        var pair = Show<PairViewModel>(Page, "a", 1);
        var heard = new List<string>();
        pair.PropertyChanged += (_, name) => heard.Add(name);
        pair.TellLater("Number", 0.5f);
        Stage.Run(0.4f);
        Assert.Empty(heard);
        Stage.Run(0.2f);
        Assert.Equal(["Number"], heard);
    }

    [Fact]
    public void Observed_properties_are_told_when_they_have_changed()
    {
        var watched = Show<WatchedViewModel>("<Template model='WatchedViewModel'/>");
        var heard = new List<string>();
        watched.PropertyChanged += (_, name) => heard.Add(name);
        Stage.Run(2);
        Assert.DoesNotContain("Text", heard);
        // The number of notices in two seconds, kept as the measure for the same span after the
        // switch below.
        var always = heard.Count(name => name == "Always");
        // The array stays the same object and only its content changes, so comparing references
        // would miss this.
        watched.Text[0] = "b";
        Stage.Run(1);
        Assert.Single(heard, "Text");

        // Switched off and on within a period, it doesn't tick twice.
        watched.Enabled = false;
        watched.Enabled = true;
        heard.Clear();
        Stage.Run(2);
        Assert.Equal(always, heard.Count(name => name == "Always"));
        watched.ObservingEnabled = false;
        // This frame lets a notice that is already on its way arrive before the list is cleared.
        Stage.Frame();
        heard.Clear();
        Stage.Run(2);
        Assert.Empty(heard);
    }

    public sealed class PairViewModel : ViewModelBase
    {
        private string _name = "";
        private int _number;

        public string Name_ => _name;
        public int Number => _number;
        public int RootsSeen { get; private set; }
        public Action? During { get; set; }

        public void TellLater(string name, float seconds) => NotifyPropertyChanged(name, seconds);

        protected override void HandleModelRootReady() => RootsSeen++;

        /// <summary>
        /// The action runs before any value is taken, so a throw there leaves name and number as
        /// they were. The base is called only when both values fit.
        /// </summary>
        protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
        {
            During?.Invoke();
            if (ValidateArguments(data, out _name, out _number))
                base.InitializeInternal(parent, data);
        }
    }

    public sealed class WatchedViewModel : ViewModelBase
    {
        [Observe(ObserveFrequency.Second)]
        public string[] Text { get; } = ["a"];

        /// <summary>
        /// The value is 1 each time, so without IsAlwaysNew there would be no change to tell of.
        /// </summary>
        [Observe(ObserveFrequency.Second, IsAlwaysNew = true)]
        public int Always => 1;

        protected override bool SupportsObserveAttribute => true;
    }
}
