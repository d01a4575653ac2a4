/*
 * Watches those items that implement INotifyOnChanged and leaves the others alone. HandleModified
 * keeps the subscriptions in step with the contents and passes each modification on as Changed;
 * HandleItemChanged turns a change inside an item into a modification of the set. This lets the
 * set itself be a member of a SelfObservable or a value of a NestedObservableDictionary.
 */
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>A set that announces its changes as one value does, and those inside its items too, if they tell them.</summary>
public class NestedObservableHashSet<T> : ObservableHashSet<T>, INotifyOnChanged, IDisposable
{
    public NestedObservableHashSet()
        : this([]) { }

    public NestedObservableHashSet(IEnumerable<T> collection)
        : base(collection)
    {
        // The base constructor took these items in before HandleModified was attached, so they are
        // watched by hand.
        foreach (var item in this)
            Watch(item);
        CollectionModified += HandleModified;
    }

    public event EventHandler<EventArgs?>? Changed;

    /// <returns>How many items were removed.</returns>
    public int RemoveWhere(Func<T, bool> match)
    {
        // The list is made first because the query reads the set, which can't be changed while it
        // is enumerated.
        var items = this.Where(match).ToList();
        // Without a match the set isn't touched at all.
        if (items.Count > 0)
            ExceptWith(items);
        return items.Count;
    }

    /// <summary>Empties the set, which ends the watching of its items.</summary>
    public void Dispose()
    {
        // The handler must still be attached here, as it does the unwatching; listeners of Changed
        // hear of this too.
        Clear();
        GC.SuppressFinalize(this);
    }

    private void HandleModified(object? sender, ModifiedEventArgs e)
    {
        switch (e.Modification)
        {
            case HashSetModification.Add:
                Watch(e.SingleItem);
                break;
            case HashSetModification.Remove:
                Unwatch(e.SingleItem);
                break;
            case HashSetModification.RemoveRange or HashSetModification.Clear:
                foreach (var item in e.MultipleItems!)
                    Unwatch(item);
                break;
        }
        // Modifications without a case above need no new subscriptions but are still passed on.
        // Subscriptions are already up to date when listeners run.
        Changed?.Invoke(this, new NestedEventArgs(this, e));
    }

    /// <summary>
    /// The type is tested for each item, so T itself needs no constraint.
    /// </summary>
    private void Watch(T? item)
    {
        if (item is INotifyOnChanged notifier)
            notifier.Changed += HandleItemChanged;
    }

    private void Unwatch(T? item)
    {
        if (item is INotifyOnChanged notifier)
            notifier.Changed -= HandleItemChanged;
    }

    private void HandleItemChanged(object? sender, EventArgs? e)
    {
        // The sender must be the item itself; a change from something no longer in the set is
        // dropped.
        if (sender is T item && Contains(item))
            RaiseItemModified(item);
    }
}
