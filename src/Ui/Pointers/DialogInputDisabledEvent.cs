using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The main screen, which a dialog lets see through can be touched no more, or again.</summary>
public sealed class DialogInputDisabledEvent(bool isDisabled) : IEvent
{
    public bool IsDisabled => isDisabled;
}
