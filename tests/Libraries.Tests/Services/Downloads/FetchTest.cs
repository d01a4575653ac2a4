namespace Lexaloo.Tests.Services.Downloads;

public sealed class FetchTest : IDisposable
{
    private readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void A_content_tree_is_fetched_whole()
    {
        var tree = new ContentTree(folder.Open("server"), count: 300, length: 5000);
        var disk = folder.Open("disk");

        var batch = new Device(disk, folder.Open("server")).Fetch(tree.Manifest);

        Assert.False(batch.EncounteredErrors);
        tree.AssertIsAllOf(disk);
    }
}
