/*
 * Keeps one loading task per address, so calls for the same address share one copy, placed under
 * the parent that the first of them gave. LoadPrefabTask starts or joins that task; GetObject and
 * SendToPool then only set the copy's alpha to 1 or 0. Release gives up the copy together with its
 * template, and a load that is still running then is cleaned up by LoadPrefabTask when it ends.
 */
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>One copy of each of some templates, shown and hidden instead of made and destroyed.</summary>
/// <typeparam name="T">What others want of a copy.</typeparam>
public sealed class PrefabLoadPool<T> : IDisposable
    where T : Component
{
    private readonly Dictionary<string, Task<Copy?>> _copies = [];

    /// <summary>Ends with the hidden copy; without one when there is no such template, and the next call tries again.</summary>
    public async Task<T?> LoadPrefabTask(string prefabAddress, SceneObject? parent)
    {
        if (!_copies.TryGetValue(prefabAddress, out var copy))
            _copies[prefabAddress] = copy = Spawn(prefabAddress, parent);
        // The table may change during the wait: after a Release and a new load the address holds
        // another task. So the tasks are compared, not just the addresses.
        var made = await copy;
        if (made is not null && _copies.GetValueOrDefault(prefabAddress) == copy)
            return made.Shown;
        // There is none, or it was released while it was loaded.
        made?.Release();
        // Removes only its own failed task; a newer load of the same address stays.
        if (_copies.GetValueOrDefault(prefabAddress) == copy)
            _copies.Remove(prefabAddress);
        return null;
    }

    /// <summary>Shows it.</summary>
    public T? GetObject(string prefabAddress)
    {
        if (Find(prefabAddress) is not { } copy)
        {
            Log<PrefabLoadPool<T>>.Error("Prefab {0} not loaded", prefabAddress);
            return null;
        }
        copy.Group.Alpha = 1;
        return copy.Shown;
    }

    /// <summary>Hides it.</summary>
    public void SendToPool(string prefabAddress) => Find(prefabAddress)?.Group.Alpha = 0;

    public void Release(string prefabAddress)
    {
        // A load that still runs isn't found here, so only its entry goes, which tells
        // LoadPrefabTask to release the copy later.
        Find(prefabAddress)?.Release();
        _copies.Remove(prefabAddress);
    }

    public void ReleaseAll()
    {
        // Release removes entries, so the loop goes over a copy of the keys.
        foreach (var address in _copies.Keys.ToArray())
            Release(address);
    }

    public void Dispose() => ReleaseAll();

    /// <summary>
    /// Reads the result only of a task that has ended well, so it neither blocks nor throws.
    /// </summary>
    private Copy? Find(string address) =>
        _copies.GetValueOrDefault(address) is { IsCompletedSuccessfully: true } copy ? copy.Result : null;

    private static async Task<Copy?> Spawn(string address, SceneObject? parent)
    {
        var template = new AssetLoadHandler<SceneObject>(onError: error =>
            Log<PrefabLoadPool<T>>.Error(error, "LoadPrefabTask could not load prefab, {0}", address)
        );
        template.LoadAsync(address);
        // SuppressThrowing works only on a Task without a result, hence the cast. A failed load
        // goes on below to the clean-up, and the clone is made in the caller's context.
        await ((Task)template.Task).ConfigureAwait(
            ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext
        );
        var made = template.Result?.Clone(parent);
        if (made?.Get<T>() is { } shown && made.Get<Group>() is { } group)
        {
            group.Alpha = 0;
            return new(shown, group, template);
        }
        if (made is not null)
            Log<PrefabLoadPool<T>>.Error("Prefab {0} is missing the canvas group. Will not be spawned", address);
        made?.Destroy();
        // Nothing keeps the template without a usable copy, and the null makes LoadPrefabTask
        // forget the address.
        template.Release();
        return null;
    }

    private sealed record Copy(T Shown, Group Group, AssetLoadHandler<SceneObject> Template)
    {
        public void Release()
        {
            // The template is released even when there is no copy left to destroy.
            Shown.OrNull()?.Object.Destroy();
            Template.Release();
        }
    }
}
