namespace Lexaloo.Goals;

/// <summary>A goal in the list, or the one of a chain that the player is at. A tap claims its keys, or leads to a game.</summary>
public sealed class PersonalGoalsListCellViewModel : GoalViewModelBase
{
    /// <summary>From where its keys fly.</summary>
    [Set, RequireField]
    public Placement Keys { get; set; } = null!;

    /// <summary>All goals of the chain, in their order.</summary>
    public IEnumerable<GoalSegment> Segments =>
        Challenge is { IsChained: true, Progress: { } goals }
            ? goals.Select(goal => new GoalSegment(Challenge, goal, goal == Goal))
            : [];

    /// <summary>Where tokens stand below the keys.</summary>
    public float KeysOffset => ShouldShowCollectionsRewards ? 9 : 0;

    /// <summary>A tap says what opens it.</summary>
    public bool IsLocked => ModelRoot.PersonalGoalsListUIManager.IsLocked(Challenge);

    public void OnClaimButtonPressed()
    {
        if (IsLocked)
            ModelRoot.RewardsPassUIManager.ShowVIPUnlockDialog("premium_goal");
        else if (Claim())
        {
            Object.Above<RewardsPassScreenViewModel>()?.FlyKeys(Keys);
            TellOfTokens();
        }
        else if (IsOpen)
            ModelRoot
                .DeepLinkManager.HandleParameters(GoalLinks.GetLinkParameters(Goal.Type))
                .DoNotAwait(Log<PersonalGoalsListCellViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        var section = (PersonalGoalsSectionModel)data[2]!;
        base.InitializeInternal(parent, data);
        Show(section.Challenge, (ChallengeGoalModel)data[0]!);
    }

    private void TellOfTokens()
    {
        if (Collection is { } collection)
            GameEventBus.Instance.Dispatch(
                new ShowInlineNotificationEvent(
                    new StandardInlineNotificationConfig
                    {
                        MessageLocKey = "collection_coins_earned_notif_content",
                        MessageReplacements = new Dictionary<string, object?>
                        {
                            ["collectionName"] = ModelRoot.CollectionsUIManager.GetName(collection),
                        },
                        Counter = CollectionRewardsAmount,
                    }
                )
            );
    }
}
