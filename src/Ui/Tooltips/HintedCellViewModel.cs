using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A cell at which a feature can point with a hint. The template's <see cref="UITooltipBinder"/> shows it.</summary>
public abstract class HintedCellViewModel : ViewModelBase
{
    private Action? _whenShown;
    private Action? _whenHidden;

    public TooltipData FtueTooltipData { get; private set; } = TooltipData.Hide;

    /// <summary>What the hint says, where the template doesn't: a text in "Main".</summary>
    public string HintKey { get; private set; } = "";

    protected bool IsHintShown { get; private set; }

    /// <summary>Panels lie side by side, also where the player sees only one.</summary>
    protected bool IsOnActivePanel =>
        Object.IsActive && Object.Above<ScreenViewModel>() is null or { IsPanelActive: true };

    public void OnHighlightShow(SceneObject hint)
    {
        IsHintShown = true;
        _whenShown?.Invoke();
    }

    /// <summary>Whoever asked for the hint hears of its end.</summary>
    public void OnHighlightHide(SceneObject hint)
    {
        var whenHidden = _whenHidden;
        (IsHintShown, HintKey, _whenShown, _whenHidden) = (false, "", null, null);
        whenHidden?.Invoke();
    }

    // The hint goes with the cell, and nobody has tapped it away.
    protected override void OnDisabled()
    {
        IsHintShown = false;
        base.OnDisabled();
    }

    protected void ShowHint(string key = "", Action? whenShown = null, Action? whenHidden = null)
    {
        (HintKey, _whenShown, _whenHidden) = (key, whenShown, whenHidden);
        SetHint(TooltipData.Show());
    }

    /// <summary>For what has a cell on more than one panel.</summary>
    protected void ShowHintWhereSeen()
    {
        if (IsOnActivePanel)
            ShowHint();
    }

    protected void HideHint()
    {
        if (FtueTooltipData != TooltipData.Hide)
            SetHint(TooltipData.Hide);
    }

    private void SetHint(TooltipData hint)
    {
        FtueTooltipData = hint;
        NotifyPropertyChanged(nameof(FtueTooltipData));
    }
}
