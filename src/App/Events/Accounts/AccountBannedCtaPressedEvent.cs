using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.App;

/// <param name="WantsTerms">He reads them once the title screen stands.</param>
public sealed record AccountBannedCtaPressedEvent(Pid Pid, bool WantsTerms) : IEvent;
