/*
 * Drives one tab button of the achievements screen. The tab comes in through InitializeInternal
 * and decides icon, colour and title. Which tab is selected is known to the parent screen alone: a
 * press is passed to it, and IsSelected asks it at each read.
 */
namespace Lexaloo.Goals;

/// <summary>Chooses the achievements of a kind.</summary>
public sealed class AchievementsButtonViewModel : ViewModelBase
{
    private AchievementsTab _tab;

    public AssetRef<object>? Icon =>
        AssetRef.Of(
            _tab switch
            {
                AchievementsTab.Words => "icons/text-aa",
                AchievementsTab.Games => "icons/trophy",
                AchievementsTab.Trials => "icons/flag-pennant",
                AchievementsTab.Friends => "icons/users",
                _ => "icons/squares-four",
            }
        );

    public Color IconTint =>
        IsSelected
            ? Color.White
            : _tab switch
            {
                AchievementsTab.Words => new(0x6E, 0xB5, 0xFF),
                AchievementsTab.Games => new(0xBE, 0x3E, 0x90),
                AchievementsTab.Trials => new(0x1F, 0xB9, 0xAD),
                AchievementsTab.Friends => new(0xFD, 0x77, 0x27),
                _ => new(0x1E, 0x70, 0xC3),
            };

    /// <summary>
    /// The key ends in the tab's name in lower case: Words gives k3_achievements_category_words.
    /// The invariant form keeps the player's language from changing the letters.
    /// </summary>
    public LocKey Title => LocMain.Key($"k3_achievements_category_{_tab}".ToLowerInvariant());

    /// <summary>
    /// False under any other parent, where a press does nothing either.
    /// </summary>
    public bool IsSelected => (ParentViewModel as AchievementsScreenViewModel)?.SelectedTab == _tab;

    public void OnButtonPressed() => (ParentViewModel as AchievementsScreenViewModel)?.Select(_tab);

    /// <summary>
    /// The button can't notice a change of the screen's selection by itself, so it has to be told
    /// through this call.
    /// </summary>
    public void UpdateSelection() => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [AchievementsTab tab, ..])
            return;
        _tab = tab;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
