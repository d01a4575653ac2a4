namespace Lexaloo.Ui;

/// <summary>A cell's view model that knows how it will look for an entry before it is given that.</summary>
public interface IDataStateProvider
{
    string GetInitialState(object? data);
}
