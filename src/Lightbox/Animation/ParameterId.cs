using System.Diagnostics.CodeAnalysis;

namespace Lightbox;

/// <summary>A parameter by its name, or by a hash of it that was kept.</summary>
public readonly record struct ParameterId(int Hash) : IParsable<ParameterId>
{
    public static implicit operator ParameterId(string name) => new(Animator.Hash(name));

    public static implicit operator ParameterId(int hash) => new(hash);

    public static ParameterId Parse(string text, IFormatProvider? provider = null) => text;

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out ParameterId result)
    {
        result = text ?? "";
        return text is not null;
    }
}
