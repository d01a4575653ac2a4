using Lightbox;

namespace Lexaloo.Ui;

/// <summary>A cell at which a feature can point with a hint. The template's <see cref="UITooltipBinder"/> shows it.</summary>
public abstract class HintedCellViewModel : ViewModelBase
{
    private Action? _whenShown;
    private Action? _whenHidden;
    private SceneObject? _hint;

    public TooltipData FtueTooltipData { get; private set; } = TooltipData.Hide;

    /// <summary>What the hint says, where the template doesn't: a text in "Main".</summary>
    public string HintKey { get; private set; } = "";

    /// <summary>One whose place is switched off ends without a word.</summary>
    protected bool IsHintShown => _hint.OrNull() is { IsActive: true };

    public void OnHighlightShow(SceneObject hint)
    {
        _hint = hint;
        _whenShown?.Invoke();
    }

    /// <summary>Whoever asked for the hint hears of its end.</summary>
    public void OnHighlightHide(SceneObject hint)
    {
        var whenHidden = _whenHidden;
        (_hint, HintKey, _whenShown, _whenHidden) = (null, "", null, null);
        whenHidden?.Invoke();
    }

    protected void ShowHint(string key = "", Action? whenShown = null, Action? whenHidden = null)
    {
        (HintKey, _whenShown, _whenHidden) = (key, whenShown, whenHidden);
        SetHint(TooltipData.Show());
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
