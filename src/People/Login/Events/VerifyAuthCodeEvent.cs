/*
 * Carries the outcome of AuthCodeUIManager.SubmitCodeAsync; a failure may hold None.
 */
using Brisko.Core.Util;

namespace Lexaloo.People;

public sealed record VerifyAuthCodeEvent(Result<LoginPromptAuthCodeError> VerifyAuthCodeResult) : IEvent;
