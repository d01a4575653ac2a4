/*
 * Passes a click on its object on to whoever listens to Tapped, pointer event included.
 */
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Tells where it was tapped.</summary>
public sealed class TouchArea : Component, IPointerClick
{
    public event Action<PointerEvent>? Tapped;

    public void OnPointerClick(PointerEvent e) => Tapped?.Invoke(e);
}
