using System.Reflection;
using Brisko.Core.QLogger;
using Brisko.ObservableFramework;

namespace Lexaloo.Common.Observables;

/// <summary>
/// A model that hears of every change of its public members. They are created where they are declared, and stay the
/// same objects.
/// </summary>
public abstract class SelfObservable : IDisposable
{
    private readonly List<INotifyOnChanged> _notifiers = [];

    protected SelfObservable()
    {
        const BindingFlags members = BindingFlags.Instance | BindingFlags.Public;
        foreach (var field in GetType().GetFields(members))
        {
            if (field.FieldType.IsAssignableTo(typeof(INotifyOnChanged)))
                Watch(field.Name, field.IsInitOnly, (INotifyOnChanged?)field.GetValue(this));
        }
        foreach (var property in GetType().GetProperties(members))
        {
            if (
                property.PropertyType.IsAssignableTo(typeof(INotifyOnChanged))
                && property.GetIndexParameters().Length == 0
            )
                Watch(property.Name, !property.CanWrite, (INotifyOnChanged?)property.GetValue(this));
        }
    }

    /// <summary>Ends the watching; the members themselves live on.</summary>
    public void Dispose()
    {
        foreach (var notifier in _notifiers)
            notifier.Changed -= OnMemberChanged;
        _notifiers.Clear();
        DisposeInternal();
        GC.SuppressFinalize(this);
    }

    protected abstract void OnMemberChanged(object? member, EventArgs? e);

    protected virtual void DisposeInternal() { }

    private void Watch(string name, bool isReadOnly, INotifyOnChanged? member)
    {
        if (!isReadOnly)
        {
            Log<SelfObservable>.Warn(
                $"Notifiable member {GetType().Name}.{name} is not readonly which is not safe for SelfObservable"
            );
        }
        if (member is null)
        {
            Log<SelfObservable>.Error(
                $"Notifiable member {GetType().Name}.{name} is not initialized and cannot be subscribed to."
            );
            return;
        }
        member.Changed += OnMemberChanged;
        _notifiers.Add(member);
    }
}
