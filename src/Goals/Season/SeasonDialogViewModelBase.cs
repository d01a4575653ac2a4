namespace Lexaloo.Goals;

/// <summary>A dialog under the sign of a season.</summary>
public abstract class SeasonDialogViewModelBase : DialogViewModelBase
{
    public AssetRef<object>? Logo => Theme.GetPicture("logo_wide");

    public string SeasonName => Theme.Name;

    public string ThemeKey => Theme.Key;

    public AssetRef<object>? Picture => Theme.GetPicture("icon");

    protected virtual SeasonTheme Theme => ModelRoot.RewardsPassManager.Theme;
}
