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
        var chance = new Random(3);
        for (var i = 0; i < 6; i++)
        {
            byte[] spoiled = i % 2 == 0 ? sound[..chance.Next(1, sound.Length)] : [.. sound];
            if (i % 2 == 1)
                chance.NextBytes(spoiled.AsSpan(chance.Next(sound.Length / 2), 5000));
            File.WriteAllBytes(DataPath, spoiled);
            Start().Dispose();
            Assert.Contains(Directory.GetFiles(_folder), file =>
                file != DataPath && File.ReadAllBytes(file).SequenceEqual(spoiled)
            );
        }
    }

    [Fact]
    public void Data_of_a_newer_build_stay_untouched()
    {
        Start().Dispose();
        using (var data = new Database(DataPath))
            data.Run($"update steps set done = 99 where feature = 'Accounts'");
        Assert.Throws<InvalidDataException>(() => Start());
        Assert.Single(Directory.GetFiles(_folder), file => !file.EndsWith("-wal") && !file.EndsWith("-shm"));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private LocalBackend Start() => LocalBackend.Start(new BackendOptions { Folder = _folder });
}
