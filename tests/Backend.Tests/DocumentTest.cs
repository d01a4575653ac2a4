using Brisko.Plenk.Services.Storage;
using Lexaloo.Backend;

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
}
