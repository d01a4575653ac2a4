namespace Lexaloo.Ui;

public enum InteractableState
{
    Interactable,
    Disabled,

    /// <summary>Looks disabled, but tells of taps, for instance to say why.</summary>
    InteractableDisabled,
    None,
}
