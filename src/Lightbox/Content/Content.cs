namespace Lightbox;

/// <summary>
/// Assets by address: the path of a file below the content's folders, without its ending. What can't be loaded is
/// logged with its address.
/// </summary>
public static class Content
{
    private static ContentSystem Current => Stage.Current.Content;

    /// <summary>Asked in order; the first that knows a key wins.</summary>
    public static IList<IContentLocator> Locators => Current.Locators;

    public static IList<IContentProvider> Providers => Current.Providers;

    /// <summary>Release the handle when the asset isn't needed any more.</summary>
    public static Handle<T> Load<T>(object key)
        where T : class => new(Current.Load(key, typeof(T)));

    /// <summary>For a type that is only known at run time.</summary>
    public static Handle<object> Load(Type type, object key) => new(Current.Load(key, type));

    public static Handle<T> Load<T>(ContentLocation location)
        where T : class => new(Current.Load(location));

    /// <summary>A load that is over: there is the asset.</summary>
    public static Handle<T> Loaded<T>(T asset)
        where T : class => new(Current.End(asset, error: null));

    /// <summary>A load that is over: there is none.</summary>
    public static Handle<T> Failed<T>(Exception error)
        where T : class => new(Current.End(asset: null, error));

    /// <summary>Work of the app's own as a load, so that it can be shared, awaited and released like all others.</summary>
    /// <param name="release">Takes the result when nobody uses it any more.</param>
    public static Handle<T> Follow<T>(Task<T> work, Action<T>? release = null)
        where T : class => new(Current.Follow(work, release));

    /// <summary>Has the files of one more folder found, after those of all others.</summary>
    public static void AddFolder(string folder) => Stage.Current.Files.AddRoot(folder);

    /// <summary>The addresses of all files that are such assets, in alphabetical order.</summary>
    public static IReadOnlyList<string> List<T>() => Stage.Current.Files.List(typeof(T));

    /// <summary>Whether there is a file for it on this device.</summary>
    public static bool Has<T>(string address) => Stage.Current.Files.Locate(address, typeof(T), out _);

    /// <summary>What shows in the place of an asset that can't be loaded.</summary>
    public static object? StandInOf(Type type) => Current.StandIns.GetValueOrDefault(type)?.Invoke();
}
