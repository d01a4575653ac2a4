using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class CollectionsUtilTest
{
    [Fact]
    public void A_missing_sequence_is_empty()
    {
        Assert.True(CollectionsUtil.IsEmpty<int>(null));
        Assert.Equal(0, CollectionsUtil.CountElements<int>(null));
        Assert.False(CollectionsUtil.IsEmpty([1]));
    }

    [Fact]
    public void A_range_may_run_past_the_end_except_in_a_list()
    {
        Assert.Equal([3], CollectionsUtil.GetRange(Enumerable.Range(1, 3), 2, int.MaxValue));
        Assert.Throws<ArgumentException>(() => CollectionsUtil.GetRange(new List<int> { 1, 2, 3 }, 2, 5));
    }

    [Fact]
    public void The_first_of_equal_minima_is_the_smallest()
    {
        string[] words = ["ccc", "a", "b"];

        Assert.Equal("a", CollectionsUtil.MinNoLinq(words, (a, b) => a.Length - b.Length).Value);
        Assert.True(CollectionsUtil.MinNoLinq(Array.Empty<string>(), StringComparer.Ordinal.Compare).IsEmpty);
    }

    [Fact]
    public void Maps_have_the_same_contents_in_any_order()
    {
        var map = new Dictionary<string, string?> { ["a"] = "1", ["b"] = null };

        Assert.True(CollectionsUtil.SameContents(map, new Dictionary<string, string?> { ["b"] = null, ["a"] = "1" }));
        Assert.False(CollectionsUtil.SameContents(map, new Dictionary<string, string?> { ["b"] = null, ["c"] = "1" }));
        Assert.False(CollectionsUtil.SameContents(map, null));
        Assert.True(CollectionsUtil.SameContents<string, string>(null, null));
    }
}
