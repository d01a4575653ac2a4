using Brisko.ObservableFramework;
using Lexaloo.Common.Observables;

namespace Lexaloo.Tests.Observables;

public class NestedObservablesTest
{
    private sealed class Popup : NestedSelfObservable
    {
        public readonly Observable<int> ShownCount = new();

        public Observable<long> LastShown { get; } = new();

        // Computed, so nothing of its own to hear from.
        public Observable<int> Highest => _all.MaxBy(count => count.Value)!;

        private readonly Observable<int>[] _all;

        public Popup() => _all = [ShownCount];
    }

    /// <summary>A document that is stored whenever anything in it changes.</summary>
    private sealed class ClientState : NestedSelfObservable
    {
        public NestedObservableDictionary<string, Popup> Popups { get; } = [];

        public NestedObservableHashSet<string> BlockedPlayers { get; } = [];

        public NestedObservableHashSet<Popup> Pinned { get; } = [];
    }

    [Fact]
    public void A_change_anywhere_in_a_document_is_a_change_of_the_document()
    {
        var state = new ClientState();
        var saves = 0;
        state.Changed += (_, _) => saves++;
        var (offer, tip) = (new Popup(), new Popup());

        Assert.Equal(1, Saves(() => state.Popups["offer"] = offer));
        Assert.Equal(1, Saves(() => offer.ShownCount.Value++));
        Assert.Equal(1, Saves(() => offer.LastShown.Value = 1700000000));
        Assert.Equal(0, Saves(() => offer.LastShown.Value = 1700000000));
        Assert.Equal(1, Saves(() => state.BlockedPlayers.Add("Bob")));
        Assert.Equal(0, Saves(() => state.BlockedPlayers.Add("Bob")));

        Assert.Equal(1, Saves(() => state.Popups["offer"] = tip));
        Assert.Equal(0, Saves(() => offer.ShownCount.Value++));
        Assert.Equal(1, Saves(() => tip.ShownCount.Value++));

        state.Dispose();
        Assert.Equal(0, Saves(() => tip.ShownCount.Value++));

        int Saves(Action change)
        {
            saves = 0;
            change();
            return saves;
        }
    }

    [Fact]
    public void A_set_tells_which_item_changed_until_it_leaves()
    {
        var (first, second, third) = (new Popup(), new Popup(), new Popup());
        var pinned = new NestedObservableHashSet<Popup>([first, second, third]);
        var heard = new List<HashSetModification>();
        pinned.Changed += (_, e) =>
            heard.Add(((ObservableHashSet<Popup>.ModifiedEventArgs)((NestedEventArgs)e!).EventArgs!).Modification);

        first.ShownCount.Value = 1;
        Assert.Equal(2, pinned.RemoveWhere(popup => popup.ShownCount.Value == 0));
        Assert.Equal(0, pinned.RemoveWhere(popup => popup.ShownCount.Value == 0));
        second.ShownCount.Value = 1;
        pinned.Dispose();
        first.ShownCount.Value = 2;
        pinned.Dispose();

        Assert.Equal(
            [HashSetModification.ItemModified, HashSetModification.RemoveRange, HashSetModification.Clear],
            heard
        );
    }

    [Fact]
    public void The_values_of_a_dictionary_can_not_be_replaced_at_once()
    {
        var popups = new NestedObservableDictionary<string, Popup> { ["offer"] = new() };

        Assert.Throws<NotSupportedException>(() => popups.ReplaceWith([]));

        Assert.Single(popups);
    }

    [Fact]
    public void A_dictionary_takes_no_null_in()
    {
        var popups = new NestedObservableDictionary<string, Popup> { ["offer"] = new() };

        Assert.Throws<ArgumentNullException>(() => popups["offer"] = null!);
        Assert.Throws<ArgumentNullException>(() => popups.Add("tip", null!));

        popups["offer"].ShownCount.Value++;
        Assert.Equal(["offer"], popups.Keys);
    }

    private sealed class Careless : SelfObservable
    {
        public Observable<int> Replaceable = new();
        public readonly Observable<int> Late;

        public Careless() => Late = new Observable<int>();

        public int Heard { get; private set; }

        protected override void OnMemberChanged(object? member, EventArgs? e) => Heard++;
    }

    [Fact]
    public void Members_that_can_not_be_watched_for_sure_are_logged()
    {
        using var log = new RecordedLog();

        var model = new Careless();
        model.Replaceable.Value = 1;
        model.Late.Value = 1;

        Assert.Equal(
            [
                "Notifiable member Careless.Replaceable is not readonly which is not safe for SelfObservable",
                "Notifiable member Careless.Late is not initialized and cannot be subscribed to.",
            ],
            log.Texts
        );
        Assert.Equal(1, model.Heard);
    }

    [Fact]
    public void Something_without_a_value_is_changed_by_hand()
    {
        var members = new TriggerObservable();
        var count = 0;
        using var screen = new DataFlowAction(() => count++, invokeNow: false, members);

        members.Trigger();

        Assert.Equal(1, count);
    }
}
