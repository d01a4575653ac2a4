using System.Collections.Concurrent;
using System.Reflection;
using Lexaloo.Common.Events;
using Lexaloo.Game;

namespace Lexaloo.Ui;

/// <summary>Whoever publishes a player shows him anew when he has another name, or is gone.</summary>
public abstract partial class ViewModelBase
{
    private static readonly ConcurrentDictionary<Type, PropertyGetter[]> Players = new();

    private EventSubscriptions? _playerEvents;

    private void FollowPlayers()
    {
        if (Players.GetOrAdd(GetType(), FindPlayers).Length > 0)
            (_playerEvents ??= new()).Add<UsersRenamedEvent>(ShowRenamed);
    }

    private void ShowRenamed(UsersRenamedEvent renamed)
    {
        if (
            Players[GetType()]
                .Any(player => player.Read(this) is UserModel user && renamed.Pids.Contains(user.BriskoAccountId))
        )
            NotifyEverything();
    }

    private static PropertyGetter[] FindPlayers(Type type) =>
        [
            .. type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
                .Where(static property => property.PropertyType.IsAssignableTo(typeof(UserModel)))
                .Select(PropertyGetter.Of),
        ];
}
