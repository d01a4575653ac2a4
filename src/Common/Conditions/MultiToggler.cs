using System.Globalization;
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Conditions;

/// <summary>Is enabled while none of its reasons to be disabled holds.</summary>
/// <typeparam name="T">The reasons, as flags.</typeparam>
public sealed class MultiToggler<T>
    where T : struct, Enum
{
    private readonly Observable<bool> _isEnabled;
    private int _state;

    /// <param name="initialState">The reasons that hold from the start.</param>
    public MultiToggler(T initialState = default)
    {
        _state = BitsOf(initialState);
        _isEnabled = new Observable<bool>(_state == 0);
    }

    public IReadOnlyObservable<bool> IsEnabledObservable => _isEnabled;

    public bool IsEnabled() => _isEnabled.Value;

    /// <summary>Ends these reasons to be disabled.</summary>
    public void Enable(T toggler) => SetState(_state & ~BitsOf(toggler));

    public void Disable(T toggler) => SetState(_state | BitsOf(toggler));

    public void SetTogglerState(T toggler, bool shouldEnable)
    {
        if (shouldEnable)
            Enable(toggler);
        else
            Disable(toggler);
    }

    private void SetState(int state)
    {
        _state = state;
        _isEnabled.Value = state == 0;
    }

    private static int BitsOf(T flags) => Convert.ToInt32(flags, CultureInfo.InvariantCulture);
}
