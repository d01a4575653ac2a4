namespace Lightbox;

/// <summary>Has a say in the layout: it is done anew when a setting changes, or when this goes on or off.</summary>
public abstract class LayoutComponent : Component
{
    protected override void OnEnabled() => MarkLayout();

    protected override void OnDisabled() => MarkLayout();

    protected void MarkLayout()
    {
        // Settings are made before there is an object.
        if (Object?.Box is { } box)
            LayoutPass.Mark(box);
    }

    private protected void Change<T>(ref T value, T wanted)
    {
        if (EqualityComparer<T>.Default.Equals(value, wanted))
            return;
        value = wanted;
        MarkLayout();
    }
}
