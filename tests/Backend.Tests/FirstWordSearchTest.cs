using System.Text.RegularExpressions;
using Brisko.Core.Net;

namespace Lexaloo.Tests;

public sealed partial class FirstWordSearchTest : OnePlayerTest
{
    public FirstWordSearchTest()
        : base(new DateTimeOffset(2026, 3, 10, 12, 0, 0, TimeSpan.Zero)) { }

    [Fact]
    public async Task One_that_has_waited_for_a_week_gives_way_to_those_of_the_days_and_counts_if_it_is_solved_after_all()
    {
        Assert.Equal("first_0", await See());
        Assert.Equal("first_0", await SeeAfter(days: 6));
        Assert.Equal("20260318", await SeeAfter(days: 2));
        Assert.Equal("20260319", await SeeAfter(days: 1));
        // He has solved it without a connection.
        Assert.Equal("first_1", await Ask(WebMethod.Put, "word_search?puzzle_id=first_0"));
        Assert.Equal("first_1", await SeeAfter(days: 20));
    }

    private async Task<string> SeeAfter(int days)
    {
        _time.Advance(TimeSpan.FromDays(days));
        await _phone.Return();
        return await See();
    }

    private Task<string> See() => Ask(WebMethod.Get, "word_search");

    /// <returns>The puzzle that is told, by its id.</returns>
    private async Task<string> Ask(WebMethod method, string path) =>
        Id()
            .Match(
                (await _phone.Await(_phone.Client.RequestString($"hqx/{path}", method, (string?)null))).Response!.Text!
            )
            .Value;

    [GeneratedRegex(@"first_\d|\d{8}")]
    private static partial Regex Id();
}
