namespace Lexaloo.Ui;

/// <summary>Stands beside a <see cref="UIFlatListBinder"/> and binds whenever that one has.</summary>
public interface IFlatListModule
{
    void ForceBind();
}
