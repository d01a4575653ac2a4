namespace Lightbox;

/// <summary>The parameters, states and transitions that animators share.</summary>
public sealed class AnimatorGraph : StageItem, IRecord
{
    public override string Name { get; set; } = "";

    [Set]
    public List<AnimatorParameter> Parameters { get; set; } = [];

    /// <summary>An animator begins with the first.</summary>
    [Set]
    public List<AnimatorState> States { get; set; } = [];

    /// <summary>The first that fits is taken.</summary>
    [Set]
    public List<AnimatorTransition> Transitions { get; set; } = [];

    public override void Destroy() => IsDestroyed = true;

    string? IRecord.Complete()
    {
        if (States.Count == 0)
            return "an animator needs a state";
        foreach (var way in Transitions)
        {
            if (!IsState(way.From) || !IsState(way.To))
                return $"there is no state {(IsState(way.From) ? way.To : way.From)}";
        }
        var used = Transitions.SelectMany(way => way.When).Select(condition => condition.Parameter);
        var unknown = used.Concat(States.Select(state => state.Progress))
            .FirstOrDefault(name => name != "" && !Parameters.Exists(parameter => parameter.Name == name));
        return unknown is null ? null : $"there is no parameter {unknown}";
    }

    // An empty name stands for any.
    private bool IsState(string name) => name == "" || States.Exists(state => state.Name == name);
}
