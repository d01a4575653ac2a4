namespace Brisko.Metrics.UserAcquisition;

/// <summary>Starts the library as the law of the player's country wants it.</summary>
internal sealed class AppsFlyerWrapper(IAppsFlyerSdk sdk, UAComplianceRemoteConfigProvider compliance, UALogger logger)
{
    public IAppsFlyerSdk Sdk => sdk;

    /// <summary>Where nobody knows the law, the player has agreed to nothing.</summary>
    public async Task Initialize(AppsFlyerSettings settings)
    {
        await sdk.Initialize(settings);
        var config = await compliance.GetConfigAsync();
        if (config is null)
            logger.Error<AppsFlyerWrapper>(
                "UAComplianceRemoteConfigProvider.GetConfigAsync returned null. Default to GDPR and apply denied consent."
            );
        if (config is not { EnableCMPConsent: false })
            sdk.SetConsent(config is not { IsGdprUser: false });
        sdk.Start();
    }
}
