namespace Lexaloo.Ui;

/// <summary>Stands on a template and names the one to take instead, which depends on what it is to show.</summary>
public interface IPrefabResolver<out TComponent>
    where TComponent : class
{
    /// <returns>None if nothing is to be shown.</returns>
    TComponent? Resolve(object? data);
}
