namespace Brisko.Singleton;

/// <summary>The one T of the process, created at its first use unless somebody has set it before.</summary>
public static class Singleton<T>
    where T : class
{
    private static T? _instance;

    public static T Instance
    {
        get
        {
            if (_instance == null)
                Interlocked.CompareExchange(ref _instance, Create(), null);
            return _instance;
        }
        set
        {
            if (Interlocked.CompareExchange(ref _instance, value, null) != null)
                throw new InvalidOperationException(
                    $"Unable to set instance of type={typeof(T)} due to instance already set."
                );
        }
    }

    /// <summary>Puts another instance, or none, in place of the one there is; for tests, which put it back.</summary>
    internal static T? Replace(T? other) => Interlocked.Exchange(ref _instance, other);

    private static T Create()
    {
        T created;
        try
        {
            created = (T)Activator.CreateInstance(typeof(T), nonPublic: true)!;
        }
        catch (MissingMethodException e)
        {
            throw new InvalidOperationException($"Unable to instantiate object of type={typeof(T)}.", e);
        }
        return created is IDisposable
            ? throw new InvalidOperationException(
                $"Object of type={typeof(T)} should not implement the IDisposable interface since it is a Singleton"
            )
            : created;
    }
}
