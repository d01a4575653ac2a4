using System.Numerics;
using Lightbox;

namespace Lexaloo.Client.Gallery;

/// <summary>Puts what is written below what was written before.</summary>
public sealed class SampleChat : Component
{
    [Set]
    public SceneObject? Message { get; set; }

    [Set]
    public ScrollView? Messages { get; set; }

    [Set]
    public TextField? Field { get; set; }

    public void Send(string text)
    {
        // The next one follows at once.
        Field!.Select();
        if (string.IsNullOrWhiteSpace(text))
            return;
        Field.Text = "";
        var message = Message!.Clone(Messages!.Content!.Object);
        message.Find("Text")!.Get<Label>()!.Text = RichText.Escape(text);
        LayoutPass.Now(Messages.Content);
        Messages.Position = Vector2.Zero;
    }
}
