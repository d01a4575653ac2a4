namespace Lexaloo.Common.Conditions;

/// <summary>A named test that can tell how it last came out.</summary>
public sealed class Condition
{
    public Condition(string key, Func<bool?> predicate, Func<string>? description = null)
    {
        Key = key;
        Predicate = () =>
        {
            var result = predicate();
            Description = description?.Invoke() ?? result?.ToString() ?? "undefined";
            return result;
        };
    }

    public string Key { get; }

    public Func<bool?> Predicate { get; }

    /// <summary>How the last test came out; none before the first one.</summary>
    public string? Description { get; private set; }
}
