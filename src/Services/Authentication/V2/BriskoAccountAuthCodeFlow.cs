namespace Brisko.Authentication.V2;

/// <summary>The code is what the player logs in with.</summary>
public sealed class BriskoAccountAuthCodeFlow(Authentication.BriskoAccountAuthCodeFlow prompt)
    : BriskoAccountAuthCodeFlowBase(prompt);
