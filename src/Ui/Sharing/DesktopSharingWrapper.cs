using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A desktop has no sheet for sharing: the text is copied, and a dialog says so and offers the mail.</summary>
public sealed class DesktopSharingWrapper(DialogManager dialogs) : IPlatformSharingWrapper
{
    public bool OpenEmailClient(string recipient, string subject, string body) =>
        Host.OpenAddress(
            // An address without its sign is none.
            $"mailto:{Uri.EscapeDataString(recipient).Replace("%40", "@", StringComparison.Ordinal)}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}"
        );

    public void NativeShareText(string text, string subject)
    {
        Clipboard.Text = text;
        dialogs.SpawnStandardDialog("TextCopiedDialog", secondaryCtaCallback: () =>
        {
            if (!OpenEmailClient("", subject, text))
                dialogs.SpawnStandardErrorDialog();
        });
    }
}
