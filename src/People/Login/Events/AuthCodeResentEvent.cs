/*
 * Carries the outcome of AuthCodeUIManager.ResendCodeAsync; a failure may hold None.
 */
using Brisko.Core.Util;

namespace Lexaloo.People;

public sealed record AuthCodeResentEvent(Result<LoginPromptAuthCodeError> ResendAuthCodeResult) : IEvent;
