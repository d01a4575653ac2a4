using Brisko.ObservableFramework;
using Lightbox;

namespace Lexaloo.Ui;

/// <summary>Changes sides with each tap on its button.</summary>
public sealed class AdvancedButtonCheckbox : Component
{
    /// <summary>Without one, that beside it.</summary>
    [Set]
    public AdvancedButton? Controller { get; set; }

    /// <summary>Shows while it is checked.</summary>
    [Set, RequireField]
    public Picture? EnabledImage { get; set; }

    /// <summary>Shows while it isn't.</summary>
    [Set, RequireField]
    public Picture? DisabledImage { get; set; }

    public Observable<bool> Checked { get; } = new(false);

    protected override void OnCreated()
    {
        Controller ??= Object.Get<AdvancedButton>();
        Controller?.OnReleased.Raised += () => Checked.Value = !Checked.Value;
        Checked.Changed += (_, _) => Show();
        Show();
    }

    private void Show()
    {
        EnabledImage.OrNull()?.Enabled = Checked.Value;
        DisabledImage.OrNull()?.Enabled = !Checked.Value;
    }
}
