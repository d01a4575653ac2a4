using System.Diagnostics.CodeAnalysis;

namespace Lightbox;

/// <summary>Asks whether something still exists: a destroyed item counts as absent.</summary>
public static class Alive
{
    public static bool IsAlive([NotNullWhen(true)] this StageItem? item) => item is { IsDestroyed: false };

    public static T? OrNull<T>(this T? item)
        where T : StageItem => item.IsAlive() ? item : null;
}
