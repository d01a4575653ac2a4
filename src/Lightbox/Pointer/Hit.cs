using System.Numerics;

namespace Lightbox;

/// <summary>What a raycaster found below a point of the screen.</summary>
/// <param name="Distance">From the camera; 0 on overlays.</param>
/// <param name="Index">Its place among the hits of one search.</param>
/// <param name="Depth">Its place in the order of drawing: the highest lies on top.</param>
public readonly record struct Hit(
    SceneObject Object,
    CanvasRaycaster By,
    float Distance,
    Vector2 Screen,
    int Index,
    int Depth,
    int SortingLayer,
    int SortingOrder,
    Vector3 WorldPosition,
    Vector3 WorldNormal
);
