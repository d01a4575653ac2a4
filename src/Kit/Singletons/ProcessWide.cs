using System.Runtime.CompilerServices;

namespace Brisko.Singleton;

/// <summary>A value that all of the process shares. Of tests, which run side by side, each has its own.</summary>
/// <param name="start">Makes what it is at first.</param>
public sealed class ProcessWide<T>(Func<T> start)
{
    private readonly StrongBox<T> _ofProcess = new(start());
    private readonly ConditionalWeakTable<object, StrongBox<T>> _ofTests = [];

    public T Value
    {
        get => Box.Value!;
        set => Box.Value = value;
    }

    private StrongBox<T> Box =>
        ProcessWide.FindTest?.Invoke() is { } test
            ? _ofTests.GetValue(test, _ => new StrongBox<T>(start()))
            : _ofProcess;
}

internal static class ProcessWide
{
    /// <summary>Tells which test the caller runs for. Null in an app.</summary>
    public static Func<object?>? FindTest { get; set; }
}
