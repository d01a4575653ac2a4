/*
 * Sends one batch of tracked events three times over and reads the total from the status page, to
 * show that repeated batches are recognised. The phone and the back end come from the base class.
 */
using Brisko.Core.Net;

namespace Lexaloo.Tests;

public sealed class TrackedEventsTest : OnePlayerTest
{
    [Fact]
    public async Task What_is_told_again_because_the_answer_was_lost_counts_once()
    {
        var told = new
        {
            batches = new[]
            {
                new
                {
                    // The id is the same in each sending, while the two records differ only in
                    // family and index.
                    batchUuid = "one",
                    records = new[]
                    {
                        new
                        {
                            qtrackEvent = "walk",
                            @class = "by_bridge",
                            family = 7000123,
                            index = 0,
                        },
                        new
                        {
                            qtrackEvent = "walk",
                            @class = "by_bridge",
                            family = 7000124,
                            index = 1,
                        },
                    },
                },
            },
        };
        for (var times = 0; times < 3; times++)
            Assert.Equal(200, (await _phone.Ask(WebMethod.Post, "track/events", told)).Status);
        using var client = new HttpClient();
        var status = await client.GetStringAsync(_backend.Address + "_local/status");
        // Two records in one batch make 2; counting each sending would make 6. The closing bracket
        // keeps 20 from matching.
        Assert.Matches(@"walk &#183; by_bridge</td><td>2<", status);
    }
}
