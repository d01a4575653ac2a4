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
        var states = States.Select(state => state.Name).Append("");
        var parameters = Parameters.Select(parameter => parameter.Name).Append("");
        var wanted = Transitions.SelectMany(transition => transition.When).Select(condition => condition.Parameter);
        return Transitions
            .SelectMany(transition => new[] { transition.From, transition.To })
            .Except(states)
            .Select(name => $"there is no state {name}")
            .Concat(
                wanted
                    .Concat(States.Select(state => state.Progress))
                    .Except(parameters)
                    .Select(name => $"there is no parameter {name}")
            )
            .FirstOrDefault();
    }
}
