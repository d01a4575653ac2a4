/*
 * Keeps the marked members of the local models and the remote Explanations section in step. After
 * the first fetch DoLogin subscribes to both sides: remote changes and newly filled models go
 * through Take, and local changes go through Tell. In Take a remote value wins over the local one,
 * and Tell then adds what the remote side lacks.
 */
using System.Reflection;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>
/// Nothing is explained to the player twice because he has another device or has logged out. Managers remember it in members
/// with an <see cref="ExplainedAttribute"/>, and this one has those follow him.
/// </summary>
public sealed class ExplanationsManager : InjectableBase
{
    /// <summary>
    /// Reflection is done once for each model type.
    /// </summary>
    private static readonly Dictionary<Type, PropertyInfo[]> Members = [];

    private readonly RemoteStorageFacade<RemoteStorageModel.Explanations> _remote;
    private RemoteStorageModel.Explanations? _followed;

    public ExplanationsManager(RemoteStorageManager remoteStorage)
    {
        _remote = remoteStorage.Facade<RemoteStorageModel.Explanations>();
        Init(remoteStorage);
    }

    protected override async Task DoLogin()
    {
        await _remote.WhenFirstFetchComplete;
        // A second login without a logout would otherwise subscribe twice.
        StopFollowing();
        // The facade returns another model after a logout, so the one subscribed to is kept for
        // unsubscribing.
        _followed = _remote.Model;
        _followed.Changed += TakeAll;
        LocalStorageService.Instance.Filled += Take;
        LocalStorageService.Instance.Changed += Tell;
        TakeAll(null, null);
    }

    protected override void DoLogout() => StopFollowing();

    protected override void Dispose(bool disposing)
    {
        StopFollowing();
        base.Dispose(disposing);
    }

    private void StopFollowing()
    {
        if (_followed is null)
            return;
        _followed.Changed -= TakeAll;
        LocalStorageService.Instance.Filled -= Take;
        LocalStorageService.Instance.Changed -= Tell;
        _followed = null;
    }

    private void TakeAll(object? sender, EventArgs? e)
    {
        // Works on a copy of the list, so that a model added meanwhile doesn't break the loop.
        foreach (var (manager, model) in LocalStorageService.Instance.Models.ToList())
            Take(manager, model);
    }

    /// <summary>What is known of no device yet was explained on this one.</summary>
    private void Take(string manager, object model)
    {
        foreach (var member in MembersOf(model))
            if (_followed!.Seen.TryGetValue($"{manager}.{member.Name}", out var isSeen))
                member.SetValue(model, isSeen);
        Tell(manager, model);
    }

    private void Tell(string manager, object model)
    {
        foreach (var member in MembersOf(model))
        {
            // A marked member has to be a bool that can be read and written, or the cast here or
            // SetValue in Take fails.
            var (name, isSeen) = ($"{manager}.{member.Name}", (bool)member.GetValue(model)!);
            // An unknown name counts as false, so a true is added and a false is not. Writing only
            // differences also lets a round in which both sides agree end without another change.
            if (_followed!.Seen.GetValueOrDefault(name) != isSeen)
                _followed.Seen[name] = isSeen;
        }
    }

    private static PropertyInfo[] MembersOf(object model)
    {
        var type = model.GetType();
        if (!Members.TryGetValue(type, out var members))
            Members[type] = members = [
                .. type.GetProperties().Where(static member => member.IsDefined(typeof(ExplainedAttribute))),
            ];
        return members;
    }
}
