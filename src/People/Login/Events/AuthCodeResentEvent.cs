using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.People;

public sealed record AuthCodeResentEvent(Result<LoginPromptAuthCodeError> ResendAuthCodeResult) : IEvent;
