namespace Lightbox;

/// <summary>A value that an animator is told, and on which its transitions depend.</summary>
public sealed class AnimatorParameter
{
    [Set]
    public string Name
    {
        get;
        set => (field, Id) = (value, value);
    } = "";

    [Set]
    public ParameterKind Kind { get; set; }

    /// <summary>What is true counts 1.</summary>
    [Set]
    public double Value { get; internal set; }

    internal ParameterId Id { get; private set; }

    internal AnimatorParameter Copy() => (AnimatorParameter)MemberwiseClone();
}
