using Lightbox;

namespace Lexaloo.Ui;

/// <summary>What takes the place of a name in a localised text.</summary>
public sealed class LocReplacement
{
    /// <summary>The name in the text; without one, that of the property or its end.</summary>
    [Set]
    public string ReplacementKey { get; set; } = "";

    [Set]
    public ReplacementType Type { get; set; }

    [Set]
    public PropertyIndexPair PropertyName { get; set; }

    /// <summary>The value itself; no property is asked.</summary>
    [Set]
    public string PropertyValueOverride { get; set; } = "";

    [Set, ShowWhenSibling(nameof(Type), ReplacementType.DateTime)]
    public DateTimeReplacementType DateTimeType { get; set; } = DateTimeReplacementType.Custom;

    [Set, ShowWhenSibling(nameof(Type), ReplacementType.DateTime)]
    public bool ConvertToUserLocalTimezone { get; set; } = true;

    /// <summary>Of a number, or of a date with a format of its own.</summary>
    [Set, ShowWhenSibling(nameof(Type), ReplacementType.Number, ReplacementType.DateTime)]
    public string StringFormat { get; set; } = "";

    /// <summary>The most units that a duration is told in.</summary>
    [Set, ShowWhenSibling(nameof(Type), ReplacementType.Timer)]
    public int TimerPartLimit { get; set; } = 3;

    /// <summary>A property says whether a short amount has a dollar sign.</summary>
    [Set, ShowWhenSibling(nameof(Type), ReplacementType.TruncatedNumber)]
    public bool UseDollarProperty { get; set; }

    [Set, ShowWhenSibling(nameof(Type), ReplacementType.TruncatedNumber)]
    public bool UseDollarSign { get; set; }

    [Set, BindableProperty, ShowWhenSibling(nameof(UseDollarProperty))]
    public string UseDollarSignProperty { get; set; } = "";

    [Set, ShowWhenSibling(nameof(Type), ReplacementType.TruncatedNumber)]
    public int AllowedWholeDigits { get; set; }

    /// <summary>Of a localised word; without one, that of the whole text.</summary>
    [Set, ShowWhenSibling(nameof(Type), ReplacementType.LocalizedToken)]
    public string TokenPackage { get; set; } = "";

    [Set, ShowWhenSibling(nameof(Type), ReplacementType.LocalizedToken)]
    public PropertyIndexPair TokenCountPropertyName { get; set; }

    /// <summary>A fixed count above 0.</summary>
    [Set, ShowWhenSibling(nameof(Type), ReplacementType.LocalizedToken)]
    public int TokenCountValueOverride { get; set; }

    /// <summary>What a text may call it: PlayerName is playerName there, or only name.</summary>
    public IEnumerable<string> Names
    {
        get
        {
            if (ReplacementKey != "")
                return [ReplacementKey];
            var name = PropertyName.PropertyName ?? "";
            return from start in Enumerable.Range(0, name.Length)
                where char.IsUpper(name[start])
                select $"{char.ToLowerInvariant(name[start])}{name[(start + 1)..]}";
        }
    }
}
