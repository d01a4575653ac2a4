using Brisko.Core.Net;
using Brisko.Plenk.Services.Storage;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;

namespace Lexaloo.Tests;

public sealed class DocumentTest
{
    [Fact]
    public async Task Only_who_knows_the_last_state_can_overwrite_it()
    {
        using var backend = LocalBackend.Start(new BackendOptions());
        using var phone = new Phone(backend);
        var id = new BlobId((await phone.Begin()).GameAccount!.PlayerId, "state");
        var storage = new StorageService(phone.Client, phone.Client.Settings);
        Assert.Equal(StorageError.DoesNotExist, await phone.Failure(storage.GetBlob(id, BlobType.Private)));

        var first = await phone.Success(storage.SaveBlob(id, "one", null, true));
        Assert.Equal(StorageError.CasMismatch, await phone.Failure(storage.SaveBlob(id, "other", null, true)));
        var second = await phone.Success(storage.SaveBlob(id, "two", first, true));
        Assert.Equal(StorageError.CasMismatch, await phone.Failure(storage.SaveBlob(id, "other", first, true)));

        Assert.Equal("two", (await phone.Success(storage.GetBlob(id, BlobType.Private, first))).Blob);
        Assert.False((await phone.Success(storage.GetBlob(id, BlobType.Private, second))).IsBlobChanged);
    }

    [Fact]
    public async Task A_guest_has_little_room_until_he_plays()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        using var phone = new Phone(backend);
        var player = new HqxId(await phone.Play());
        Assert.Equal(413, await Save(200_000));
        Assert.Equal(200, await Save(50_000));

        var (_, game) = await phone.Ask(WebMethod.Post, "hqx/games", new { opponent_id = 1001 });
        var seat = new Seat(phone, player);
        await seat.Send(await seat.Think((long)game.id));
        Assert.Equal(200, await Save(200_000));

        async Task<int> Save(int length)
        {
            var path = $"storage/v1/app/7/privateBlob/{length}/user/{Accounts.PidOf(player)}";
            return (
                await phone.Ask(WebMethod.Put, path, new { payload = new { value = new string('x', length) } })
            ).Status;
        }
    }

    [Fact]
    public async Task Guests_without_end_fill_no_disk_and_push_out_nobody_who_plays()
    {
        using var backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
        backend.Do(static call =>
        {
            for (var guest = 0; guest < 120; guest++)
            {
                var id = call.Feature<Accounts>().Create(call).Value;
                call.Data.Run($"insert into documents values ({id}, 'one', {guest}, {new string('x', 99_000)})");
                if (guest == 0)
                    call.Data.Run($"insert into plays values ({id}, 1001, 1, 1, 9, 'OX', 2, 0, 0, 0, 0, '')");
            }
        });
        using var phone = new Phone(backend);
        var path = $"storage/v1/app/7/privateBlob/mine/user/{(await phone.Begin()).GameAccount!.PlayerId}";
        await phone.Ask(WebMethod.Put, path, new { payload = new { value = new string('x', 99_000) } });
        var kept = backend
            .Do(static _ => { })
            .Data.All($"select name, cas from documents", static row => (row[0], row[1]));
        Assert.Equal(102, kept.Count);
        Assert.Contains(("one", 0L), kept);
        Assert.Contains(kept, static document => document.Item1 is "mine");
    }
}
