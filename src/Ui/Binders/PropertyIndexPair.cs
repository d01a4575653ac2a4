using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>
/// A property of the view model, or one element of it: Name or Name[2]. Below 0, the index means the whole value.
/// </summary>
[Written("the name of a property, or of one element of it, as in Scores[2]")]
public readonly record struct PropertyIndexPair(string PropertyName, int Index = -1) : IParsable<PropertyIndexPair>
{
    public bool IsBound => !string.IsNullOrEmpty(PropertyName);

    /// <summary>Whether a change of the view model concerns it.</summary>
    public bool Is(string changed) => UIBinderBase.IsAbout(changed, PropertyName);

    public static PropertyIndexPair Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out var pair) ? pair : throw new FormatException($"\"{text}\" names no property.");

    public static bool TryParse(
        [NotNullWhen(true)] string? text,
        IFormatProvider? provider,
        out PropertyIndexPair result
    )
    {
        var open = text?.IndexOf('[') ?? -1;
        if (open < 0)
        {
            result = new(text ?? "");
            return text is not null;
        }
        result = default;
        if (
            !text!.EndsWith(']')
            || !int.TryParse(
                text.AsSpan(open + 1)[..^1],
                NumberStyles.None,
                CultureInfo.InvariantCulture,
                out var index
            )
        )
            return false;
        result = new(text[..open], index);
        return true;
    }

    public override string ToString() => $"{PropertyName}[{Index}]";
}
