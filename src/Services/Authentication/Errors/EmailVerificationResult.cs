using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>With what the owner of an address goes on.</summary>
internal sealed record EmailVerificationResult(
    LoginCredentials LoginCredentials,
    bool CreatingAccount,
    OptInChoice OptInDecision
);
