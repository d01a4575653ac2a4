using Lexaloo.Common.Conditions;

namespace Lexaloo.Common.States;

/// <summary>Waits in its state until nothing blocks a toggler any more and then moves on.</summary>
public abstract class MultiTogglerStateHandler<TState, TDisabler>(MultiToggler<TDisabler> toggler)
    : ObservableStateHandler<TState>(toggler.IsEnabledObservable)
    where TState : struct, Enum
    where TDisabler : struct, Enum;
