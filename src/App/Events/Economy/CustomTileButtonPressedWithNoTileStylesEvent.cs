/*
 * Signals a press of the custom tile button without tile styles.
 */
using Lexaloo.Common.Events;

namespace Lexaloo.App;

public sealed class CustomTileButtonPressedWithNoTileStylesEvent
    : SingletonEvent<CustomTileButtonPressedWithNoTileStylesEvent>;
