using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>What stands beside the main screen can be touched no more, or again.</summary>
public sealed class SecondaryInputDisabledEvent(bool isDisabled) : IEvent
{
    public bool IsDisabled => isDisabled;
}
