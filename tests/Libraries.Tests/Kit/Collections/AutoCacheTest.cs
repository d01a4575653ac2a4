using Brisko.Core.Util;

namespace Lexaloo.Tests.Kit;

public class AutoCacheTest
{
    [Fact]
    public void A_full_cache_keeps_what_it_has()
    {
        var loaded = new List<string>();
        var cache = new AutoCache<string, string?>(
            key =>
            {
                loaded.Add(key);
                return key == "a" ? null : key.ToUpperInvariant();
            },
            capacity: 2
        );

        Assert.Equal([null, "B", "C", null, "C"], new[] { "a", "b", "c", "a", "c" }.Select(key => cache[key]));
        Assert.Equal(["a", "b", "c", "c"], loaded);
    }

    [Fact]
    public void A_load_may_look_up_other_keys()
    {
        AutoCache<int, int> cache = null!;
        cache = new AutoCache<int, int>(n => n < 2 ? n : cache[n - 1] + cache[n - 2], capacity: 100);

        Assert.Equal(55, cache[10]);
    }
}
