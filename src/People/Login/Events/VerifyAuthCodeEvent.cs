using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.People;

public sealed record VerifyAuthCodeEvent(Result<LoginPromptAuthCodeError> VerifyAuthCodeResult) : IEvent;
