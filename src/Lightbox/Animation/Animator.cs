/*
 * Runs a graph of states for one object, where transitions lead from state to state as the
 * parameters allow. OnEnabled builds the pose and enters the first state; setting a parameter or
 * entering a state puts the animator among the stage's movers. Each Move takes the open
 * transitions, advances clip and fade, writes the pose and then runs the cues. It returns false
 * once nothing is left to do, until GoOn adds it again. The graph is shared, so parameter values
 * live in copies here.
 */
namespace Lightbox;

/// <summary>Moves its object as the states of a graph say, from one to the next by what it is told.</summary>
public sealed class Animator : Component, IMoving
{
    private AnimatorParameter[]? _parameters;
    private AnimatorPose? _pose;
    private ClipState? _clip;
    /// <summary>
    /// Share of the way from the kept pose to the present one: 0 at its start, 1 when no fade runs.
    /// </summary>
    private float _fade = 1;
    private float _fadeSeconds;

    [Set]
    public AnimatorGraph? Graph { get; set; }

    public IReadOnlyList<AnimatorParameter> Parameters => OwnParameters;

    /// <summary>The state that it is in.</summary>
    public AnimatorState? State { get; private set; }

    private AnimatorParameter[] OwnParameters =>
        _parameters ??= [.. (Graph?.Parameters ?? []).Select(static parameter => parameter.Copy())];

    /// <summary>Finds a parameter sooner than its name.</summary>
    public static int Hash(string name) => string.GetHashCode(name, StringComparison.Ordinal);

    public bool Has(ParameterId parameter) => Find(parameter) is not null;

    public bool GetBool(ParameterId parameter) => Find(parameter) is { Value: > 0 };

    public int GetInt(ParameterId parameter) => (int)(Find(parameter)?.Value ?? 0);

    public float GetFloat(ParameterId parameter) => (float)(Find(parameter)?.Value ?? 0);

    public void Set(ParameterId parameter, bool value) => Write(parameter, value ? 1 : 0);

    public void Set(ParameterId parameter, int value) => Write(parameter, value);

    public void Set(ParameterId parameter, float value) => Write(parameter, value);

    /// <summary>Goes a part of the way to the value.</summary>
    /// <param name="damp">Seconds in which most of the way is gone.</param>
    /// <param name="seconds">That have passed.</param>
    public void Set(ParameterId parameter, float value, float damp, float seconds)
    {
        // With damp 0.5 and 0.5 seconds gone the share is 1 - 1/e, about 0.63, so 0 on the way to
        // 10 becomes 6.3. Without damp the value is reached at once.
        var share = damp > 0 ? 1 - MathF.Exp(-seconds / damp) : 1;
        Write(parameter, GetFloat(parameter) + (value - GetFloat(parameter)) * share);
    }

    /// <summary>Sets a trigger; the first transition that needs it takes it back.</summary>
    public void Fire(ParameterId parameter) => Write(parameter, 1);

    public void Reset(ParameterId parameter) => Write(parameter, 0);

    /// <summary>Begins a state from its start, whatever the transitions say.</summary>
    public void Play(string state)
    {
        if (Graph?.States.Find(one => one.Name == state) is { } found)
            Enter(found, 0);
        else
            HostLog.Error($"{Object.Path} has no state {state}", this);
    }

    bool IMoving.Move()
    {
        if (_pose is null)
            return false;
        // Transitions that lead around in a circle must not hold up the frame.
        for (var left = Graph!.Transitions.Count; left > 0 && FindWay() is { } way; left--)
            Take(way);
        // Held because a cue may call Play and change _clip; pose and cues have to come from the
        // same clip.
        var clip = _clip;
        Advance(Clock.Delta);
        _pose.Show(clip, _fade);
        clip?.RunCues();
        var isMoving = State!.Progress == "" && _clip is { IsOver: false, Speed: not 0 };
        // A transition may have opened through this advance or a cue, and only a further Move can
        // take it.
        return isMoving || _fade < 1 || FindWay() is not null;
    }

    protected override void OnEnabled()
    {
        if (Graph is { States: [var first, ..] } && State is null)
        {
            // The pose reads where everything rests, so it has to be built before a clip has
            // written anything.
            _pose = new(Graph.States.Select(static state => state.Clip).OfType<Clip>().Distinct(), Object);
            Enter(first, fadeSeconds: 0);
        }
        GoOn();
    }

    internal override void GoOnLike(Component other, Cloner cloner)
    {
        var from = (Animator)other;
        if (from.State is null)
            return;
        _parameters = [.. from.OwnParameters.Select(static parameter => parameter.Copy())];
        _pose = from._pose?.In(cloner);
        _clip = from._clip?.For(Object);
        (State, _fade, _fadeSeconds) = (from.State, from._fade, from._fadeSeconds);
    }

    private AnimatorParameter? Find(ParameterId id) => Array.Find(OwnParameters, parameter => parameter.Id == id);

    private void Write(ParameterId id, double value)
    {
        if (Find(id) is { } parameter)
            parameter.Value = value;
        else
            HostLog.Warning($"{Object.Path} has an animator without the parameter that was set", this);
        GoOn();
    }

    private void GoOn()
    {
        if (Object is not null && IsOn)
            Object.Stage!.Movers.Add(this);
    }

    /// <summary>
    /// The first fitting transition wins. An empty From leaves out the state it leads to, or that
    /// state would be entered again and again. A state without a clip counts as run through, an
    /// unknown parameter as 0.
    /// </summary>
    private AnimatorTransition? FindWay() =>
        Graph!.Transitions.Find(way =>
            (way.From == "" ? way.To != State!.Name : way.From == State!.Name)
            && (!way.AtEnd || _clip is null or { HasRunThrough: true })
            && way.When.TrueForAll(condition => condition.Holds(Find(condition.Parameter)?.Value ?? 0))
        );

    private void Take(AnimatorTransition way)
    {
        // Triggers go back to 0 before the next search, or one Fire could lead through several
        // transitions.
        foreach (var condition in way.When)
        {
            if (Find(condition.Parameter) is { Kind: ParameterKind.Trigger } trigger)
                trigger.Value = 0;
        }
        Enter(Graph!.States.Find(state => state.Name == way.To)!, way.Seconds);
    }

    private void Enter(AnimatorState state, float fadeSeconds)
    {
        // Keep has to read the things before the next clip moves them. Without seconds the fade is
        // 1 at once, so Advance does not divide by 0.
        _pose?.Keep();
        (_fade, _fadeSeconds) = (fadeSeconds > 0 ? 0 : 1, fadeSeconds);
        State = state;
        _clip = state.Clip is { } clip ? new(clip, Object) { Speed = state.Speed } : null;
        // Needs the speed set before: a negative one begins at the clip's end.
        _clip?.Begin();
        GoOn();
    }

    private void Advance(float seconds)
    {
        if (_fade < 1)
            _fade = Math.Min(_fade + seconds / _fadeSeconds, 1);
        // A progress of 0.25 puts a clip of 2 seconds at 0.5, whatever its speed.
        if (State!.Progress == "")
            _clip?.Advance(seconds);
        else
            _clip?.Time = GetFloat(State.Progress) * _clip.Length;
    }
}
