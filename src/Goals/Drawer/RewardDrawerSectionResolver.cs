/*
 * Chooses a section's prefab; data of another type, like the drawer's GameModeCardData, falls to
 * DailyChallenge.
 */
namespace Lexaloo.Goals;

public sealed class RewardDrawerSectionResolver : PrefabResolverBase<RewardDrawerSectionType, ViewModelBase>
{
    protected override RewardDrawerSectionType GetSwitchDataFromObject(object? data) =>
        data is RewardDrawerSectionType type ? type : RewardDrawerSectionType.DailyChallenge;
}
