namespace Lexaloo.Ui;

/// <summary>A graphic that draws what a view model says.</summary>
public interface IGraphicAcceptsViewModel
{
    void SetViewModel(ViewModelBase? viewModel);
}
