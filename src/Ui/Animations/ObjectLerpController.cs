/*
 * Moves an object from a starting place to a chosen target, gradually with a tween or in one jump
 * after the same time. MoveObject checks the request, raises the start signal and hands over to
 * Lerp or Snap; both finish through End, which raises the end signal. The tween kept in _move also
 * serves as a lock: while it is active, new moves and changes to time or mode are refused.
 * ReInitLerpObject puts the object back at InitialPos.
 */
using System.Numerics;
using Brisko.Core.QLogger;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Moves its object to one of several places, or puts it there after the same time.</summary>
public sealed class ObjectLerpController : Component
{
    private Tween? _move;
    private Quaternion _defaultRotation;

    [Set]
    public Placement? InitialPos { get; set; }

    [Set]
    public bool ShouldLerpRotation { get; set; }

    /// <summary>Turns back to how it stood at first.</summary>
    [Set, ShowWhenSibling(nameof(ShouldLerpRotation))]
    public bool UseCurrentRotationForLerpEnd { get; set; } = true;

    [Set, ShowWhenSibling(nameof(ShouldLerpRotation))]
    public Vector3 StartRotation { get; set; }

    [Set, ShowWhenSibling(nameof(UseCurrentRotationForLerpEnd), false)]
    public Vector3 EndRotation { get; set; }

    [Set]
    public Placement?[] TargetPositions { get; set; } = [];

    [Set]
    public float LerpTimeInSeconds { get; private set; } = 1;

    [Set]
    public Ease LerpEase { get; set; } = Ease.Linear;

    [Set]
    public Signal PreStartCallBacks { get; set; } = new();

    /// <summary>Each move begins where the object is.</summary>
    [Set]
    public bool StartAtCurrentPosition { get; set; }

    [Set]
    public Signal OnEndCallBacks { get; set; } = new();

    [Set]
    public bool SnapToEnd { get; private set; }

    /// <summary>
    /// The field keeps its tween after the end, so the test is whether it is active, not whether it
    /// exists.
    /// </summary>
    private bool IsLerping => _move is { IsActive: true };
    /// <summary>
    /// Both flags stay as set until they are set again; a move doesn't clear them.
    /// </summary>
    private bool SuppressesStart { get; set; }
    private bool SuppressesEnd { get; set; }

    public void MoveObject(int index)
    {
        if (IsLerping)
            return;
        // A start is demanded even when the object will only snap, which itself doesn't use it.
        if ((StartAtCurrentPosition ? Place : InitialPos.OrNull()) is not { } initial)
        {
            Log<ObjectLerpController>.Error(
                "Initial position has not been set on: {0}",
                GameHelper.TraceSource(Object)
            );
            return;
        }
        if (!SuppressesStart)
            PreStartCallBacks.Raise();
        // Asked after the signal, so what listeners did to the object counts: one that switches it
        // on lets the move go ahead.
        if (!IsActive(nameof(MoveObject)))
            return;
        // A negative index, one past the end and an empty slot all give null here and end in the
        // same error.
        if (TargetPositions.ElementAtOrDefault(index).OrNull() is not { } target)
            Log<ObjectLerpController>.Error("ObjectLerpController.LerpObject called with invalid index!");
        else if (SnapToEnd)
            StartRoutine(Snap(target));
        else
            Lerp(initial.Position, target.Position);
    }

    /// <summary>
    /// A running tween was given its duration when it was made, so a new time is taken only between
    /// moves.
    /// </summary>
    public void SetLerpTime(float newLerpTime)
    {
        if (IsLerping)
            Log<ObjectLerpController>.Info(
                "Cannot set lerp time while lerping is going on: {0}",
                GameHelper.TraceSource(Object)
            );
        else
            LerpTimeInSeconds = newLerpTime;
    }

    public void SetSnapToEnd(bool newValue)
    {
        if (IsLerping)
            Log<ObjectLerpController>.Info(
                "Cannot set snap to end while lerping is going on: {0}",
                GameHelper.TraceSource(Object)
            );
        else
            SnapToEnd = newValue;
    }

    public void SuppressPreStartCallbacks(bool value) => SuppressesStart = value;

    public void SuppressEndCallbacks(bool value) => SuppressesEnd = value;

    /// <summary>Puts it back to where it begins, at once or later.</summary>
    public void ReInitLerpObject(float delay)
    {
        // The direct way also works on an inactive object; a delay needs a routine and so an
        // active one.
        if (delay <= 0)
            Return();
        else if (IsActive(nameof(ReInitLerpObject)))
            StartRoutine(ReturnLater(delay));
    }

    /// <summary>
    /// Taken before any move turns the object, as Lerp may use it as the rotation to end on.
    /// </summary>
    protected override void OnCreated() => _defaultRotation = Place.Rotation;

    protected override void OnStarted()
    {
        if (LerpTimeInSeconds > 0)
            return;
        Log<ObjectLerpController>.Error("lerpTime must be greater than 0.");
        LerpTimeInSeconds = 1;
    }

    protected override void OnDisabled()
    {
        if (!IsLerping)
            return;
        // A move cut short still raises the end signal, so whoever waits for it isn't left
        // waiting.
        _move!.Kill();
        End();
    }

    private void Lerp(Vector3 from, Vector3 to)
    {
        var (turnedFrom, turnedTo) = (
            Angles.ToRotation(StartRotation),
            UseCurrentRotationForLerpEnd ? _defaultRotation : Angles.ToRotation(EndRotation)
        );
        var share = 0f;
        // The tween drives one number from 0 to 1, and Show turns it into a place. From x = 0 to x
        // = 10, a share of 0.25 gives 2.5. An ease that goes beyond 1 carries the object past its
        // target, since Vector3.Lerp doesn't clamp.
        _move = Tweens.Value(() => share, Show, 1, LerpTimeInSeconds).Ease(LerpEase).On(this).WhenComplete(End);
        // Puts the object at its start at once, without waiting for the tween's first step.
        Show(0);

        void Show(float value)
        {
            share = value;
            Place.Position = Vector3.Lerp(from, to, value);
            if (ShouldLerpRotation)
                Place.Rotation = Quaternion.Lerp(turnedFrom, turnedTo, value);
        }
    }

    private void End()
    {
        if (!SuppressesEnd)
            OnEndCallBacks.Raise();
    }

    /// <summary>
    /// Without an InitialPos the object stays where it is. Only the position is set back, not the
    /// rotation.
    /// </summary>
    private void Return() => Place.Position = InitialPos.OrNull()?.Position ?? Place.Position;

    private IEnumerator<object?> ReturnLater(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Return();
    }

    private IEnumerator<object?> Snap(Placement target)
    {
        // Waits as long as the move would have taken, so the end signal comes after the same time
        // in both modes.
        yield return Wait.Seconds(LerpTimeInSeconds);
        Place.Position = target.Position;
        End();
    }

    private bool IsActive(string operation)
    {
        if (Object.IsActive)
            return true;
        Log<ObjectLerpController>.Info(
            "ObjectLerpController.{0}: Gameobject to lerp is inactive: {1}",
            operation,
            GameHelper.TraceSource(Object)
        );
        return false;
    }
}
