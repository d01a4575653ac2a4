using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Dresses the puppet beside it in the skin that a property names. It begins anew, in its setup pose.</summary>
public sealed class UISkeletonSkinBinder : UIBinderBase
{
    [Set, RequireField, Gives(typeof(string))]
    public PropertyIndexPair BindProperty { get; set; }

    protected override void OnBind()
    {
        if (Object.Get<Puppet>() is not { } puppet || GetPropertyValue<string>(BindProperty) is not { } skin)
            return;
        puppet.Skin = skin;
        puppet.Clear(track: 0);
        puppet.ShowSetup();
    }
}
