using Lexaloo.Common.Collections;

namespace Lexaloo.Tests.Collections;

public class LRUCacheTest
{
    [Fact]
    public void The_entry_that_was_not_used_for_longest_leaves()
    {
        var left = new List<string>();
        var clips = new LRUCache<string, int>(2, (word, clip) => left.Add($"{word} {clip}"));
        clips.Add("cat", 1);
        clips.Add("dog", 2);

        Assert.Equal(1, clips.Get("cat"));
        Assert.True(clips.ContainsKey("dog"));
        clips.Add("owl", 3);
        Assert.Equal(["dog 2"], left);
        Assert.Equal(0, clips.Get("dog"));

        clips.Clear();
        Assert.Equal(["dog 2", "cat 1", "owl 3"], left);
        Assert.False(clips.ContainsKey("cat"));
    }
}
