namespace Brisko.DLC;

public sealed class ManifestGroup
{
    public string Name { get; set; } = string.Empty;

    public object? Meta { get; set; }

    /// <summary>Stands before the path of each file.</summary>
    public string? Subdirectory { get; set; }

    public List<ManifestFile>? Files { get; set; }

    /// <summary>What this group needs besides its own files.</summary>
    public List<ManifestGroup>? Groups { get; set; }

    public bool IsGlobal { get; set; }

    /// <summary>Adds every group that this one needs, also by way of others: each before what it needs itself.</summary>
    public void GetRecursiveDependencies(HashSet<ManifestGroup> dependencies)
    {
        // No recursion, which a manifest with a long enough chain of groups would end in a crash.
        var next = new Stack<ManifestGroup>(Enumerable.Reverse(Groups ?? []));
        while (next.TryPop(out var group))
            if (dependencies.Add(group))
                foreach (var needed in Enumerable.Reverse(group.Groups ?? []))
                    next.Push(needed);
    }
}
