using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>All that lies below a dialog can be touched no more, or again.</summary>
public sealed class InputDisabledEvent(bool isDisabled) : IEvent
{
    public bool IsDisabled => isDisabled;
}
