using Brisko.Core.Net;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class ReportTest : IDisposable
{
    private const string Talk = "2000100:2000101";

    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public ReportTest() => (_ann, _ben) = (new Phone(_backend), new Phone(_backend));

    [Fact]
    public async Task A_report_keeps_the_message_that_it_is_about()
    {
        await _ann.Play();
        await _ben.Play();
        await _ben.Ask(WebMethod.Post, "conversation/message", new { id = Talk, text = "You fool" });
        var (_, categories) = await _ann.Ask(WebMethod.Get, "hqx/abuse_reports/categories?locale=DE");
        Assert.Equal("Beleidigung oder Hass", (string)categories["1"]);

        Assert.Equal(200, await Report(new() { ["1"] = "Insults" }));
        Assert.Equal(422, await Report([]));
        Assert.Equal(422, await Report(new() { ["99"] = "?" }));
        var kept = _backend.Do(_ => { }).Data.All($"select categories, evidence from reports", row => (row[0], row[1]));
        Assert.Equal([("Insults or hatred", "You fool")], kept);
    }

    [Fact]
    public async Task A_picture_is_kept_once_and_nobody_reports_another_all_day()
    {
        await _ann.Play();
        await _ben.Play();
        _backend.Do(static call =>
            call.Data.Run($"insert into photos values ('face', 1101, 'image/png', {new byte[9]})")
        );
        for (var report = 0; report < 10; report++)
            Assert.Equal(200, await Report(new() { ["1"] = "Insults" }));
        Assert.Equal(409, await Report(new() { ["1"] = "Insults" }));
        var kept = _backend
            .Do(static _ => { })
            .Data.All(
                $"select name, count(*) from report_pictures join reports on name = picture group by name",
                static row => (row[0], row[1])
            );
        Assert.Equal([("face", 10L)], kept);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    private async Task<int> Report(Dictionary<string, string> categories) =>
        (
            await _ann.Ask(
                WebMethod.Post,
                "hqx/abuse_reports",
                new
                {
                    reported_vrid = 2000101,
                    service = "conversation",
                    categories,
                    conversation_id = Talk,
                    message_id = 1,
                }
            )
        ).Status;
}
