using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>Holds tiles that have to keep their places when the screen gets another height.</summary>
public sealed class TileLayer : Component
{
    public event Action? Resized;

    protected override void OnBoxChanged() => Resized?.Invoke();
}
