/*
 * ScrollPoolDriver raises it when a cell's visibility changes, not at every scroll.
 */
using Lightbox;

namespace Lexaloo.Ui;

public sealed record VisibilityUpdatedEvent(int Index, bool IsVisible, SceneObject Cell);
