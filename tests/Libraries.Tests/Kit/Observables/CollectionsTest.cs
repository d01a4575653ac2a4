/*
 * Checks which events the observable list, dictionary and set raise for each operation, and which
 * operations stay silent. The list and dictionary tests attach handlers through Watched and Watch,
 * which turn each CollectionModified event into a line of text; the set test attaches its own. A
 * test then runs a sequence of operations and compares the collected lines, so every step depends
 * on the content that the earlier steps left behind.
 */
using System.Collections;
using Brisko.ObservableFramework;

namespace Lexaloo.Tests.Observables;

public class CollectionsTest
{
    [Fact]
    public void A_list_says_what_changed_and_where()
    {
        var (list, heard) = Watched(["a", "b", "c"]);

        // Writing the value that is already there raises no event, so the expected lines begin
        // with the next write.
        list[1] = "b";
        list[1] = "x";
        list.Add("d");
        list.Insert(0, "z");
        // The list is its own source here: its five items [z a x c d] are appended from index 5
        // on. The empty range that follows is still announced, at index 10.
        list.AddRange(list);
        list.AddRange([]);
        Assert.True(list.Remove("a"));
        Assert.False(list.Remove("a!"));
        // Matching items go one at a time, and each index is the position at that moment: in [z x
        // c d z a x c d] they are 0, 0, 2 and 3, which leaves [c d a c d].
        Assert.Equal(4, list.RemoveAll(item => item is "x" or "z"));
        // The event carries the removed items and index -1; clearing the list again, now empty, is
        // silent.
        list.Clear();
        list.Clear();

        Assert.Equal(
            [
                "Set 1: b -> x",
                "Add 3: d",
                "Insert 0: z",
                "AddRange 5: [z a x c d]",
                "AddRange 10: []",
                "Remove 1: a",
                "Remove 0: z",
                "Remove 0: x",
                "Remove 2: z",
                "Remove 3: x",
                "Clear -1: [c d a c d]",
            ],
            heard
        );
    }

    [Fact]
    public void A_list_that_nobody_watches_removes_the_same_items()
    {
        var list = new ObservableList<int> { 1, 2, 3, 4 };
        Assert.Equal(2, list.RemoveAll(item => item % 2 == 0));
        Assert.Equal([1, 3], list);
    }

    [Fact]
    public void An_untyped_item_of_another_type_is_refused_and_changes_nothing()
    {
        IList list = new ObservableList<int> { 1 };
        Assert.Throws<InvalidCastException>(() => list.Add("two"));
        // Null cannot be unboxed to an int, hence a different exception than for the string.
        Assert.Throws<NullReferenceException>(() => list.Add(null));
        // The returned index 1 shows that neither refused item was stored.
        Assert.Equal(1, list.Add(2));
        Assert.Equal(new[] { 1, 2 }, list);
    }

    [Fact]
    public void A_dictionary_says_what_changed()
    {
        var scores = new ObservableDictionary<string, int>();
        var heard = Watch(scores);

        scores["ada"] = 1;
        scores["ada"] = 1;
        scores["ada"] = 2;
        scores.Add("bo", 3);
        Assert.Throws<ArgumentException>(() => scores.Add("bo", 4));
        scores.RaiseValueModified("bo");
        Assert.Throws<KeyNotFoundException>(() => scores.RaiseValueModified("cy"));
        Assert.True(scores.Remove("ada"));
        Assert.False(scores.Remove("ada"));
        // A repeated key does not throw here as it does in Add: the last value, 6, wins. The event
        // lists the old content, [bo, 3], and not the new.
        scores.ReplaceWith([new("cy", 5), new("cy", 6)]);
        scores.Clear();
        scores.Clear();

        Assert.Equal(
            [
                "Add ada 1",
                "Set ada 1 -> 2",
                "Add bo 3",
                "ValueModified bo 3",
                "Remove ada 2",
                "ReplaceRange [bo, 3]",
                "Clear [cy, 6]",
            ],
            heard
        );
    }

    [Fact]
    public void A_dictionary_keeps_its_content_when_the_new_one_cannot_be_read()
    {
        var scores = new ObservableDictionary<string, int> { ["ada"] = 1, ["bo"] = 2 };
        // The query is lazy and reads scores while ReplaceWith runs. It yields 1 / (1 - 2) = -1
        // for ada and then divides by zero for bo, so the failure comes after one good pair.
        Assert.Throws<DivideByZeroException>(() =>
            scores.ReplaceWith(scores.Select(pair => KeyValuePair.Create(pair.Key, 1 / (pair.Value - 2))))
        );
        Assert.Equal(2, scores.Count);

        // The source again reads the dictionary being replaced, so it has to be read to its end
        // before the old content goes.
        scores.ReplaceWith(scores.Where(pair => pair.Value > 1));
        Assert.Equal([KeyValuePair.Create("bo", 2)], scores);
    }

    [Fact]
    public void A_set_says_what_changed()
    {
        var words = new ObservableHashSet<string>(["cat", "dog", "dog"]);
        var heard = new List<string>();
        // A set promises no order, so the items are sorted to keep the text stable.
        words.CollectionModified += (_, e) =>
            heard.Add($"{e.Modification} {e.SingleItem ?? string.Join(' ', e.MultipleItems!.Order())}");

        Assert.False(words.Add("cat"));
        Assert.True(words.Add("eel"));
        words.ExceptWith(["owl"]);
        // Only dog is in the set, so the event names it once and leaves out owl.
        words.ExceptWith(["dog", "dog", "owl"]);
        words.RaiseItemModified("cat");
        Assert.Throws<KeyNotFoundException>(() => words.RaiseItemModified("dog"));
        Assert.True(words.Remove("cat"));
        Assert.False(words.Remove("cat"));
        words.Clear();
        words.Clear();

        Assert.Equal(["Add eel", "RemoveRange dog", "ItemModified cat", "Remove cat", "Clear eel"], heard);
    }

    private static (ObservableList<string> List, List<string> Heard) Watched(IEnumerable<string> items)
    {
        var list = new ObservableList<string>();
        // The starting items go in before the handlers are attached, so they never show up in the
        // heard lines.
        list.AddRange(items);
        var heard = new List<string>();
        var announced = 0;
        list.Changed += (_, _) => announced++;
        list.CollectionModified += (_, e) =>
        {
            var old = e.OldItem is null ? "" : $"{e.OldItem} -> ";
            var items = e.MultipleItems is null ? "" : $"[{string.Join(' ', e.MultipleItems)}]";
            heard.Add($"{e.Modification} {e.Index}: {old}{e.SingleItem}{items}");
            // Holds only if Changed is raised once for each modification, and before
            // CollectionModified.
            Assert.Equal(heard.Count, announced);
        };
        return (list, heard);
    }

    private static List<string> Watch(ObservableDictionary<string, int> dictionary)
    {
        var heard = new List<string>();
        var announced = 0;
        dictionary.Changed += (_, _) => announced++;
        dictionary.CollectionModified += (_, e) =>
        {
            // An old value of 0 counts as none, so a change from a stored 0 would print without
            // its arrow.
            var old = e.OldValue == 0 ? "" : $"{e.OldValue} -> ";
            heard.Add(
                e.MultipleItems is null
                    ? $"{e.Modification} {e.Key} {old}{e.SingleValue}"
                    : $"{e.Modification} {string.Join(' ', e.MultipleItems)}"
            );
            Assert.Equal(heard.Count, announced);
        };
        return heard;
    }
}
