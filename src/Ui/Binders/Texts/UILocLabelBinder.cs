using System.Globalization;
using Brisko.Content.QLocalization;
using Brisko.Core.QLogger;
using Lexaloo.App;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Scenes;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Shows a text in the player's language, with values of the view model in it.</summary>
public sealed class UILocLabelBinder : UITextualBinderBase
{
    private const string Ordinal = ".ordinal";

    private LocaleSelectorBase? _locales;

    [Set]
    public string LocPackage { get; set; } = "";

    /// <summary>Gives the package instead.</summary>
    [Set, Gives(typeof(string))]
    public PropertyIndexPair LocPackageProperty { get; set; }

    /// <summary>Off where something else has chosen the package meanwhile.</summary>
    [Set]
    public bool UsePackageProperty
    {
        get => field && LocPackageProperty.IsBound;
        set;
    } = true;

    [Set, TextKey]
    public string LocKey { get; set; } = "";

    /// <summary>Gives a key, or a <see cref="Common.Localisation.LocKey"/> with its package.</summary>
    [Set]
    public PropertyIndexPair LocKeyProperty { get; set; }

    /// <inheritdoc cref="UsePackageProperty"/>
    [Set]
    public bool UseKeyProperty
    {
        get => field && LocKeyProperty.IsBound;
        set;
    } = true;

    /// <summary>The number that decides which form a key ending in ".ordinal" takes.</summary>
    [Set, BindableProperty]
    public string OrdinalQuantity { get; set; } = "";

    /// <summary>Gives all replacements at once.</summary>
    [Set, BindableProperty]
    public string ReplacementsProperty { get; set; } = "";

    /// <summary>
    /// Properties whose values stand in the text, each by its name or the end of that: PlayerName as {playerName} or {name}.
    /// </summary>
    [Set]
    public PropertyIndexPair[] Values { get; set; } = [];

    /// <summary>Those that are written in a way of their own.</summary>
    [Set]
    public LocReplacement[] BindProperties { get; set; } = [];

    protected internal override bool NeedsBindEvents => false;

    public string GetLocalizedText()
    {
        var package =
            UsePackageProperty ? GetPropertyValue<string>(LocPackageProperty)
            : LocPackage == "" && (LocKey != "" || UseKeyProperty) ? LocMain.Package
            : LocPackage;
        var key = LocKey;
        if (UseKeyProperty)
            (package, key) = ReadKey(package);
        if (key.EndsWith(Ordinal, StringComparison.Ordinal))
            key += ReadOrdinal(key);
        if (ReadReplacements(package) is not { } replacements)
            return "";
        return string.IsNullOrEmpty(package) || key == ""
            ? replacements.Values.FirstOrDefault()?.ToString() ?? ""
            : GameHelper.T(package, key, replacements.Count == 0 ? null : replacements);
    }

    // Like any label it has its text from the first frame on.
    protected override void OnStarted()
    {
        _locales = LocUtils.Packages?.LocaleSelector;
        if (_locales is null)
            return;
        OnBind();
        _locales.LocaleChanged += OnLocaleChanged;
    }

    protected override void OnDestroyed()
    {
        _locales?.LocaleChanged -= OnLocaleChanged;
        base.OnDestroyed();
    }

    protected override void OnBind()
    {
        if (HasValidTextTargets && LocUtils.Packages is not null)
            TextValue = GetLocalizedText();
    }

    private void OnLocaleChanged(object? sender, LocaleChangedEventArgs e) => ForceBind();

    private (string? Package, string Key) ReadKey(string? package)
    {
        switch (GetPropertyValue<object>(LocKeyProperty))
        {
            case string key:
                return (package, key);
            case LocKey both:
                return (both.Package, both.Key);
            case { } other:
                Log<UILocLabelBinder>.Error(
                    "The locKeyProperty in {0} should be string or LocKey; but is {1}",
                    TraceSource,
                    other.GetType()
                );
                break;
        }
        return (package, LocKey);
    }

    private string ReadOrdinal(string key)
    {
        if (OrdinalQuantity == "")
        {
            Log<UILocLabelBinder>.WarnParams(
                "The LocKey is '{0}' in gameObject={1} but Ordinal Property is not set",
                key,
                TraceSource
            );
            return "";
        }
        var quantity = GetPropertyValue<object>(OrdinalQuantity, 0);
        if (quantity is int number)
            return StringFormatUtility.GetOrdinalSuffix(number).ToString(CultureInfo.InvariantCulture);
        Log<UILocLabelBinder>.Error(
            "The LocKey '{0}' in gameObject={1} has type '{2}'. Should be 'int'.",
            key,
            TraceSource,
            quantity?.GetType()
        );
        return "";
    }

