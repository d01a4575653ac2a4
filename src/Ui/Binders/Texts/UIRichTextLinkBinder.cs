using System.Text.RegularExpressions;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the links of a text be tapped.</summary>
public sealed partial class UIRichTextLinkBinder : UIBinderBase, IPointerClick, IPointerDown, IPointerExit
{
    private Label? _styledUiText;

    /// <summary>Its changes bring links that have no style yet.</summary>
    [Set, BindableProperty]
    public string Property { get; set; } = "";

    [Set]
    public RichTextLinkData[] Links { get; set; } = [];

    protected internal override bool NeedsBindEvents => false;

    public void OnPointerDown(PointerEvent eventData)
    {
        if (FindLink(eventData) is not var (link, index))
            return;
        SafeInvokeFunction(link.PressedAction, GetParameterValue(link));
        Restyle(index, link.PressedStyle);
    }

    public void OnPointerClick(PointerEvent eventData)
    {
        if (FindLink(eventData) is not var (link, index))
            return;
        using var deed = Deed.Begin();
        if (link.IsHyperlink)
            Lightbox.Host.OpenAddress(GetParameterValue(link));
        else
            SafeInvokeFunction(link.ReleasedAction, GetParameterValue(link));
        Restyle(index, link.ReleasedStyle);
    }

    public void OnPointerExit(PointerEvent eventData)
    {
        if (_styledUiText is not null)
            SetInitialLinkStyles(_styledUiText);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _styledUiText = Object.Get<Label>();
        OnBind();
    }

    protected override void OnDestroyed()
    {
        _styledUiText?.BeforeRender -= SetInitialLinkStyles;
        base.OnDestroyed();
    }

    // The text itself may still change before it is drawn.
    protected override void OnBind()
    {
        _styledUiText?.BeforeRender -= SetInitialLinkStyles;
        _styledUiText?.BeforeRender += SetInitialLinkStyles;
    }

    protected override void HandlePropertyChanged(object sender, string propertyName)
    {
        if (IsAbout(propertyName, Property))
            OnBind();
    }

    [GeneratedRegex("""(<link="[^"]*">)(.*?)(</link>)""")]
    private static partial Regex LinkTag();

    [GeneratedRegex("""<style="[^"]*">""")]
    private static partial Regex StyleTag();

    private static string UpdateTextLinkStyle(string text, int index, string style)
    {
        if (style == "" || LinkTag().Matches(text).ElementAtOrDefault(index) is not { } link)
            return text;
        var tag = $"<style=\"{style}\">";
        var inner = link.Groups[2].Value;
        inner = StyleTag().IsMatch(inner) ? StyleTag().Replace(inner, tag) : tag + inner;
        if (!inner.Contains("</style>", StringComparison.Ordinal))
            inner += "</style>";
        return text[..link.Index] + link.Groups[1] + inner + link.Groups[3] + text[(link.Index + link.Length)..];
    }

    private void SetInitialLinkStyles(TextGraphic text)
    {
        text.BeforeRender -= SetInitialLinkStyles;
        for (var i = 0; i < Math.Min(Links.Length, text.Links.Count); i++)
            text.Text = UpdateTextLinkStyle(text.Text, i, Links[i].ReleasedStyle);
    }

    private void Restyle(int index, string style) =>
        _styledUiText!.Text = UpdateTextLinkStyle(_styledUiText.Text, index, style);

    private (RichTextLinkData Link, int Index)? FindLink(PointerEvent e)
    {
        var index = _styledUiText?.LinkAt(e.Position, e.PressCamera) ?? -1;
        if (index < 0)
            return null;
        var id = _styledUiText!.Links[index].Id;
        return Array.Find(Links, link => link.LinkID == id) is { } link ? (link, index) : null;
    }

    private string GetParameterValue(RichTextLinkData link)
    {
        if (link.Property == "")
            return link.LinkID;
        var isProperty =
            HostViewModel is { } host && ViewModelCacheManager.FindProperty(host.GetType(), link.Property) is not null;
        return (isProperty ? GetPropertyValue<string>(link.Property) : null) ?? link.Property;
    }
}
