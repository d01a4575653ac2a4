/*
 * Sends a counter event to the analytics manager when LogStat is called, as OnBind does. The texts
 * come from tokens that TextOf resolves, and the five groups either from one Taxonomy property or
 * from a token each. Property changes are ignored here, so a new value alone counts nothing.
 */
using System.Globalization;
using Brisko.Plenk.Services.Track;
using Lexaloo.App;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Counts an event each time it binds: something was shown, or tapped.</summary>
public sealed class UITrackingBinder : UIBinderBase
{
    /// <summary>
    /// Not reset when the object is disabled or bound again, so the limit holds for the component's
    /// whole life.
    /// </summary>
    private bool _didStatCall;

    /// <summary>One property gives all five groups.</summary>
    [Set, BindableProperty]
    public string TaxonomyProperty { get; set; } = "";

    /// <summary>
    /// Unless set otherwise, the event's name is read from the property FeatureName. For a fixed
    /// name PropertyValue has to be emptied too, as a property wins over StringValue.
    /// </summary>
    [Set]
    public StatTokenProperty CounterToken { get; set; } = new() { PropertyValue = "FeatureName" };

    [Set]
    public StatTokenProperty KingdomToken { get; set; } = new();

    [Set]
    public StatTokenProperty PhylumToken { get; set; } = new();

    [Set]
    public StatTokenProperty ClassToken { get; set; } = new();

    [Set]
    public StatTokenProperty FamilyToken { get; set; } = new();

    [Set]
    public StatTokenProperty GenusToken { get; set; } = new();

    /// <summary>A whole number; else 1.</summary>
    [Set]
    public StatTokenProperty Value { get; set; } = new();

    [Set]
    public StatTokenProperty MilestoneToken { get; set; } = new();

    /// <summary>Counts once in its life.</summary>
    [Set]
    public bool LimitToOneStatCall { get; set; }

    public void LogStat()
    {
        // The && binds first: the limit stops only a repeated call, while an inactive object or a
        // counter without a name stops any call.
        if (LimitToOneStatCall && _didStatCall || !Object.Active || CounterToken.IsEmpty)
            return;
        _didStatCall = true;
        if (ModelRoot?.Find<IAnalyticsManager>() is not { } analytics)
            return;
        // A named TaxonomyProperty replaces the five tokens altogether; if it gives null, a new
        // Taxonomy is used and the tokens still don't count.
        var taxonomy =
            TaxonomyProperty != ""
                ? GetPropertyValue<Taxonomy>(TaxonomyProperty) ?? new()
                : new(
                    TextOf(KingdomToken),
                    TextOf(PhylumToken),
                    TextOf(ClassToken),
                    TextOf(FamilyToken),
                    TextOf(GenusToken)
                );
        // A Value of "12" counts 12, while an empty text or "1.5" doesn't parse and counts 1.
        analytics.LogCounterEvent(
            TextOf(CounterToken),
            int.TryParse(TextOf(Value), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : 1,
            taxonomy.Kingdom,
            taxonomy.Phylum,
            taxonomy.Clazz,
            taxonomy.Family,
            taxonomy.Genus,
            TextOf(MilestoneToken)
        );
    }

    protected internal override bool NeedsBindEvents => Object.Get<BasicButtonBase>() is null;

    protected override void OnBind() => LogStat();

    protected override void HandlePropertyChanged(object sender, string propertyName) { }

    /// <summary>
    /// A property that gives null yields an empty text; StringValue is used only when no property
    /// is named.
    /// </summary>
    private string TextOf(StatTokenProperty token) =>
        token.PropertyValue == "" ? token.StringValue : GetPropertyValue<string>(token.PropertyValue) ?? "";
}
