using Lightbox;

namespace Lexaloo.Ui;

/// <summary>The dialog is there, and gone, at once.</summary>
public sealed class NoDialogTweenController : DialogTweenController
{
    protected override Tween? Show() => null;

    protected override Tween? Hide() => null;
}
