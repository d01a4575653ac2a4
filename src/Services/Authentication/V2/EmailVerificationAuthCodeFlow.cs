namespace Brisko.Authentication.V2;

/// <summary>The code only proves the address.</summary>
public sealed class EmailVerificationAuthCodeFlow(Authentication.BriskoAccountAuthCodeFlow prompt)
    : BriskoAccountAuthCodeFlowBase(prompt);
