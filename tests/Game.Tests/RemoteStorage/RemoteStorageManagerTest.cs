/*
 * Tests how RemoteStorageManager keeps feature data in a document per player in the storage
 * service, with a copy on the device. The tests change the models behind the facades, let the
 * manager save, and then play a restart, a lost copy, a dead line or a second device. The manager
 * reaches the service through Line, which can be cut, while the test's own reads and writes go
 * around it. Restart yields a new app that replaces _app, so the properties look everything up
 * through _app on each use.
 */
using Brisko.Core.Util;
using Brisko.Plenk.Services.Storage;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Observables;
using Lexaloo.Game;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests.Game;

public sealed class RemoteStorageManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    /// <summary>
    /// Shared by the apps a test starts, so a cut made before a restart still holds for the next
    /// manager.
    /// </summary>
    private readonly Line _line = new();
    private TestApp _app;

    public RemoteStorageManagerTest() =>
        _app = new TestApp(table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.Add(root =>
            {
                // Set before the manager is built, because Line forwards to Service without a null
                // check. A restarted app runs this again and points the shared line at its own
                // service.
                _line.Service = root.Plenk.Get<StorageServiceBase>();
                return new RemoteStorageManager(
                    new AppInfo(),
                    root.RealtimeScheduler,
                    _line,
                    root.LoginManager,
                    root.ConfigManager,
                    root.IsOnline
                );
            });
        });

    private RemoteStorageManager Storage => _app.Get<RemoteStorageManager>();
    private RemoteStorageModel.Guilds Clubs => Storage.Facade<RemoteStorageModel.Guilds>().Model;
    private NestedObservableDictionary<string, ConversationOptInfo> Conversations =>
        Storage.Facade<RemoteStorageModel.Conversation>().Model.Conversations;
    private RemoteStorageModel.Settings Settings => Storage.Facade<RemoteStorageModel.Settings>().Model;

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void What_features_remember_is_there_after_the_device_lost_it()
    {
        Start();
        Assert.True(Settings.GlobalChatEnabled.Value);
        Settings.GlobalChatEnabled.Value = false;
        Clubs.EjectedCooldownEndTimestampsMillis[7] = 8;
        Clubs.CurrentPlayerInvitedVrids.Add(new Pid(5));
        Clubs.UserRequests.Add(new GuildUserRequest(GuildUserRequest.Action.Join, 1, new GuildId(9)));
        Clubs.LastRequestGameTimeInMillis.Value = 3;
        Conversations["a"] = new() { ConvId = "a" };
        Conversations["a"].IsOptedIn.Value = true;
        Save();
        // From here the device knows nothing: the default true shows first, and only the fetch in
        // Start can bring the saved false back.
        LoseCopy();
        Assert.True(Settings.GlobalChatEnabled.Value);
        Start();
        Assert.False(Settings.GlobalChatEnabled.Value);
        Assert.Equal(8, Clubs.EjectedCooldownEndTimestampsMillis[7]);
        Assert.Equal(new Pid(5), Assert.Single(Clubs.CurrentPlayerInvitedVrids));
        Assert.Equal(new GuildId(9), Assert.Single(Clubs.UserRequests).GuildId);
        Assert.Equal(3, Clubs.LastRequestGameTimeInMillis.Value);
        Assert.True(Conversations["a"].IsOptedIn.Value);
        // Values taken from the document must not count as local changes, or loading alone would
        // cause another save.
        Assert.False(Storage.HasSomethingToSend);
    }

    [Fact]
    public void What_two_devices_write_is_joined_and_nobody_elses_sections_are_lost()
    {
        Start();
        Save();
        Clubs.EjectedCooldownEndTimestampsMillis[1] = 1;
        Save();
        // Besides the new key 2, this document holds a string where a number belongs, a bare 7 for
        // a whole section and a section unknown to the models used here. The merge has to get past
        // the first two and carry the last along.
        WriteElsewhere(
            """
            {"Domain.Guilds":{"ejectedGuildsIds":{"2":2},"hasEverJoinedGuild":true,"lastRequestGameTime":"x"},
             "Domain.Settings":7,"Domain.FromTheFuture":{"a":1}}
            """
        );
        // An unrelated change makes the manager save again, now against a document whose Cas has
        // moved on since its last save.
        Conversations["a"] = new();
        Save();
        Assert.Equal([1L, 2], Clubs.EjectedCooldownEndTimestampsMillis.Keys.Order());
        var stored = Stored();
        Assert.Contains("\"ejectedGuildsIds\":{\"1\":1,\"2\":2}", stored);
        Assert.Contains("\"Domain.FromTheFuture\":{\"a\":1}", stored);
        Assert.Contains("\"Writer\":{\"appId\"", stored);
    }

    [Fact]
    public void What_another_device_has_changed_stays_when_this_one_changes_something_else()
    {
        Start();
        Clubs.HasEverJoinedGuild.Value = true;
        Save();
        WriteElsewhere("""{"Domain.Settings":{"globalChatEnabled":false}}""");
        Conversations["a"] = new();
        Save();
        // The false comes from the other device. The true was set here and is absent from the
        // other document, and an absent value must not reset it.
        Assert.Equal((false, true), (Settings.GlobalChatEnabled.Value, Clubs.HasEverJoinedGuild.Value));
    }

    [Fact]
    public void A_change_that_was_not_saved_outlives_the_app_but_not_the_player()
    {
        Start();
        Save();
        // With the texts cleared, whatever the next app finds was written after this point, so the
        // restart itself must leave the pending change on the device.
        _app.Storage.Texts.Clear();
        Clubs.HasEverJoinedGuild.Value = true;
        _app = _app.Restart();
        _app.Until(() => Storage.IsInitialized.Value);
        Assert.True(Storage.HasSomethingToSend);
        Start();
        Save();
        Assert.Contains("\"hasEverJoinedGuild\":true", Stored());

        Clubs.HasEverJoinedGuild.Value = false;
        // Logout and re-initialisation together must drop the pending false, so that it isn't sent
        // on behalf of whoever plays next.
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        InjectableBase.TriggerReInitializationForAllInjectables();
        _app.Until(() => Storage.IsInitialized.Value);
        Assert.False(Storage.HasSomethingToSend);
    }

    [Fact]
    public void What_is_done_before_the_document_comes_survives_the_other_device()
    {
        Start();
        Save();
        WriteElsewhere("""{"Domain.Guilds":{"hasEverJoinedGuild":false}}""");
        _app = _app.Restart();
        // Cut before the manager is first touched, so that the first fetch fails and the change
        // below is made without a document. Start can't be used here, as it would wait for that
        // fetch.
        _line.IsDown = true;
        _ = Storage;
        _app.Play();
        Clubs.HasEverJoinedGuild.Value = true;
        _line.IsDown = false;
        _app.Skip(TimeSpan.FromMinutes(1));
        _app.Until(() => Storage.WhenFirstFetchComplete.IsCompleted);
        Save();
        Assert.True(Clubs.HasEverJoinedGuild.Value);
    }

    [Fact]
    public void What_an_older_version_had_not_saved_yet_survives_the_other_device()
    {
        Start();
        Save();
        _line.IsDown = true;
        Clubs.HasEverJoinedGuild.Value = true;
        // Six seconds let the manager write its device copy, which is edited below. The line is
        // down, so the service doesn't get the change.
        _app.Run(seconds: 6);
        WriteElsewhere("""{"Domain.Guilds":{"hasEverJoinedGuild":false}}""");
        var kept = JObject.Parse(_app.Storage.Texts[nameof(RemoteStorageManager)]);
        // The assertion proves the field was there. If it were renamed or no longer written, the
        // test would otherwise pass without testing anything.
        Assert.True(kept.Remove(nameof(RemoteStorageLocalModel.LastChanges)));
        _app.Storage.Texts[nameof(RemoteStorageManager)] = kept.ToString();
        _app = _app.Restart();
        _line.IsDown = false;
        Start();
        Save();
        Assert.True(Clubs.HasEverJoinedGuild.Value);
    }

    [Fact]
    public void Features_wait_no_longer_than_the_fault_lasts()
    {
        _line.IsDown = true;
        _ = Storage;
        _app.Play();
        _app.Run(seconds: 40);
        Assert.False(Storage.WhenFirstFetchComplete.IsCompleted);
        _line.IsDown = false;
        // After 40 seconds of failures the pause between tries must not have grown so long that
        // the features keep waiting well after the line is back.
        _app.Run(seconds: 31);
        _app.Until(() => Storage.WhenFirstFetchComplete.IsCompleted);

        _line.IsDown = true;
        Clubs.HasEverJoinedGuild.Value = true;
        _app.Run(seconds: 6);
        _line.IsDown = false;
        // Going offline and back is the signal under test: on its return the manager sends what
        // the cut line had held up.
        _app.IsOnline.Value = false;
        Assert.True(Storage.HasSomethingToSend);
        _app.IsOnline.Value = true;
        _app.Until(() => !Storage.HasSomethingToSend);
    }

    /// <summary>
    /// Reads IsDown on each call. While it is set, a call ends at once with an InternalError
    /// result, not an exception, and doesn't reach the service.
    /// </summary>
    private sealed class Line : StorageServiceBase
    {
        public bool IsDown { get; set; }
        public StorageServiceBase? Service { get; set; }

        public override Task<Result<BlobData, StorageError>> GetBlob(BlobId blobId, BlobType type, Cas? ifCasDiffer) =>
            IsDown
                ? Task.FromResult(Result<BlobData, StorageError>.Error(StorageError.InternalError))
                : Service!.GetBlob(blobId, type, ifCasDiffer);

        public override Task<Result<Cas, StorageError>> SaveBlob(
            BlobId blobId,
            string blobData,
            Cas? cas,
            bool isPrivate,
            long? ttl,
            bool createOnNull
        ) =>
            IsDown
                ? Task.FromResult(Result<Cas, StorageError>.Error(StorageError.InternalError))
                : Service!.SaveBlob(blobId, blobData, cas, isPrivate, ttl, createOnNull);
    }

    /// <summary>
    /// Restarts without the device copy. Storage fails during the restart so that the closing app
    /// can't write the copy back; the local variable keeps hold of the same storage after _app is
    /// replaced, to lift the failure again.
    /// </summary>
    private void LoseCopy()
    {
        var device = _app.Storage;
        device.Texts.Remove(nameof(RemoteStorageManager));
        device.Failure = new IOException("The disk is full.");
        _app = _app.Restart();
        device.Failure = null;
    }

    /// <summary>
    /// Overwrites the document as a second device would, leaving the manager with an outdated Cas.
    /// It needs an existing document to take the current Cas from, so Start and Save come first; it
    /// works while the line is down.
    /// </summary>
    private void WriteElsewhere(string document)
    {
        var cas = _app.Wait(Service.GetBlob(Id, BlobType.Private)).SuccessValue.Cas;
        Assert.True(_app.Wait(Service.SaveBlob(Id, document, cas, isPrivate: true)).IsSuccessful);
    }

    private string Stored() => _app.Wait(Service.GetBlob(Id, BlobType.Private)).SuccessValue.Blob;

    private StorageServiceBase Service => _app.Kit<StorageServiceBase>();
    /// <summary>
    /// Needs a logged-in player. The key must equal the one the manager saves under, or Stored
    /// would read a different document.
    /// </summary>
    private BlobId Id => new(_app.Get<LoginManager>().Pid, "ClientData");

    /// <summary>
    /// Touching Storage creates the manager before play begins. The wait ends only once a fetch has
    /// succeeded, so the line must be up.
    /// </summary>
    private void Start()
    {
        _ = Storage;
        _app.Play();
        _app.Until(() => Storage.WhenFirstFetchComplete.IsCompleted);
    }

    /// <summary>
    /// Moves the clock on by a second before each check, so that a delayed save comes due instead
    /// of being waited for.
    /// </summary>
    private void Save() =>
        _app.Until(() =>
        {
            _app.Skip(TimeSpan.FromSeconds(1));
            return !Storage.HasSomethingToSend;
        });
}
