using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.Tests.Services.Authentication;

/// <summary>
/// Answers each operation as the test says: with a value, an error or its category, or a task that the test ends. Keeps
/// what it was asked.
/// </summary>
public sealed class ScriptedIdentityService : IdentityServiceBase
{
    private readonly Dictionary<string, Queue<object>> _answers = [];

    public List<string> Calls { get; } = [];

    /// <summary>The last answer counts for all later calls.</summary>
    public void Answer(string operation, params object[] answers) => _answers[operation] = new(answers);

    public override Task<Result<AccountCreated, IdentityServiceError>> Create(
        LoginCredentials? loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountCreated>(nameof(Create), loginCredentials);

    public override Task<Result<AccountCreated, IdentityServiceError>> Recover(
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        IReadOnlyDictionary<AdvertisementIdentitifer, string>? advertisementIdentifiers = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountCreated>(nameof(Recover), loginCredentials);

    public override Task<Result<AccountUpdated, IdentityServiceError>> Attach(
        InstallCredentials? installCredentials,
        LoginCredentials loginCredentials,
        string? locale,
        bool? marketingOptIn = null,
        SecurityLoginCredentials? securityLoginCredentials = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountUpdated>(nameof(Attach), loginCredentials);

    public override Task<Result<AccountUpdated, IdentityServiceError>> RefreshToken(
        InstallCredentials? credentials,
        string? tokenValue,
        SecurityLoginCredentials? securityLoginCredentials = null,
        string? ssoTokenValue = null,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountUpdated>(nameof(RefreshToken), null);

    public override Task<Result<VerificationMethod, IdentityServiceError>> RequestAuthCode(
        LoginCredentials loginCredentials,
        string? locale,
        AuthContext? authContext = null
    ) => Ask<VerificationMethod>(nameof(RequestAuthCode), loginCredentials);

    public override Task<Result<VerificationMethod, IdentityServiceError>> VerifyAccount(
        LoginCredentials loginCredentials,
        string? locale,
        string? ssoTokenValue = null
    ) => Ask<VerificationMethod>(nameof(VerifyAccount), loginCredentials);

    public override Task<Result<AccountInfo, IdentityServiceError>> Info(
        LoginCredentials loginCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountInfo>(nameof(Info), loginCredentials);

    public override Task<Result<bool, IdentityServiceError>> UserAccountExists(LoginCredentials loginCredentials) =>
        Ask<bool>(nameof(UserAccountExists), loginCredentials);

    public override Task<Result<bool, IdentityServiceError>> GameAccountExists(LoginCredentials loginCredentials) =>
        Ask<bool>(nameof(GameAccountExists), loginCredentials);

    public override async Task<Result<IdentityServiceError>> UpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        string? locale
    ) => await Ask<bool>(nameof(UpdateEmail), loginCredentials);

    public override Task<Result<AccountUpdated, IdentityServiceError>> ConfirmUpdateEmail(
        LoginCredentials loginCredentials,
        InstallCredentials? installCredentials,
        IReadOnlyDictionary<string, string>? customAttributes = null
    ) => Ask<AccountUpdated>(nameof(ConfirmUpdateEmail), loginCredentials);

    public override Task<Result<InitEmailAuthResult, IdentityServiceError>> InitEmailAuth(
        string email,
        string? locale,
        string? captchaToken = null,
        AuthContext? authContext = null,
        bool requireVerification = false
    ) => Ask<InitEmailAuthResult>(nameof(InitEmailAuth), null);

    public override Task<Result<VerifyEmailAuthResult, IdentityServiceError>> VerifyEmailAuth(
        string email,
        string? authCode,
        string? locale
    ) => Ask<VerifyEmailAuthResult>(nameof(VerifyEmailAuth), null);

    private async Task<Result<T, IdentityServiceError>> Ask<T>(string operation, LoginCredentials? login)
    {
        Calls.Add(login == null ? operation : $"{operation} {login.Type}");
        var answers = _answers[operation];
        var answer = answers.Count > 1 ? answers.Dequeue() : answers.Peek();
        if (answer is TaskCompletionSource<object> later)
            answer = await later.Task;
        return answer switch
        {
            IdentityServiceErrorCategory category => Result<T, IdentityServiceError>.Error(
                new IdentityServiceError(0, category, "")
            ),
            IdentityServiceError error => Result<T, IdentityServiceError>.Error(error),
            _ => Result<T, IdentityServiceError>.Success((T)answer),
        };
    }
}
