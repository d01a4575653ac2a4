namespace Brisko.Content.QLocalization;

/// <summary>The texts of one locale: bundles of them by name, in each the texts by key.</summary>
public sealed class LocPackage
{
    public Dictionary<string, Dictionary<string, LocString>> Bundles { get; } = [];

    public LocString? GetLocString(string bundleName, string key) =>
        Bundles.TryGetValue(bundleName, out var strings) ? strings.GetValueOrDefault(key) : null;

    /// <summary>Takes in the texts of another package, in place of those with the same keys.</summary>
    public void Merge(LocPackage other)
    {
        foreach (var (name, strings) in other.Bundles)
        {
            if (!Bundles.TryGetValue(name, out var target))
            {
                Bundles.Add(name, strings);
                continue;
            }
            foreach (var (key, text) in strings)
                target[key] = text;
        }
    }

    /// <summary>Takes in the bundles of another package, in place of those with the same names.</summary>
    public void Replace(LocPackage other)
    {
        foreach (var (name, strings) in other.Bundles)
            Bundles[name] = strings;
    }
}
