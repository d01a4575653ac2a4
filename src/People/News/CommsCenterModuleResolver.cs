namespace Lexaloo.People;

/// <summary>Each kind of part has its template.</summary>
public sealed class CommsCenterModuleResolver : PrefabResolverBase<CommsModuleType, ViewModelBase>
{
    protected override CommsModuleType GetSwitchDataFromObject(object? data) =>
        ((CommsModuleBaseModel)data!).ModuleType.Value;
}
