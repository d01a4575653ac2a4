/*
 * Shows a short message that fades in, stays to be read, then fades out and switches its object
 * off. A new message replaces the one on show.
 */
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Says one thing for a moment.</summary>
internal sealed class Toast(SceneObject toast)
{
    private const float FadeSeconds = 0.15f;
    private const float ReadingSeconds = 2;

    private readonly Group _group = toast.Get<Group>()!;
    private readonly Label _text = toast.TextOf("Text");
    private Sequence? _showing;

    public void Say(string text)
    {
        // Without this, the earlier sequence would go on to its own Hide and cut the new message
        // short.
        _showing?.Kill();
        _text.Text = text;
        toast.Active = true;
        _showing = new Sequence()
            .Append(_group.FadeTo(1, FadeSeconds).From(0f))
            .Join(toast.Place.ScaleTo(1, FadeSeconds * 2).Ease(Ease.OutBack).From(new System.Numerics.Vector3(0.85f)))
            .Gap(ReadingSeconds)
            .Append(_group.FadeTo(0, FadeSeconds))
            .Call(Hide);
    }

    /// <summary>
    /// Also the last step of the sequence, besides being called from outside to end a message
    /// early.
    /// </summary>
    public void Hide()
    {
        _showing?.Kill();
        toast.Active = false;
    }
}
