namespace Lexaloo.Common.Conditions;

/// <summary>Allows something while all of its conditions hold.</summary>
public sealed class MultiConditionDisabler(IEnumerable<Condition> conditions)
{
    private readonly List<Condition> _conditions = [.. conditions];

    public void Add(string key, Func<bool?> predicate, Func<string>? description = null) =>
        _conditions.Add(new Condition(key, predicate, description));

    /// <summary>Removes the first condition of that name.</summary>
    public void Delete(string key)
    {
        var index = _conditions.FindIndex(condition => condition.Key == key);
        if (index >= 0)
            _conditions.RemoveAt(index);
    }

    /// <summary>Tests the conditions in their order, up to the first that doesn't hold.</summary>
    public bool IsEnabled() => _conditions.TrueForAll(condition => condition.Predicate() == true);

    public Condition[] GetConditions() => [.. _conditions];
}
