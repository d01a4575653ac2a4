using System.Collections.ObjectModel;

namespace Brisko.Core.Util;

/// <summary>Looks into sequences and maps that may be missing.</summary>
public static partial class CollectionsUtil
{
    public static bool IsEmpty<T>(IEnumerable<T>? enumerable) => enumerable == null || !enumerable.Any();

    public static int CountElements<T>(IEnumerable<T>? enumerable) => enumerable?.Count() ?? 0;

    /// <summary>A range beyond the end is an error for a list; of any other sequence it is what there is.</summary>
    public static List<T> GetRange<T>(IEnumerable<T> enumerable, int index, int count) =>
        enumerable is List<T> list
            ? list.GetRange(index, count)
            : [.. enumerable.Where((_, position) => position >= index && position < (long)index + count)];

    /// <summary>The first of the smallest elements.</summary>
    public static Option<T> MinNoLinq<T>(IEnumerable<T> source, Comparison<T> comparison)
        where T : class
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(comparison);
        return source.Aggregate(Option<T>.None(), (best, element) =>
            best.IsSet && comparison(element, best.Value!) >= 0 ? best : Option<T>.Some(element)
        );
    }

    public static T[] ToArrayNoLinq<T>(IEnumerable<T> source)
    {
        ArgumentNullException.ThrowIfNull(source);
        return [.. source];
    }

    public static bool SequenceEqual<T>(IEnumerable<T> seq1, IEnumerable<T> seq2) =>
        Enumerable.SequenceEqual(seq1, seq2);

    /// <summary>Whether both maps hold the same, in whatever order, or both are missing.</summary>
    public static bool SameContents<TKey, TValue>(IDictionary<TKey, TValue>? dict1, IDictionary<TKey, TValue>? dict2)
    {
        if (dict1 == null || dict2 == null)
            return dict1 == dict2;
        return dict1.Count == dict2.Count
            && dict1.All(entry =>
                dict2.TryGetValue(entry.Key, out var other)
                && EqualityComparer<TValue>.Default.Equals(entry.Value, other)
            );
    }

    public static Dictionary<TKey, TResult> MapValues<TKey, TValue, TResult>(
        IDictionary<TKey, TValue> source,
        Func<TValue, TResult> lambda,
        IEqualityComparer<TKey>? comparer = null
    )
        where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(lambda);
        return source.ToDictionary(entry => entry.Key, entry => lambda(entry.Value), comparer);
    }

    /// <summary>A view of the map, not a copy.</summary>
    public static ReadOnlyDictionary<TKey, TValue> AsReadOnly<TKey, TValue>(IDictionary<TKey, TValue> dictionary)
        where TKey : notnull => new(dictionary);
}
