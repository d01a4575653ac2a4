using System.Diagnostics.CodeAnalysis;

namespace Lexaloo.App;

/// <summary>An asset by its address.</summary>
public record AssetRef<T>(string? Path) : IAssetRef<T>
{
    public object Key => DebugName;

    public string DebugName => Path ?? "";

    public bool IsValid => !string.IsNullOrEmpty(Path);

    public sealed override string ToString() => DebugName;
}

public static class AssetRef
{
    /// <summary>None without an address.</summary>
    public static AssetRef<object>? Of(string? address) => string.IsNullOrEmpty(address) ? null : new(address);

    /// <summary>It names nothing that could be loaded.</summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] this ILocatableRef? reference) =>
        reference is not { IsValid: true };
}
