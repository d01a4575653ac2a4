using System.Runtime.InteropServices;

namespace Lexaloo.Common.Collections;

public static class ListExtensions
{
    public static void Shuffle<T>(this List<T> list, Random random) => random.Shuffle(CollectionsMarshal.AsSpan(list));

    /// <returns>Any of the elements; the default value from an empty list.</returns>
    public static T? Random<T>(this IReadOnlyList<T> list, Random random) =>
        list.Count == 0 ? default : list[random.Next(list.Count)];

    /// <summary>Sorts by the first comparison, where that finds no difference by the second one, and so on.</summary>
    public static void MultiSort<T>(this List<T> list, params Comparison<T>[] comparatorFunctions) =>
        list.Sort(
            (left, right) =>
                comparatorFunctions.Select(compare => compare(left, right)).FirstOrDefault(order => order != 0)
        );
}
