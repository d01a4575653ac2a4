using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a part of a dialog leave in its own way, while the dialog goes.</summary>
public sealed class ATUXDialogHideHandler : Component
{
    [Set]
    public CellTweenEditorOptions TweenOptions { get; set; } = new();

    public Tween GetSequence() => CellTweens.Play(Box!, TweenOptions);
}
