/*
 * Signals a toggled custom tile display, but not the new state.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CustomTilesDisplayToggleEvent : SingletonEvent<CustomTilesDisplayToggleEvent>;
