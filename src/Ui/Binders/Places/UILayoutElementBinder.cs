using System.Collections;
using System.Globalization;
using Lightbox;

namespace Lexaloo.Ui;

public sealed class UILayoutElementBinder : UIBinderBase
{
    private BoxWatch? _group;

    [Set]
    public LayoutGroup? GroupAffected { get; set; }

    [Set]
    public LayoutElement? ElementToAffect { get; set; }

    [Set]
    public LayoutElementComponentBind[] Binds { get; set; } = [];

    protected override void OnStarted()
    {
        ElementToAffect ??= Object.Get<LayoutElement>();
        GroupAffected ??= Object.Above<LayoutGroup>();
        base.OnStarted();
        // A share of a group grows and shrinks with it.
        if (Array.Exists(Binds, static bind => bind.CalculatePercentageFromGroup) && GroupAffected?.Box is { } group)
            _group = BoxWatch.Of(group);
        _group?.SizeChanged += HearGroup;
    }

    protected override void OnDestroyed()
    {
        _group?.SizeChanged -= HearGroup;
        base.OnDestroyed();
    }

    private void HearGroup()
    {
        if (IsOn)
            ForceBind();
    }

    protected override void OnBind()
    {
        foreach (var bind in Binds)
            BindComponent(bind);
    }

    private void BindComponent(LayoutElementComponentBind bind)
    {
        var value = GetPropertyValue<object>(bind.BindProperty);
        if (value is IEnumerable and not string)
            value = ((IEnumerable)value).Cast<object?>().FirstOrDefault();
        if (value is null or "" || ElementToAffect.OrNull() is not { } element)
            return;
        var size = Convert.ToSingle(value, CultureInfo.CurrentCulture);
        var isWidth = bind.Component == LayoutElementComponentBind.Side.Width;
        if (bind.CalculatePercentageFromGroup && GroupAffected.OrNull()?.Box is { Area.Size: var room })
            size *= (isWidth ? room.X : room.Y) is > 0 and var whole ? whole : 1;
        switch (bind.Type, isWidth)
        {
            case (LayoutElementComponentBind.ElementType.Min, true):
                element.MinWidth = size;
                break;
            case (LayoutElementComponentBind.ElementType.Min, false):
                element.MinHeight = size;
                break;
            case (LayoutElementComponentBind.ElementType.Preferred, true):
                element.PreferredWidth = size;
                break;
            case (LayoutElementComponentBind.ElementType.Preferred, false):
                element.PreferredHeight = size;
                break;
            case (_, true):
                element.FlexibleWidth = size;
                break;
            default:
                element.FlexibleHeight = size;
                break;
        }
    }
}
