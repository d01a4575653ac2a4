/*
 * Checks that a running back end takes up content that changes on disk. The test writes
 * backend-rows.json to a temporary folder, calls TakeNewRows and reads the news through a phone,
 * first with an old item, then with a cut-off file and last with a new item. An Ear logged in for
 * the same phone listens for what open clients are told.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

public sealed class NewRowsTest : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();
    private DateTime _written = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public async Task Other_news_reach_open_clients_while_the_back_end_runs_and_half_a_file_changes_nothing()
    {
        Write(News("old"));
        using var backend = LocalBackend.Start(new BackendOptions { Content = BackendContent.In([_folder.FullName]) });
        using var phone = new Phone(backend);
        await phone.Play();
        using var ear = new Ear(backend);
        await ear.LogIn(phone);
        backend.TakeNewRows();
        Assert.Contains("news_old", await Read(phone));

        // Twenty characters aren't complete JSON, so the old news has to stay.
        Write(News("new")[..20]);
        backend.TakeNewRows();
        Assert.Contains("news_old", await Read(phone));
        Write(News("new"));
        backend.TakeNewRows();
        string? told;
        // Other messages may arrive first and are passed over.
        do told = await ear.Hear();
        while (told?.StartsWith("ipub type:hqx|inbox", StringComparison.Ordinal) != true);
        var now = await Read(phone);
        Assert.Contains("news_new", now);
        Assert.DoesNotContain("news_old", now);
    }

    private static string News(string id) =>
        BackendRows.Write([new InboxNews { Id = id, Link = "?lx_action=navigate" }]);

    private static async Task<string> Read(Phone phone) =>
        $"{(await phone.Ask(WebMethod.Post, "conversation/get", new { ids = "news_1" })).Answer}";

    private void Write(string rows)
    {
        var file = Path.Combine(_folder.CreateSubdirectory("packed").FullName, "backend-rows.json");
        File.WriteAllText(file, rows);
        // Writes in quick succession could bear the same time, so each version is stamped a second
        // later than the last.
        File.SetLastWriteTimeUtc(file, _written = _written.AddSeconds(1));
    }
}
