using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Lets the carousel beside it turn its pages by itself, or not.</summary>
public sealed class UIAutoPlayCarouselBinder : UIBinderBase
{
    [Set, RequireField, Gives(typeof(bool))]
    public PropertyIndexPair BindProperty { get; set; }

    protected override void OnBind() => Object.Get<Carousel>()?.AutoPlay = GetPropertyValue<bool>(BindProperty);
}
