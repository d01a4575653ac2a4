using System.Collections;
using System.Numerics;

namespace Lightbox;

/// <summary>
/// A part of an object. Its callbacks come in the order created, enabled, started; one that throws is logged and the
/// frame goes on.
/// </summary>
public abstract class Component : StageItem
{
    private enum Life
    {
        Asleep,
        Creating,
        Awake,
        Ending,
    }

    private Life _life;
    private bool _enabledTold;
    private LinkedList<Routine>? _routines;

    public SceneObject Object { get; private set; } = null!;
    public Placement Place => Object.Place;
    public Box? Box => Object.Box;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    public bool Enabled
    {
        get;
        set
        {
            if (field == value || IsDestroyed)
                return;
            field = value;
            if (value)
                Wake();
            else
                Sleep();
        }
    } = true;

    /// <summary>Enabled, alive, and active with all objects above it.</summary>
    public bool IsOn => Enabled && !IsDestroyed && Object.IsActive;

    /// <summary>Has been created; before that it is only set up.</summary>
    private protected bool IsAwake => _life != Life.Asleep;

    /// <summary>It is told of its end, even if it has never been active: it has taken what it must give back.</summary>
    protected bool IsInUse { get; set; }

    internal ComponentType Type { get; private set; } = null!;
    internal bool HasStarted { get; private set; }

    /// <summary>The size of the box that it was told of last, and its place among those that are told.</summary>
    internal (Vector2? Size, int Place) BoxHeard { get; set; }

    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnStarted() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>This object or one above it got another parent.</summary>
    protected virtual void OnParentChanged() { }

    /// <summary>
    /// The box has another size; told once a frame, after the layout. What changed while it was off is told when it is on
    /// again.
    /// </summary>
    protected virtual void OnBoxChanged() { }

    /// <summary>It is told of the box after the next layout, also if that has the size of which it was told last.</summary>
    protected void HearBoxAgain() => BoxHeard = BoxHeard with { Size = null };

    /// <summary>A template put this on an object, and has not set its fields yet: take from the neighbours what they offer.</summary>
    protected virtual void OnReset() { }

    /// <summary>The template that its object was made of was saved, and its changes are taken over.</summary>
    protected virtual void OnEdited() { }

    /// <summary>
    /// Runs the first step at once and each further one when its wait is over, until the object is deactivated.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps)
    {
        if (IsDestroyed)
            return Routine.Finished;
        if (!Object.IsActive)
        {
            HostLog.Error("A routine can't start on an inactive object", this);
            return Routine.Finished;
        }
        var routine = new Routine(this, steps);
        routine.Entry = (_routines ??= []).AddLast(routine);
        Object.Stage!.Routines.Start(routine);
        return routine;
    }

    public void StopRoutine(Routine? routine) => routine?.Stop();

    public void StopAllRoutines()
    {
        if (_routines is not { } routines)
            return;
        _routines = null;
        while (routines.First is { } first)
            first.Value.Stop();
    }

    public sealed override void Destroy()
    {
        if (IsDestroyed || _life == Life.Ending)
            return;
        if (this is Placement)
            throw new InvalidOperationException("A placement lives as long as its object: destroy the object.");
        End();
    }

    internal void Attach(SceneObject target, ComponentType type)
    {
        Object = target;
        Type = type;
    }

    /// <summary>Tells what is due: created once, enabled whenever it comes on.</summary>
    internal void Wake()
    {
        if (_life is Life.Creating or Life.Ending || Object is not { IsActive: true, Stage: { } stage })
            return;
        if (_life == Life.Asleep)
        {
            _life = Life.Creating;
            Tell(static component => component.OnCreated());
            if (_life == Life.Creating)
                _life = Life.Awake;
        }
        if (!IsOn || _enabledTold)
            return;
        _enabledTold = true;
        stage.Join(this);
        Tell(static component => component.OnEnabled());
    }

    internal void Sleep()
    {
        if (!_enabledTold)
            return;
        _enabledTold = false;
        Object.Stage!.Leave(this);
        Tell(static component => component.OnDisabled());
    }

    internal void Start()
    {
        if (HasStarted || !IsOn)
            return;
        HasStarted = true;
        Tell(static component => component.OnStarted());
    }

    internal void End()
    {
        if (_life == Life.Ending)
            return;
        var hasBegun = IsInUse || _life != Life.Asleep;
        _life = Life.Ending;
        Sleep();
        if (hasBegun)
            Tell(static component => component.OnDestroyed());
        // What the routines do as they end starts no others.
        IsDestroyed = true;
        StopAllRoutines();
        Object.Forget(this);
    }

    internal void TellParentChanged()
    {
        if (_life == Life.Awake)
            Tell(static component => component.OnParentChanged());
    }

    internal void TellEdited()
    {
        if (HasStarted && !IsDestroyed)
            Tell(static component => component.OnEdited());
    }

    internal void TellBoxChanged() => Tell(static component => component.OnBoxChanged());

    /// <summary>Takes over what a live component is in the middle of, beyond its settings.</summary>
    internal virtual void GoOnLike(Component other, Cloner cloner) { }

    internal void TellReset() => Tell(static component => component.OnReset());

    private void Tell(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            HostLog.Exception(error, this);
        }
    }
}
