using System.Numerics;

namespace Lightbox;

/// <summary>
/// A tree that is drawn in one go: a canvas, or what stands in the world. The children that
/// <see cref="SceneObject.GoesWithParent"/> belong to it; the others are off or have views of their own.
/// </summary>
/// <param name="ToScreen">From the top object's own space to pixels from the lower left.</param>
/// <param name="Pixels">The only part of the screen on which it shows, unless it is all of it.</param>
internal readonly record struct View(SceneObject Top, Canvas? Canvas, Camera? Camera, Matrix4x4 ToScreen, Area? Pixels);
