using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets a graphic draw itself anew from the view model.</summary>
public sealed class UIGraphicBinder : UIBinderBase
{
    [Set]
    public PropertyIndexPair BindProperty { get; set; }

    [Set, RequireField]
    public Graphic? Graphic { get; set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        (Graphic.OrNull() as IGraphicAcceptsViewModel)?.SetViewModel(HostViewModel);
    }

    protected override void OnBind() => Graphic.OrNull()?.MarkAll();
}
