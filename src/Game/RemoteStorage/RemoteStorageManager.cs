/*
 * Fetches the player's document, merges it into the local model and writes local changes back. A
 * change in a section reaches OnModelModified, which counts it and sets the alarm; Continue then
 * fetches if need be and saves. Network work goes through InTurn, so a fetch and a save never
 * overlap, and a failed one is scheduled again. Changes and SavedChanges say whether something is
 * unsaved, LastChanges says in which sections, and Cas names the version that a save builds on.
 */
using System.Text;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.Plenk.Services.Storage;
using Brisko.Schedulers;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Game;

/// <summary>
/// Keeps what features remember of the player at the back end, in one document for all devices. A change counts as unsaved
/// until the back end has taken a text that holds it.
/// </summary>
public sealed class RemoteStorageManager
    : InjectableBaseWithModel<RemoteStorageLocalModel>,
        IWaitingToSend,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<ChangedElsewhereEvent>,
        IEventSubscriber<SettingsLogoutDialogOpenedEvent>
{
    private const string BlobName = "ClientData";
    /// <summary>
    /// 1,048,576 bytes; a text of just this length is already too large.
    /// </summary>
    private const int MaximumBlobLength = 1 << 20;
    private static readonly TimeSpan SaveDelay = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan RetryDelay = TimeSpan.FromSeconds(30);

    private readonly StorageServiceBase _storage;
    private readonly LoginManager _login;
    private readonly ConfigManager _config;
    private readonly Alarm _next;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly RemoteStorageWriter _writer;
    private readonly Observable<bool> _isFirstFetchComplete = new(false);
    private readonly SequentialTaskCoordinator _calls = new(nameof(RemoteStorageManager));
    private readonly EventSubscriptions _events = new();

    /// <summary>None while nobody is logged in; another object for each login.</summary>
    private BlobId? _blobId;

    /// <summary>The document as the back end has it; none before that is known.</summary>
    private JObject? _remote;

    /// <summary>
    /// True while Apply merges, so that what came from the back end isn't counted as the player's
    /// change.
    /// </summary>
    private bool _isApplying;
    /// <summary>
    /// In the time of ServerUnix. Zero after a failure or a logout, so that a warm launch doesn't
    /// take the last fetch for a fresh one.
    /// </summary>
    private long _lastFetch;

    public RemoteStorageManager(
        AppInfo app,
        Scheduler scheduler,
        StorageServiceBase storage,
        LoginManager login,
        ConfigManager config,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_next, _storage, _login, _config, _isOnline) = (new Alarm(scheduler), storage, login, config, isOnline);
        _writer = new RemoteStorageWriter(app);
        Init(login);
    }

    public Task WhenFirstFetchComplete => _isFirstFetchComplete.WhenValueIsTrueAsync();

    /// <summary>
    /// Early changes are asked for separately because they are not yet in the count of changes.
    /// </summary>
    public bool HasSomethingToSend => HasUnsavedChanges || Model.HasEarlyChanges;

    private bool HasUnsavedChanges => Model.Changes > Model.SavedChanges;

    public RemoteStorageFacade<T> Facade<T>()
        where T : RemoteStorageModel.SubModel => new(this);

    public async Task SendNow()
    {
        // Continue does the work of the waiting alarm, which would otherwise run it once more.
        _next.Cancel();
        await Continue();
    }

    /// <summary>Has the device keep changes at once that may not be lost.</summary>
    public Task KeepNow() => SaveNow();

    public void OnEvent(SettingsLogoutDialogOpenedEvent eventData)
    {
        if (HasSomethingToSend)
            SendNow().DoNotAwait(Log<RemoteStorageManager>.Instance);
    }

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        var freshness = _config.CurrentConfiguration.RemoteStorageFetchFreshnessInterval;
        if (TimeUtils.IsLongAgo(_lastFetch, freshness, TimeUtils.ServerUnix()))
            InTurn(id => Fetch(id, Model.Cas)).DoNotAwait(Log<RemoteStorageManager>.Instance);
        else
            Log<RemoteStorageManager>.Info("Not fetching remote storage due to rate limiting");
    }

    public void OnEvent(ChangedElsewhereEvent eventData)
    {
        if (eventData.IsAbout(HubletChangedElsewhereResponse.Document))
            InTurn(id => Fetch(id, Model.Cas)).DoNotAwait(Log<RemoteStorageManager>.Instance);
    }

    /// <summary>
    /// The subscription belongs to one model object, so it is made after each hydration and ended
    /// before a reset.
    /// </summary>
    protected override void InitializeAfterHydrate() => Model.Model.Changed += OnModelModified;

    protected override void DeInitializeBeforeModelReset() => Model.Model.Changed -= OnModelModified;

    protected override Task DoLogin()
    {
        // A new object even for the same player: an answer that comes after a logout or another
        // login is known by its old reference and dropped.
        _blobId = new BlobId(_login.Pid, BlobName);
        // A guest who gives his address is logged in once more.
        StopListening();
        _events.Add<WarmLaunchedEvent>(this);
        _events.Add<ChangedElsewhereEvent>(this);
        _events.Add<SettingsLogoutDialogOpenedEvent>(this);
        _isOnline.Changed += OnConnectionChanged;
        return InTurn(id => Fetch(id, Model.Cas));
    }

    protected override void DoLogout()
    {
        _next.Cancel();
        (_blobId, _remote, _lastFetch) = (null, null, 0);
        _isFirstFetchComplete.Value = false;
        StopListening();
    }

    private void StopListening()
    {
        _events.End();
        _isOnline.Changed -= OnConnectionChanged;
    }

    private void OnConnectionChanged(object? sender, EventArgs? e)
    {
        // Goes on only when online and when the first fetch is missing or something waits to be
        // sent.
        if (!_isOnline.Value || _isFirstFetchComplete.Value && !HasSomethingToSend)
            return;
        // Schedule leaves a set alarm alone, so a long retry delay has to be cancelled before an
        // immediate one can be set.
        _next.Cancel();
        Schedule(TimeSpan.Zero);
    }

    private void OnModelModified(object? section, EventArgs? e)
    {
        if (_isApplying)
            return;
        // CountChange will raise Changes to this number. With 4 changes, all saved, the section
        // gets 5, and 5 > 4 marks it as unsaved. Sections are compared by reference, and First
        // throws if the sender is not one of them.
        Model.LastChanges[Model.Model.Sections.First(known => known.Value == section).Key] = Model.Changes + 1;
        if (_blobId is null)
        {
            Log<RemoteStorageManager>.Warn(
                "Attempt to modify remote storage after logout or before login by {0}",
                section?.GetType().Name
            );
            return;
        }
        if (!_isFirstFetchComplete.Value)
            Log<RemoteStorageManager>.Warn(
                "Remote model was modified before first fetch was completed by {0}",
                section?.GetType().Name
            );
        // With a Cas the device has a document that the change builds on, so it counts at once.
        // Without one it is only noted as early, and Apply lets the back end's values win.
        if (_isFirstFetchComplete.Value || Model.Cas is not null)
            CountChange();
        else
        {
            Model.HasEarlyChanges = true;
            Save();
        }
    }

    private void CountChange()
    {
        Model.Changes++;
        _writer.LastChangeAt = TimeUtils.ServerUnixMS();
        Save();
        Schedule(SaveDelay);
    }

    /// <summary>Changes of the next seconds go with the first.</summary>
    private void Schedule(TimeSpan delay)
    {
        // A set alarm is not moved, so steady changes can't put off the save for ever.
        if (_next.Time is null)
            _next.Set(delay, () => Continue().DoNotAwait(Log<RemoteStorageManager>.Instance));
    }

    /// <summary>Does whatever is still to be done.</summary>
    private Task Continue() =>
        InTurn(async id =>
        {
            // The order matters: without a first fetch nothing may be saved, since the device
            // doesn't know what it would replace.
            if (!_isFirstFetchComplete.Value && !await Fetch(id, Model.Cas))
                return false;
            if (!HasSomethingToSend)
                return true;
            // After a restart the first fetch may say only that the known version is current,
            // which leaves _remote empty. Asking with no version brings the whole text, which
            // SaveRemoteBlob needs as its base.
            return (_remote is not null || await Fetch(id, null)) && await SaveRemoteBlob(id);
        });

    /// <summary>One request at a time. What fails is tried again soon, or once there is a connection.</summary>
    private async Task InTurn(Func<BlobId, Task<bool>> work)
    {
        using var turn = _calls.GetTaskSlot();
        await turn.WhenReady();
        // The player is read after the wait, so work queued before a logout doesn't run for him
        // afterwards. No retry is set while offline, because OnConnectionChanged starts one.
        if (_blobId is { } id && !await work(id) && ReferenceEquals(id, _blobId) && _isOnline.Value)
            Schedule(RetryDelay);
    }

    /// <param name="known">The version that the device has; none for the document in any case.</param>
    private async Task<bool> Fetch(BlobId id, Cas? known)
    {
        var answer = await _storage.GetBlob(id, BlobType.Private, known);
        // Somebody else may be logged in since the request, and his model must not get this
        // answer.
        if (!ReferenceEquals(id, _blobId))
            return false;
        if (answer.IsSuccessful)
        {
            if (answer.SuccessValue.IsBlobChanged)
                Apply(answer.SuccessValue);
        }
        else if (answer.ErrorInfo!.Error == StorageError.DoesNotExist)
        {
            (_remote, Model.Cas) = ([], null);
            // A new player has no unsaved change, so one is counted to have the document created:
            // 0 of 0 becomes 1 > 0.
            Model.Changes++;
        }
        else
        {
            Log<RemoteStorageManager>.Error("Failed to retrieve Remote Blob {0}", answer.ErrorInfo);
            _lastFetch = 0;
            return false;
        }
        _lastFetch = TimeUtils.ServerUnix();
        _isFirstFetchComplete.Value = true;
        // Comes after Apply on purpose. Counted earlier, these changes would have been merged over
        // the back end's document.
        if (Model.HasEarlyChanges)
        {
            Model.HasEarlyChanges = false;
            CountChange();
        }
        if (HasSomethingToSend)
            Schedule(SaveDelay);
        return true;
    }

    private void Apply(BlobData document)
    {
        _remote = Read(document.Blob);
        // The model already holds this version; only _remote was missing.
        if (document.Cas == Model.Cas)
            return;
        // A copy, so that _remote stays as the back end has it. With 4 saved changes, a section
        // last changed at 5 is merged over the copy and one last changed at 3 is not.
        var sections = (JObject)_remote.DeepClone();
        // What was changed here counts more than what another device wrote, and lists are joined.
        if (HasUnsavedChanges)
            foreach (var (name, section) in WriteSections())
                if (MayBeUnsaved(name))
                    sections.Merge(new JObject { [name] = section });
        _isApplying = true;
        LexaJsonSerializer.TryMerge(Model, new JObject { [nameof(Model.Model)] = sections }.ToString(Formatting.None));
        _isApplying = false;
        // The changes stay uncounted as saved, so the merged sections still go out with the next
        // save, now against this version.
        Model.Cas = document.Cas;
        Save();
    }

    /// <summary>Older versions counted changes without keeping where they were.</summary>
    private bool MayBeUnsaved(string section) =>
        Model.LastChanges.Count == 0 || Model.LastChanges.GetValueOrDefault(section) > Model.SavedChanges;

    private async Task<bool> SaveRemoteBlob(BlobId id)
    {
        // Taken before the request. If an eighth change comes while seven are being saved,
        // SavedChanges becomes 7, and 8 > 7 keeps the new one waiting.
        var changes = Model.Changes;
        _writer.LastSaveAt = TimeUtils.ServerUnixMS();
        // Starts from the back end's document, so entries that this app has no section for are
        // kept.
        var document = (JObject)_remote!.DeepClone();
        foreach (var (name, section) in WriteSections())
            document[name] = section;
        document["Writer"] = JObject.FromObject(_writer);
        var text = document.ToString(Formatting.None);
        // Bytes are counted, not characters. True is returned although nothing was saved, so that
        // InTurn doesn't retry the same text every 30 seconds.
        if (Encoding.UTF8.GetByteCount(text) is >= MaximumBlobLength and var length)
        {
            Log<RemoteStorageManager>.Error("Storage blob too large to save: {0} bytes", length);
            return true;
        }
        // The Cas makes the back end refuse the text if another device has saved since.
        var answer = await _storage.SaveBlob(id, text, Model.Cas, isPrivate: true);
        if (!ReferenceEquals(id, _blobId))
            return false;
        if (!answer.IsSuccessful)
        {
            // Another device was first. Fetch merges its document with the unsaved sections and,
            // as changes are still waiting, schedules the next save.
            if (answer.ErrorInfo!.Error is StorageError.CasMismatch or StorageError.AlreadyExists)
                return await Fetch(id, Model.Cas);
            Log<RemoteStorageManager>.Error("Attempt to save to remote storage failed {0}", answer.ErrorInfo);
            // Goes to the back end with the next text that is saved, as part of Writer.
            _writer.BadSaveAt = TimeUtils.ServerUnixMS();
            return false;
        }
        (_remote, Model.Cas, Model.SavedChanges) = (document, answer.SuccessValue, changes);
        Save();
        return true;
    }

    private JObject WriteSections() =>
        JObject.FromObject(Model.Model, JsonSerializer.Create(LexaJsonSerializer.Settings));

    /// <summary>A spoiled document is none: the next save replaces it.</summary>
    private static JObject Read(string text)
    {
        try
        {
            // Texts that look like dates stay as they are; parsed and written again they could
            // change their form.
            using var reader = new JsonTextReader(new StringReader(text))
            {
                DateParseHandling = DateParseHandling.None,
            };
            return JObject.Load(reader);
        }
        catch (JsonException e)
        {
            Log<RemoteStorageManager>.Error(e, "The document of the player is spoiled");
            return [];
        }
    }
}
