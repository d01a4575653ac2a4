using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

public sealed record LoginErrorInfo(LoginError LoginError, LoginCredentials? LoginCredentials = null);
