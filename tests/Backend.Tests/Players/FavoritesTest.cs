using Brisko.Core.Net;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class FavoritesTest : IDisposable
{
    private const long FirstAccount = 1_999_000;

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public FavoritesTest() => (_ann, _ben) = (new Phone(_backend), new Phone(_backend));

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    [Fact]
    public async Task Each_list_replaces_the_last_one_as_far_as_it_holds()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        Assert.Equal($"1002 1001 {ben}", await Give(1002, 1001, 1002, ann, 4711, -5, ben));
        Assert.Equal($"{ben} 1003", await Give(ben, 1003));
        var many = await Give(Enumerable.Range(1001, 60).ToArray());
        Assert.Equal(20, many.Split(' ').Length);

        await Give(ben, 1003);
        await _ben.Ask(WebMethod.Post, "networkaccount/block", new { hqx_users = new[] { new { hqx_id = ann } } });
        Assert.Equal("1003", Read((await _ann.Ask(WebMethod.Get, "hqx/user_data")).Answer));
        Assert.Equal("1003", await Give(ben, 1003));
    }

    private async Task<string> Give(params int[] players)
    {
        var list = new { favorite_friends_vrids = players.Select(static player => player + FirstAccount) };
        return Read((await _ann.Ask(WebMethod.Patch, "hqx/favorite_friends", list)).Answer);
    }

    private static string Read(dynamic answer) =>
        string.Join(
            ' ',
            ((IEnumerable<dynamic>)answer.favorite_friends_vrids).Select(static id => $"{(long)id - FirstAccount}")
        );
}
