using System.Text;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class KeptPuzzlesTest : IDisposable
{
    private static readonly string[] Books = ["crosswords/en.json", "word-search/en.json", "word-wheel/en.json"];

    private readonly ManualTime _time = new();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    /// <summary>A Tuesday noon.</summary>
    public KeptPuzzlesTest() =>
        _time.Advance(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero) - _time.GetUtcNow());

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task An_update_that_brings_other_puzzles_waits_with_them_until_the_next_ones_are_due()
    {
        var updated = Update(TestContent.DailyWordSearch);
        var begun = await See(TestContent.DailyWordSearch, _folder.FullName);
        Assert.Equal(begun, await See(updated, _folder.FullName));
        Assert.All(begun.Zip(await See(updated)), static two => Assert.NotEqual(two.First, two.Second));
        _time.Advance(TimeSpan.FromDays(7));
        Assert.Equal(await See(updated), await See(updated, _folder.FullName));
    }

    [Fact]
    public async Task The_first_word_search_of_a_player_waits_for_him_over_updates()
    {
        var begun = (await See(TestContent.Backend, _folder.FullName))[1];
        _time.Advance(TimeSpan.FromDays(50));
        Assert.Equal(begun, (await See(Update(TestContent.Backend), _folder.FullName))[1]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_puzzle_that_this_version_would_write_in_another_way_is_made_anew(bool isOfOtherType)
    {
        using var backend = LocalBackend.Start(
            new BackendOptions { Clock = _time, Content = TestContent.DailyWordSearch }
        );
        var before = await Ask(backend);
        backend.Do(call =>
            call.Data.Run(
                $"""update kept_puzzles set puzzle = iif({isOfOtherType}, '5', replace(puzzle, 's":', '":'))"""
            )
        );
        Assert.Equal(before, await Ask(backend));
    }

    private async Task<string[]> See(BackendContent content, string? folder = null)
    {
        using var backend = LocalBackend.Start(
            new BackendOptions
            {
                Folder = folder,
                Clock = _time,
                Content = content,
            }
        );
        return await Ask(backend);
    }

    /// <returns>A crossword, a word search and the word wheels, as a new player gets them.</returns>
    private static async Task<string[]> Ask(LocalBackend backend)
    {
        using var phone = new Phone(backend);
        await phone.Play();
        return
        [
            await Read(WebMethod.Post, "user_puzzles/fetch"),
            await Read(WebMethod.Get, "word_search"),
            await Read(WebMethod.Get, "users/challenges?challenge_types=CasualGamesChallenge"),
        ];

        async Task<string> Read(WebMethod method, string path) =>
            (await phone.Await(phone.Client.RequestString($"hqx/{path}", method, (string?)null))).Response!.Text!;
    }

    /// <summary>The same puzzles, the last one first.</summary>
    private static BackendContent Update(BackendContent content) =>
        new(path =>
        {
            var file = content.Open(path);
            if (!Books.Contains(path))
                return file;
            using var text = new StreamReader(file!);
            return new MemoryStream(Encoding.UTF8.GetBytes($"{new JArray(JArray.Parse(text.ReadToEnd()).Reverse())}"));
        });
}
