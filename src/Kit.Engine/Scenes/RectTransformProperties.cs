/*
 * Takes a snapshot of how a box is laid out and writes it onto a box later. The constructor reads
 * the values once, so later changes to the source don't reach the snapshot.
 */
using System.Numerics;
using Lightbox;

namespace Lexaloo.Common.Scenes;

/// <summary>How a box lies under its parent, kept to be put back or given to another one.</summary>
public readonly record struct RectTransformProperties
{
    private readonly Vector2 _anchorMin;
    private readonly Vector2 _anchorMax;
    private readonly Vector2 _pivot;
    private readonly Vector2 _sizeDelta;
    private readonly Vector2 _anchoredPosition;
    private readonly float _depth;
    private readonly Quaternion _localRotation;
    private readonly Vector3 _localScale;

    /// <summary>
    /// A default value skips this constructor and holds zeros, even for the scale.
    /// </summary>
    public RectTransformProperties(Box src)
    {
        (_anchorMin, _anchorMax, _pivot) = (src.AnchorMin, src.AnchorMax, src.Pivot);
        (_sizeDelta, _anchoredPosition, _depth) = (src.SizeDelta, src.AnchoredPosition, src.LocalPosition.Z);
        (_localRotation, _localScale) = (src.LocalRotation, src.LocalScale);
    }

    public void CopyToRectTransform(Box dst)
    {
        (dst.AnchorMin, dst.AnchorMax, dst.Pivot) = (_anchorMin, _anchorMax, _pivot);
        // Only the depth is kept of the local position. The zeros go in before the anchored
        // position is set, so they can't overwrite it.
        dst.LocalPosition = new Vector3(0, 0, _depth);
        (dst.SizeDelta, dst.AnchoredPosition) = (_sizeDelta, _anchoredPosition);
        (dst.LocalRotation, dst.LocalScale) = (_localRotation, _localScale);
    }
}
