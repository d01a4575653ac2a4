using System.Net;
using System.Text.RegularExpressions;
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
    public async Task A_report_keeps_the_message_as_it_was_written_and_what_else_the_writer_had_to_say()
    {
        await _ann.Play();
        await _ben.Play();
        await Write(_ben, "You shit");
        await Write(_ann, "Go away");
        await Write(_ben, "Where do you live?");
        var (_, talk) = await _ann.Ask(WebMethod.Post, "conversation/get", new { ids = Talk });
        Assert.DoesNotContain("shit", $"{talk}");
        var (_, categories) = await _ann.Ask(WebMethod.Get, "hqx/abuse_reports/categories?locale=DE");
        Assert.Equal("Beleidigung, Hass oder Belästigung", (string)categories["1"]);

        Assert.Equal(200, await Report(new() { ["1"] = "Insults" }));
        Assert.Equal(422, await Report([]));
        Assert.Equal(422, await Report(new() { ["99"] = "?" }));
        var kept = _backend
            .Do(_ => { })
            .Data.All($"select categories, evidence, messages from reports", row => (row[0], row[1], row[2]));
        Assert.Equal([("Insults, hatred or pestering", "You shit", "“You shit” “Where do you live?”")], kept);
    }

    [Fact]
    public async Task Of_somebody_who_is_reported_all_day_only_the_latest_picture_is_kept()
    {
        await _ann.Play();
        await _ben.Play();
        for (var report = 0; report < 10; report++)
        {
            // He changes it now and then.
            _backend.Do(call =>
            {
                call.Data.Run($"delete from photos");
                call.Data.Run($"insert into photos values ({$"face {report / 4}"}, 1101, 'image/png', {new byte[9]})");
            });
            Assert.Equal(200, await Report(new() { ["1"] = "Insults" }));
        }
        var data = _backend.Do(static _ => { }).Data;
        Assert.Equal(["face 2"], data.All($"select name from report_pictures", static row => row[0]));
        Assert.Equal(2, data.Number($"select count(*) from reports where picture = 'face 2'"));
    }

    [Fact]
    public async Task Whoever_reports_somebody_all_day_uses_up_and_pushes_out_nothing_of_others()
    {
        await _ann.Play();
        await _ben.Play();
        using var cat = new Phone(_backend);
        await cat.Play();
        Assert.Equal(200, await Report(new() { ["2"] = "True" }, cat));
        var data = _backend.Do(static _ => { }).Data;
        for (var day = 0; day < 11; day++)
        {
            for (var report = 0; report < 10; report++)
                Assert.Equal(200, await Report(new() { ["1"] = "Insults" }));
            Assert.Equal(409, await Report(new() { ["1"] = "Insults" }));
            data.Run($"update reports set time = time - 86400");
        }
        Assert.Equal(200, await Report(new() { ["2"] = "True" }, cat));
        var counts = data.All($"select count(*) from reports group by reporter order by 1", static row =>
            row.GetInt64(0)
        );
        Assert.Equal([2, 98], counts);
    }

    [Fact]
    public async Task Whoever_looks_into_a_report_sees_the_name_that_shows_the_picture_and_who_asks_for_an_answer()
    {
        var ann = await _ann.Play();
        await _ben.Play();
        // One dot.
        byte[] face = [0xFF, 0xD8, 0xFF, 0xC0, 0, 11, 8, 0, 1, 0, 1];
        var image = new { type = "image/jpg", content = Convert.ToBase64String(face) };
        var profile = new { first_name = "Rudeword", image };
        Assert.Equal(200, (await _ben.Ask(WebMethod.Put, "networkaccount/profiles", new { profile })).Status);
        Assert.Equal(200, await Report(new() { ["1"] = "Insults" }, service: "profile"));

        using var client = new HttpClient { BaseAddress = new(_backend.Address) };
        var page = await client.GetStringAsync("_local/status");
        var row = Regex.Match(
            page,
            @$"\[Rudeword, \w+\] .+ by {ann} \(account number 2000100\), ann@example\.com, (\S+)</td>"
        );
        Assert.True(row.Success, page);
        Assert.Equal(face, await client.GetByteArrayAsync(row.Groups[1].Value));
        Assert.Equal(HttpStatusCode.Forbidden, (await client.GetAsync($"{row.Groups[1].Value}?secret=x")).StatusCode);
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    private static Task Write(Phone phone, string text) =>
        phone.Ask(WebMethod.Post, "conversation/message", new { id = Talk, text });

    private async Task<int> Report(
        Dictionary<string, string> categories,
        Phone? reporter = null,
        string service = "conversation"
    ) =>
        (
            await (reporter ?? _ann).Ask(
                WebMethod.Post,
                "hqx/abuse_reports",
                new
                {
                    reported_vrid = 2000101,
                    service,
                    categories,
                    email = "ann@example.com",
                    conversation_id = Talk,
                    message_id = 1,
                }
            )
        ).Status;
}
