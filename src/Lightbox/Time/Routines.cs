namespace Lightbox;

/// <summary>The routines of a stage that wait for their next step.</summary>
internal sealed class Routines(FrameTime time)
{
    private readonly List<Routine> _running = [];

    public bool IsEmpty => _running.Count == 0;

    /// <summary>The seconds after which the next one has to be looked at.</summary>
    public double Rest
    {
        get
        {
            var rest = double.PositiveInfinity;
            foreach (var routine in _running)
                rest = Math.Min(rest, routine.Rest(time));
            return rest;
        }
    }

    public void Start(Routine routine)
    {
        routine.Step(time);
        if (!routine.IsOver)
            _running.Add(routine);
    }

    public void RunDue()
    {
        _running.RemoveAll(static routine => routine.IsOver);
        // Steps may start further routines, which begin with a wait.
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].IsDue(time))
                _running[i].Step(time);
        }
    }

    public void RunEndOfFrame()
    {
        using var due = new Borrowed<Routine>();
        foreach (var routine in _running)
        {
            if (routine.WaitsForEndOfFrame)
                due.List.Add(routine);
        }
        foreach (var routine in due.List)
            routine.Step(time);
    }
}
