using Brisko.EventBus.Interfaces;

namespace Lexaloo.Ui;

/// <summary>The board can be touched no more, or again.</summary>
public sealed class GameboardInputDisabledEvent(bool isDisabled) : IEvent
{
    public bool IsDisabled => isDisabled;
}