    /// <returns>None when a value is missing, so that no half text shows.</returns>
    private IReadOnlyDictionary<string, object?>? ReadReplacements(string? package)
    {
        if (ReplacementsProperty != "")
            return GetPropertyValue<IReadOnlyDictionary<string, object?>>(ReplacementsProperty)
                ?.ToDictionary(static pair => pair.Key, pair => pair.Value is string text ? Escape(text) : pair.Value)
                ?? [];
        var replacements = new Dictionary<string, object?>();
        var plain = Values.Select(static value => new LocReplacement { PropertyName = value });
        foreach (var replacement in plain.Concat(BindProperties))
        {
            var value =
                replacement.PropertyValueOverride != ""
                    ? replacement.PropertyValueOverride
                    : GetPropertyValue<object>(replacement.PropertyName);
            if (value is null)
            {
                Log<UILocLabelBinder>.Info(
                    "Null return value for property '{0}' on obj {1}",
                    replacement.PropertyName.PropertyName,
                    TraceSource
                );
                return null;
            }
            Add(replacements, replacement, Write(value, replacement, package));
        }
        return replacements;
    }

    private static void Add(Dictionary<string, object?> replacements, LocReplacement replacement, object? value)
    {
        if (replacement.ReplacementKey != "")
        {
            replacements[replacement.ReplacementKey] = value;
            return;
        }
        foreach (var name in replacement.Names)
            replacements.TryAdd(name, value);
    }

    private object? Write(object value, LocReplacement how, string? package) =>
        how.Type switch
        {
            ReplacementType.Timer => LocTimeUtils.SecondsAsFormattedString(
                Convert.ToInt32(value, CultureInfo.CurrentCulture),
                how.TimerPartLimit
            ),
            ReplacementType.Number when how.StringFormat != "" => ToNumber(value)
                .ToString(how.StringFormat, StringFormatUtility.Culture),
            ReplacementType.Token => value,
            ReplacementType.DateTime => WriteDate(value, how),
            ReplacementType.LocalizedToken => WriteToken(value, how, package),
            ReplacementType.TruncatedNumber => StringFormatUtility.FormatLongForShortCurrency(
                Convert.ToInt64(value, CultureInfo.CurrentCulture),
                how.UseDollarProperty ? ReadDollarSign(how) : how.UseDollarSign,
                maxAllowedDecimals: 1,
                how.AllowedWholeDigits,
                minAbbreviationWhole: 0
            ),
            _ => Escape(value.ToString()),
        };

    private static double ToNumber(object value) =>
        double.TryParse(
            Convert.ToString(value, CultureInfo.InvariantCulture),
            NumberStyles.Any,
            CultureInfo.InvariantCulture,
            out var number
        )
            ? number
            : 0;

    private string? WriteDate(object value, LocReplacement how)
    {
        var date = value switch
        {
            double seconds => DateTime.UnixEpoch.AddSeconds(seconds),
            long seconds => DateTime.UnixEpoch.AddSeconds(seconds),
            DateTime given => given,
            string text when DateTime.TryParse(text, CultureInfo.CurrentCulture, out var parsed) => parsed,
            _ => default,
        };
        if (how.ConvertToUserLocalTimezone && date != default)
            date = date.ToLocalTime();
        var culture = StringFormatUtility.Culture;
        return how.DateTimeType switch
        {
            DateTimeReplacementType.LongDate => ModelRoot
                ?.Plenk.Get<LocaleFormatter>()
                .FormatDate(date, "longDate")
                .ToUpper(culture),
            DateTimeReplacementType.Custom => date.ToString(how.StringFormat, culture).ToUpper(culture),
            _ => value.ToString(),
        };
    }

    private LocalizerToken? WriteToken(object value, LocReplacement how, string? package)
    {
        var count =
            how.TokenCountValueOverride <= 0 && !string.IsNullOrEmpty(how.TokenCountPropertyName.PropertyName)
                ? GetPropertyValue<long>(how.TokenCountPropertyName)
                : how.TokenCountValueOverride;
        if (value is LocKey key)
            return GameHelper.TK(key.Package, key.Key, count);
        return GameHelper.TK(how.TokenPackage == "" ? package ?? "" : how.TokenPackage, value.ToString() ?? "", count);
    }

    private bool ReadDollarSign(LocReplacement how)
    {
        if (how.UseDollarSignProperty == "")
        {
            Log<UILocLabelBinder>.Error(
                "The useDollarProperty property in gameObject={0} is true but the useDollarSignProperty property is not set.",
                TraceSource
            );
            return false;
        }
        var value = GetPropertyValue<object>(how.UseDollarSignProperty);
        if (value is bool useDollarSign)
            return useDollarSign;
        Log<UILocLabelBinder>.Error(
            "The useDollarSignProperty '{0}' in gameObject={1} has type '{2}'. Should be 'bool'.",
            how.UseDollarSignProperty,
            TraceSource,
            value?.GetType()
        );
        return false;
    }
}
