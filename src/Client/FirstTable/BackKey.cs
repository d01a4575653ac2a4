using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>The back key does what a tap on the button of this object does.</summary>
public sealed class BackKey : Component
{
    protected override void OnEnabled() => Keyboard.Pressed += Hear;

    protected override void OnDisabled() => Keyboard.Pressed -= Hear;

    private void Hear(KeyPress press)
    {
        if (press is { Key: Key.Back, IsRepeat: false })
            Object.Get<BasicButton>()!.OnTap.Raise();
    }
}
