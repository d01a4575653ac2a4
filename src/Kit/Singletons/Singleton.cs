namespace Brisko.Singleton;

/// <summary>The one T of the process, created at its first use unless somebody has set it before.</summary>
public static class Singleton<T>
    where T : class
{
    private static readonly ProcessWide<T?> One = new(() => null);
    private static readonly Lock Setting = new();

    public static T Instance
    {
        get => One.Value ?? SetFirst(Create()).Instance;
        set
        {
            if (!SetFirst(value).IsNew)
                throw new InvalidOperationException(
                    $"Unable to set instance of type={typeof(T)} due to instance already set."
                );
        }
    }

    /// <summary>
    /// Puts another instance, or none, in place of the one there is; for tests and the gallery, where one app follows the
    /// other.
    /// </summary>
    public static T? Replace(T? other)
    {
        var previous = One.Value;
        One.Value = other;
        return previous;
    }

    private static (T Instance, bool IsNew) SetFirst(T instance)
    {
        lock (Setting)
        {
            var isNew = One.Value == null;
            return (One.Value ??= instance, isNew);
        }
    }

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
