using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Tells another component when the box on its object has another size.</summary>
internal sealed class BoxWatch : Component
{
    public event Action? SizeChanged;

    protected override void OnBoxChanged() => SizeChanged?.Invoke();
}
