using Brisko.Core.Net;
using Lexaloo.Backend;

namespace Lexaloo.Tests;

public sealed class DataFileTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lexaloo-").FullName;

    private string DataPath => Path.Combine(_folder, "data.sqlite");

    [Fact]
    public async Task What_was_kept_is_there_after_a_restart()
    {
        string address;
        using (var backend = Start())
        using (var phone = new Phone(backend))
        {
            await phone.Play();
            address = phone.Client.Session!.Token!;
        }
        using var again = Start();
        using var client = new HttpClient { DefaultRequestHeaders = { { "Authorization", $"token {address}" } } };
        Assert.Contains("1100", await client.GetStringAsync(again.Address + "hqx/users/matching_hqxids?hqx_ids=1100"));
    }

    [Fact]
    public void A_spoiled_file_is_put_aside_and_a_new_one_begins()
    {
        Start().Dispose();
        var sound = File.ReadAllBytes(DataPath);
        int[] lengths = [1, 99, 100, 4096, 5000, sound.Length / 2, sound.Length - 4096, sound.Length - 1];
        foreach (var length in lengths)
            AssertPutAside(sound[..length]);
        foreach (var place in (int[])[0, 50, 4096, 8192])
        {
            byte[] scrawled = [.. sound];
            scrawled.AsSpan(place, 2000).Fill(7);
            AssertPutAside(scrawled);
        }

        // Only its log is left.
        File.WriteAllBytes(DataPath, []);
        File.WriteAllBytes(DataPath + "-wal", sound);
        Start().Dispose();
        Assert.Contains(Directory.GetFiles(_folder, "*-wal"), file => File.ReadAllBytes(file).SequenceEqual(sound));
    }

    [Fact]
    public async Task What_a_full_disk_cant_take_is_refused_whole_and_taken_when_there_is_room()
    {
        using var backend = Start();
        using var phone = new Phone(backend);
        await phone.Play();
        LimitPages(backend, 1);
        var name = 0;
        while (await Write(phone, name) == 200)
            name++;
        Assert.Equal(500, await Write(phone, name));
        Assert.Equal(200, (await phone.Ask(WebMethod.Get, "hqx/games")).Status);
        Assert.Equal(name, Count(backend));

        LimitPages(backend, int.MaxValue);
        Assert.Equal(200, await Write(phone, name));
        Assert.Equal(name + 1, Count(backend));
    }

    [Fact]
    public void A_folder_that_cant_be_written_is_named_as_the_problem()
    {
        File.WriteAllText(DataPath, "");
        Assert.Equal(BackendProblem.FolderClosed, BackendProcess.Run(Path.Combine(DataPath, "x"), BackendContent.None));
    }

    [Theory]
    [InlineData("update steps set done = 99 where feature = 'Accounts'")]
    [InlineData("insert into steps values ('Postcards', 1)")]
    public void Data_of_a_newer_build_stay_untouched(string growth)
    {
        Start().Dispose();
        using (var data = new Database(DataPath))
            data.Script(growth);
        Assert.Throws<InvalidDataException>(() => Start());
        Assert.Single(Directory.GetFiles(_folder), file => !file.EndsWith("-wal") && !file.EndsWith("-shm"));
    }

    /// <summary>An update leaves the file in order and changes all of it.</summary>
    [Fact]
    public void Clients_can_tell_that_an_update_changes_what_was_kept()
    {
        Start().Dispose();
        var change = new Change(() => DataFile.IsBeingRead(DataPath));
        DataFile.Open(DataPath, [.. Features.Make(), change]).Dispose();
        Assert.Equal((true, false), (change.WasTold, DataFile.IsBeingRead(DataPath)));
    }

    [Fact]
    public void Clients_arent_told_to_wait_for_data_that_cant_be_opened()
    {
        Directory.CreateDirectory(DataPath);
        Assert.Throws<DatabaseException>(() => Start());
        Assert.False(DataFile.IsBeingRead(DataPath));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private void AssertPutAside(byte[] spoiled)
    {
        File.WriteAllBytes(DataPath, spoiled);
        // Times of files may be some milliseconds old.
        File.SetLastWriteTimeUtc(DataPath, DateTime.UnixEpoch);
        Start().Dispose();
        Assert.Contains(Directory.GetFiles(_folder), file =>
            file != DataPath && File.ReadAllBytes(file).SequenceEqual(spoiled)
        );
    }

    /// <summary>It never gets smaller than it is.</summary>
    private static void LimitPages(LocalBackend backend, int most) =>
        backend.Do(call => call.Data.Script($"pragma max_page_count = {most}"));

    private static async Task<int> Write(Phone phone, int name) =>
        (
            await phone.Ask(
                WebMethod.Put,
                $"storage/v1/app/7/privateBlob/{name}/user/2000100",
                new { payload = new { value = new string('a', 10_000) } }
            )
        ).Status;

    private static long? Count(LocalBackend backend)
    {
        long? count = 0;
        backend.Do(call => count = call.Data.Number($"select count(*) from documents"));
        return count;
    }

    private sealed class Change(Func<bool> isTold) : IBackendFeature
    {
        public bool WasTold { get; private set; }

        public IReadOnlyList<string> Schema
        {
            get
            {
                WasTold = isTold();
                return ["create table changed (id integer)"];
            }
        }

        public void Map(Routes routes) { }
    }

    private LocalBackend Start() => LocalBackend.Start(new BackendOptions { Folder = _folder });
}
