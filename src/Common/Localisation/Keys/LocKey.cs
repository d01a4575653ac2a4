namespace Lexaloo.Common.Localisation;

/// <summary>A text of the app. Only key tables name them.</summary>
public sealed record LocKey
{
    internal LocKey(string package, string key) => (Package, Key) = (package, key);

    public string Package { get; }

    public string Key { get; }

    public override string ToString() => $"{Package} : {Key}";
}
