using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;

namespace Lexaloo.Game;

/// <summary>They are called otherwise now, or are gone. View models that publish one of them show him anew by themselves.</summary>
public sealed record UsersRenamedEvent(IReadOnlySet<Pid> Pids) : IEvent;
