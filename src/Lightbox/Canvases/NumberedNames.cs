namespace Lightbox;

/// <summary>Names that stand for numbers.</summary>
public sealed class NumberedNames(IReadOnlyDictionary<string, int> numbers)
{
    /// <summary>Which objects a camera shows, as bits of <see cref="Camera.ShownLayers"/>.</summary>
    public static NumberedNames ObjectLayers { get; } =
        new(
            new Dictionary<string, int>
            {
                ["Default"] = 0,
                ["TransparentFX"] = 1,
                ["Ignore Raycast"] = 2,
                ["Water"] = 4,
                ["UI"] = 5,
                ["Dialog"] = 6,
                ["NoDraw"] = 7,
                ["Board"] = 8,
                ["Tooltip"] = 9,
                ["Debug"] = 31,
            }
        );

    /// <summary>In which order the canvases of a camera are drawn.</summary>
    public static NumberedNames SortingLayers { get; } =
        new(
            new Dictionary<string, int>
            {
                ["Default"] = 0,
                ["Board"] = 1,
                ["Rack"] = 2,
                ["UI"] = 3,
                ["Tooltip"] = 4,
            }
        );

    public int? Find(string name) => numbers.TryGetValue(name, out var number) ? number : null;

    public string? NameOf(int number) => numbers.FirstOrDefault(pair => pair.Value == number).Key;
}
