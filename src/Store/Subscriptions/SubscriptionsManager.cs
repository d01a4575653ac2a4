namespace Lexaloo.Store;

/// <summary>Knows whether the player pays again and again for a game without ads, and which way to that is offered.</summary>
public sealed class SubscriptionsManager : InjectableBase
{
    private readonly EconomyManager _economy;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;

    public SubscriptionsManager(EconomyManager economy, ExvoManager experiments, UserManager users)
    {
        (_economy, _experiments, _users) = (economy, experiments, users);
        Init(economy, experiments, users);
    }

    public SubscriptionResponse? UserSubscription => _users.CurrentUser?.UserData.Subscription;

    public bool IsSubscribed => UserSubscription?.State.Value == SubscriptionsState.Active;

    /// <summary>Whether the first days cost nothing. Only the back end can say who has had them.</summary>
    public bool IsFreeTrialEnabled =>
        UserSubscription?.FreeTrialDisqualified != true && Optimization?.GetOrDefaultVariable("free_trial", 0) > 0;

    /// <summary>On the button that begins it.</summary>
    public string CtaText =>
        LocMain.Text(
            IsFreeTrialEnabled ? "subscriptions_package_free_trial_subtext" : "subscriptions_package_cta_subscribe"
        );

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Subscriptions);

    private bool IsOffered => IsSubscribed || Optimization.IsOn() && !_economy.HasNoAds();

    /// <summary>One is offered at a time.</summary>
    private PackageModel? ActiveSubscriptionPackage
    {
        get
        {
            var ending = Optimization?.GetOrDefaultVariable("package_identifier", "") ?? "";
            return IsOffered
                ? _economy.PackageMap.Values.LastOrDefault(package =>
                    package.IsSubscription && package.MtxIdentifier?.EndsWith(ending, StringComparison.Ordinal) == true
                )
                : null;
        }
    }

    public bool IsPackageAnInvalidSubscription(PackageModel package) =>
        package.IsSubscription && package != ActiveSubscriptionPackage;
}
