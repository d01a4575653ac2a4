namespace Lexaloo.Ui;

/// <summary>
/// What the player does with one tap or key, and all that follows from it, however late: who waits for an answer goes on
/// in the same deed.
/// </summary>
public sealed class Deed
{
    private const long Never = -1;

    private static readonly AsyncLocal<Deed?> Ambient = new();
    private static readonly Place Nowhere = new([], null);
    private static long _last;
    private static long _ended;

    private Deed(long time, Place place) => (Time, Place) = (time, place);

    /// <summary>None for what comes by itself.</summary>
    public static Deed? Current => Ambient.Value is { } deed && (deed.Time > _ended || deed.IsLate) ? deed : null;

    /// <summary>Tells where the player is now. None before anything can open.</summary>
    internal static Func<Place>? Whereabouts { get; set; }

    /// <summary>Where he was.</summary>
    internal Place Place { get; }

    /// <summary>Later ones have a higher one.</summary>
    internal long Time { get; }

    /// <summary>It comes by itself.</summary>
    internal bool IsUnasked { get; private init; }

    /// <summary>Nobody is waiting for it any more.</summary>
    internal bool IsLate => Time == Never;

    /// <summary>Until the scope is disposed, and in all that is awaited there.</summary>
    internal static DeedScope Begin() => Continue(new(++_last, Whereabouts?.Invoke() ?? Nowhere));

    /// <summary>
    /// For what comes by itself: all that follows belongs to where the player is now, and yet he hasn't turned to it.
    /// </summary>
    internal static DeedScope BeginByItself() =>
        Continue(new(_last, Whereabouts?.Invoke() ?? Nowhere) { IsUnasked = true });

    /// <summary>For a way that a tap may have led to, or something outside the game.</summary>
    internal static DeedScope BeginOrContinue() => Current is { } deed ? Continue(deed) : Begin();

    internal static DeedScope Continue(Deed? deed)
    {
        var before = Ambient.Value;
        Ambient.Value = deed;
        return new(before);
    }

    /// <summary>For what comes so late that the player has turned to other things.</summary>
    internal static DeedScope BeginLate() => Continue(new(Never, Nowhere));

    /// <summary>What a login has set off goes on as long as the game does, and is no deed.</summary>
    internal static void EndAll() => _ended = _last++;
}
