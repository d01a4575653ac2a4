/*
 * Each bind takes the parameter's name from IdProperty, or from Id without one, and sets the value
 * of BindProperty by its type: bool, int or float. The last value is remembered as text, so that
 * the same one isn't set twice in a row unless BindOnNoStateChange is on. With a duration above 0,
 * a bind also wakes the animator and restarts the routine that puts it to sleep.
 */
using System.Globalization;
using Brisko.Core.QLogger;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Gives a parameter of the animator on its object a property's value; without a property it fires a trigger.</summary>
public sealed class UIAnimatorBinder : UIBinderBase
{
    private Animator? _animator;
    private Routine? _disabling;
    /// <summary>
    /// Empty while there is nothing to compare with, so the next value is set whatever it is.
    /// </summary>
    private string _lastState = "";

    /// <summary>Gives the parameter's name.</summary>
    [Set, BindableProperty]
    public string IdProperty { get; set; } = "";

    /// <summary>The parameter's name.</summary>
    [Set]
    public string Id { get; set; } = "";

    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set]
    public bool BindOnNoStateChange { get; set; }

    [Set]
    public bool ClearStateOnDisable { get; set; } = true;

    /// <summary>The animator works only for so many seconds after each bind.</summary>
    [Set]
    public float AnimatorEnabledDuration { get; set; }

    protected override void OnDisabled()
    {
        if (ClearStateOnDisable)
            _lastState = "";
    }

    protected override void OnBind()
    {
        _animator ??= Object.Get<Animator>();
        if (_animator.OrNull() is not { Object.IsActive: true } animator)
            return;
        var id = IdProperty == "" ? Id : GetPropertyValue<string>(IdProperty);
        if (AnimatorEnabledDuration > 0)
        {
            // Comes before the checks of name and value, so a bind that sets nothing still
            // prolongs the time: with 2 seconds, binds at 0 and 1.5 keep the animator on until
            // 3.5.
            animator.Enabled = true;
            StopRoutine(_disabling);
            _disabling = StartRoutine(DisableAnimatorAfterDelay(animator));
        }
        if (string.IsNullOrEmpty(id))
            return;
        // A bound property whose value is null fires the trigger too, and triggers aren't compared
        // with the last state.
        if (!BindProperty.IsBound || GetPropertyValue<object>(BindProperty) is not { } value)
        {
            animator.Fire(id);
            return;
        }
        var state = Convert.ToString(value, CultureInfo.InvariantCulture)!;
        if (!BindOnNoStateChange && _lastState != "" && state == _lastState)
            return;
        // Remembered before it is set, so an unsupported value such as the text "open" isn't
        // logged again at each bind that repeats it.
        _lastState = state;
        Set(animator, id, value);
    }

    private void Set(Animator animator, string id, object value)
    {
        switch (value)
        {
            case bool isOn:
                animator.Set(id, isOn);
                break;
            case int number:
                animator.Set(id, number);
                break;
            case float number:
                animator.Set(id, number);
                break;
            default:
                Log<UIAnimatorBinder>.ErrorParams(
                    "{0} bound unsupported animator trigger type {1} parameter: {2} on: {3}",
                    nameof(UIAnimatorBinder),
                    value.GetType().Name,
                    id,
                    TraceSource
                );
                break;
        }
    }

    private IEnumerator<object?> DisableAnimatorAfterDelay(Animator animator)
    {
        yield return Wait.Seconds(AnimatorEnabledDuration);
        // The animator may be gone after the wait.
        animator.OrNull()?.Enabled = false;
    }
}
