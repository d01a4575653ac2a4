namespace Lightbox;

/// <summary>When a component's steps run within the frame: lower first, 0 by default.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StepOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
