using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Looks at its canvas only when the finger lies within its own box.</summary>
public sealed class CullingGraphicRaycaster : CanvasRaycaster
{
    [Set]
    public bool CullAgainstCanvas { get; set; } = true;

    public override void Raycast(PointerEvent eventData, List<Hit> resultAppendList)
    {
        if (!CullAgainstCanvas || Box?.Contains(eventData.Position, Camera) != false)
            base.Raycast(eventData, resultAppendList);
    }
}
