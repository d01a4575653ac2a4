namespace Lightbox;

public enum ParameterKind
{
    Bool,
    Int,
    Float,

    /// <summary>Set until a transition has used it.</summary>
    Trigger,
}
