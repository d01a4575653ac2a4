using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Hands on the value of a property whenever it is another one.</summary>
public abstract class UIStateBinderBase : UIBinderBase
{
    private object? _lastState;

    [Set]
    public PropertyIndexPair StateProperty { get; set; }

    /// <summary>The same state counts again.</summary>
    [Set]
    public bool BindOnNoStateChange { get; set; }

    /// <summary>Stands in for a property that gives nothing.</summary>
    protected virtual object? GetDefaultState() => null;

    protected abstract void OnStateChanged(object stateObject);

    /// <summary>A state as templates write it: the name of an enumeration's member, True, 3.</summary>
    protected static string TextOf(object state) => Convert.ToString(state, CultureInfo.InvariantCulture) ?? "";

    protected override void OnBind()
    {
        var isBound = StateProperty.IsBound;
        if (((isBound ? GetPropertyValue<object>(StateProperty) : null) ?? GetDefaultState()) is not { } state)
            return;
        // A view or a picture must not be kept for the sake of a comparison.
        var last = _lastState is WeakReference reference ? reference.Target : _lastState;
        if (!BindOnNoStateChange && state.Equals(last))
            return;
        _lastState = state is string or ValueType ? state : new WeakReference(state);
        OnStateChanged(state);
    }

    protected override void OnEdited()
    {
        _lastState = null;
        base.OnEdited();
    }
}
